#pragma once

#include <vector>

#include "client/screens/battle/fighters/Intent.h"
#include "client/ui/KUIBase.h"

namespace selvarn {

class AttackInfoItem;
class Template;

/// The enemy's plan, over its head: one intent for each card of its hand, in the order in which it will play them.
class AITopAttackInfoUICtr : public KUIBase {
public:
    /// Of the side's real cards; none without a side.
    static std::vector<Intent> GetListAtk(const Ref<BattleActorCtr>& side);

    void Init();
    void SetParent(const Ref<Node>& parent);
    /// Takes its place over the enemy's front figure.
    void BattleStart();
    /// The enemy has fallen, and plans nothing any more.
    void BattleEnd();
    void EndRound();
    void UpdateCardInfo();
    /// The enemy plays the first card of its hand, which is still there.
    void PlayCard();
    /// In rows.
    int GetActionHeight() const;

private:
    /// Reads the intents anew, and gives each an entry.
    void UpdateInfo();
    /// It grows upwards. Without intents it stays as it is.
    void SetHeight(int count);

    std::vector<Ref<AttackInfoItem>> listUI;
    Shared<Template> itemTemplate;
    Ref<BattleActorCtr> ctr;
    std::vector<Intent> atkList;
    int height = 0;
    /// Its place while it has one row.
    Vec2 oldPos;
};

}  // namespace selvarn
