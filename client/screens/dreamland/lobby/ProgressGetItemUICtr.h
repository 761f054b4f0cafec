#pragma once

#include "client/ui/KUIBase.h"
#include "engine/base/Shared.h"

namespace selvarn {

class TplDreamlandProgress;

/// One step on a dreamland's ladder.
class ProgressGetItemUICtr : public KUIBase {
public:
    // The results of `GetDiffState`.
    static constexpr int kNothingToClaim = 0;
    static constexpr int kClaimable = 1;
    static constexpr int kClaimed = 2;

    /// Of the step's reward, for a player whose progress in its dreamland is `curProgress`.
    static int GetDiffState(int curProgress, const Shared<TplDreamlandProgress>& step);
};

}  // namespace selvarn
