#pragma once

#include "client/ui/KUIBase.h"
#include "engine/base/Shared.h"

namespace selvarn {

class TplDreamlandReward;

/// One level of a dreamland's goal rewards.
class EventGetItemUICtr : public KUIBase {
public:
    // The results of `GetState`.
    static constexpr int kNoReward = 0;
    static constexpr int kOutOfReach = 1;
    static constexpr int kClaimable = 2;
    static constexpr int kClaimed = 3;

    static int GetState(int points, const Shared<TplDreamlandReward>& reward);
};

}  // namespace selvarn
