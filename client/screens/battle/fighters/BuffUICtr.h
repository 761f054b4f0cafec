#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class BattleActorCtr;
class Buff;
class BuffItemUICtr;
class Template;

/// The bar of a side's statuses. The player's runs to the right, and the enemy's to the left.
class BuffUICtr : public KUIBase {
public:
    void Init();
    /// For one battle.
    void SetInfo(const Ref<BattleActorCtr>& side);
    /// Lays it out anew, and gives the number of entries.
    int UpdateBuffInfo();
    /// Also floats the buff's name over the side's figure, and flies a spark from there to its entry.
    void AddBuffInfo(const Shared<Buff>& buff);
    void Hide();

private:
    /// The room for an entry's icon.
    static constexpr float normalLength = 30;
    /// The x at which the player's bar begins, and the enemy's.
    static constexpr float leftStartPos = -115;
    static constexpr float rightStartPos = 170;

    Shared<Template> itemTemplate;
    std::vector<Ref<BuffItemUICtr>> listItem;
    Ref<BattleActorCtr> ctr;
};

}  // namespace selvarn
