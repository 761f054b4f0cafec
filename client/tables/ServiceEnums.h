#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// What an achievement is about. `TongJi` counts one of the account's statistics.
SELVARN_ENUM(eAchieveType, None = 0, Hero = 1, Card = 2, Dreamland = 3, Weapon = 4, TongJi = 5, HeroMeridians = 6);

/// The kinds of time-limited event.
SELVARN_ENUM(eEventType, None = 0, Picture = 1, SignIn = 2, TotalTopUp = 3, TotalConsume = 4, GiftPacks = 5,
             HeroExchange = 6);

}  // namespace selvarn
