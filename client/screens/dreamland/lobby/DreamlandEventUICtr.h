#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// A dreamland's goals, and the rewards that their points unlock.
class DreamlandEventUICtr : public KUIPanel {
public:
    /// Whether one of those rewards can be claimed.
    static bool HaveInfo(int dreamId);
};

}  // namespace selvarn
