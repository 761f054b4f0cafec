#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// A dreamland's ladder of difficulty steps, from which a run starts or a passed step's reward is claimed.
class DreamlandProgressRewardUICtr : public KUIPanel {
public:
    /// Whether this region has the dreamland, and a step's reward can be claimed.
    static bool HaveInfo(int dreamId);
    /// The place of a step's row among its dreamland's claimed flags.
    static int GetIndex(int dreamlandId, int id);
};

}  // namespace selvarn
