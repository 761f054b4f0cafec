#pragma once

#include "client/heroes/GameHeroRightCommonUICtr.h"

namespace selvarn {

/// The tab with a hero's stories.
class GameHeroRightStoryUICtr : public GameHeroRightCommonUICtr {
public:
    /// Whether the player owns the hero, and the reward of one of his stories is waiting.
    static bool StroyCanGet(int heroId);
    /// Whether he has stories and has finished them all, which robot mode asks of its heroes. True for an unknown id.
    static bool HeroOpenAnim(int heroId);
};

}  // namespace selvarn
