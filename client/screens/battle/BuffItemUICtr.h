#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

/// One entry of a buff bar: an icon and a short count.
class BuffItemUICtr : public KUIBase {
public:
    /// Its buff has changed.
    void UpdateUI();
};

}  // namespace selvarn
