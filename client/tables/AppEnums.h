#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The logical scenes. Robot mode opens inside the Game scene, so `Robot` is never the current one.
SELVARN_ENUM(eSceneType, None = 0, Login = 1, Game = 2, Dream = 3, Robot = 4, Draw = 5, TutorialBattling = 6);

/// Where the game is published. It chooses the wording, the hosts, the currency and some features.
SELVARN_ENUM(eRegionType, CN = 0, TW = 1, SG = 2, JP = 3);

/// The build type. ZhengShi is the public release, XianFeng the early-access one, PingCe the one for reviewers.
SELVARN_ENUM(eGameType, Dev = 0, Version = 1, ZhengShi = 2, AndroidChannel = 3, XianFeng = 4, PingCe = 5, Local = 6,
             Partner = 7);

/// The creation mode that is sent with a new player.
SELVARN_ENUM(eUserType, Normal = 0, Middle = 1, High = 2);

}  // namespace selvarn
