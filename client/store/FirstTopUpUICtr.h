#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The gift for a player's first top-up.
class FirstTopUpUICtr : public KUIPanel {
public:
    static void Open();
};

}  // namespace selvarn
