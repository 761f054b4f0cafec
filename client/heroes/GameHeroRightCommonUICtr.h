#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

/// The base of the tab pages on the right of a hero's details.
class GameHeroRightCommonUICtr : public KUIBase {};

}  // namespace selvarn
