#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

/// The left side of a hero's detail screen: his figure and his stars.
class GameHeroLeftUICtr : public KUIBase {
public:
    /// Whether the souls in the bag recruit the hero, or raise him by a star.
    static bool HaveInfo(int heroId);
};

}  // namespace selvarn
