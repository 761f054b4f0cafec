#pragma once

#include <string>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The main screen of a run: the cells of the floor, and the team's state around them.
class MapSelectUICtr : public KUIPanel {
public:
    /// What starving costs; empty while the team has food.
    static std::string GetFoodZeroDesc();
};

}  // namespace selvarn
