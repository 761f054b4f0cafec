#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class BaseCardUICtr;
class IOtherCard;
class Template;

/// The strip of a side's formations, counters and summons, each as a small card.
class TopCardInfoUICtr : public KUIBase {
public:
    void Init();
    /// Empties it.
    void BattleStart();
    void UpdateCardBuff(const std::vector<Shared<IOtherCard>>& cards);
    /// Where in the world a new card flies to: the last one shown, or the first place.
    Vec2 GetNextPos();

private:
    /// Leaves that many slots to fill, and hides the others.
    void updateTopInfo(std::size_t count);
    int GetShowCount() const;

    Shared<Template> cardTemplate;
    /// Those that show come first.
    std::vector<Ref<BaseCardUICtr>> listCardBuff;
};

}  // namespace selvarn
