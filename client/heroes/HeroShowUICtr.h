#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// Reveals a hero that the player has gained.
class HeroShowUICtr : public KUIPanel {
public:
    static void ShowNormal(int heroId);
};

}  // namespace selvarn
