#pragma once

#include "client/game/HeroEnums.h"
#include "client/heroes/detail/GameHeroRightCommonUICtr.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class GameHeroModel;

/// The tab with a hero's meridians.
class GameHeroRightMaiUICtr : public GameHeroRightCommonUICtr {
public:
    /// Whether the player owns the hero and can open a point of his now.
    static bool HaveInfo(int heroId);
    /// The same, but only for a hero who stands in a team.
    static bool ArmyHaveInfo(int heroId);
    /// Whether the point is next in order, and the bag has what it takes.
    static bool CanOpen(const Shared<GameHeroModel>& hero, eHeroMaiType line, int index);
};

}  // namespace selvarn
