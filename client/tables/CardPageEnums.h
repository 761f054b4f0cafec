#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// What the deck page offers its cards for.
SELVARN_ENUM(eCardPageType, None = 0, NormalShow = 1, UpgradeLevel = 2, RemoveCard = 3, CopyCard = 4, ChangeCard = 5,
             AddPower = 6, SaveCard = 7);

}  // namespace selvarn
