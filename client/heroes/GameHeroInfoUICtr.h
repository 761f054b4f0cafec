#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// A hero's detail screen.
class GameHeroInfoUICtr : public KUIPanel {
public:
    /// With `canMai` it has every tab, and the hero can be developed.
    static void ShowHero(int heroId, bool canMai);
    /// The hero's red dot: a meridian point to open, a star to gain or a story's reward to take.
    static bool HaveInfo(int heroId);
};

}  // namespace selvarn
