#pragma once

#include "engine/base/Enum.h"

namespace selvarn {

/// The tabs of the shop, as the server numbers them.
SELVARN_ENUM(eShopType, None = 0, Mystery = 2, Card = 3, Hero = 4);

}  // namespace selvarn
