#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The screen of the event that is peculiar to each dreamland.
class DreamSpecialUICtr : public KUIPanel {
public:
    /// The size of deck that the collector asks for; it grows with the floor.
    static int GetNeedCount();
};

}  // namespace selvarn
