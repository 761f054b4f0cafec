#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The player's teams of heroes.
class GameArmyUICtr : public KUIPanel {
public:
    static void ShowGameArmyUI();
};

}  // namespace selvarn
