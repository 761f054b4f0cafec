#pragma once

#include <array>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The stele, where heroes study and cards gain stars.
class GameShiBeiUICtr : public KUIPanel {
public:
    /// The milestones of the star total. The first opens robot mode.
    static constexpr std::array<int, 3> allNum = {150, 300, 450};

    /// The stars of all owned cards together; 0 before the first login.
    static int GetNowStarNum();
};

}  // namespace selvarn
