#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class IDreamData;

/// Offers to refill the stamina for diamonds.
class ApLessUICtr : public KUIPanel {
public:
    using Callback = Action<const Shared<IDreamData>&>;

    /// `sure` gets the run back after a purchase, and `no` when the player declines. Either may be empty.
    static void Show(Shared<IDreamData> data, Callback sure, Callback no);
};

}  // namespace selvarn
