#pragma once

#include "client/dreamland/IDreamData.h"

namespace selvarn {

/// The run in progress.
class DreamInfo : public IDreamData {
public:
    /// The factor of difficulty that its enemies are made with.
    float diff = 0;
    int CurFloor = 1;
};

}  // namespace selvarn
