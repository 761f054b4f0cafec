#pragma once

#include <cstdint>

#include "engine/base/lifetime/Object.h"
#include "engine/json/Json.h"

namespace selvarn {

/// A counter that grows back with time: stamina, a machine's energy, or the arena's challenges. The screen that shows
/// it runs its countdown.
class JsonApModel : public Object {
public:
    /// Whether it is still growing back.
    bool GetCanAdd() const;
    bool HaveNum() const;

    int Num = 0;
    /// When the last point came back.
    std::int64_t LastTime = 0;
    /// Nothing comes back at or above this.
    int MaxNum = 0;
    /// Minutes for one point.
    int RecoveryTime = 0;
    /// The refills bought so far, which set the price of the next.
    int BuyApNum = 0;
    int BuyEnergyNum = 0;
    /// Whether the server lets runs find less with the stamina of the next refill.
    bool LeanRefill = false;
    SELVARN_JSON(Num, LastTime, MaxNum, RecoveryTime, BuyApNum, BuyEnergyNum, LeanRefill);
};

}  // namespace selvarn
