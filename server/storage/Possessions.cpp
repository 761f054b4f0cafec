#include "server/storage/Possessions.h"

#include <algorithm>

namespace selvarn::server {

void Stamina::Recover(std::int64_t now) {
    const std::int64_t period = std::int64_t{RecoveryTime} * 60;
    if (Num < MaxNum && period > 0 && now > LastTime) {
        const std::int64_t points = std::min((now - LastTime) / period, std::int64_t{MaxNum} - Num);
        Num += static_cast<int>(points);
        LastTime += points * period;
    }
    // Time spent at the cap does not count towards the next point.
    if (Num >= MaxNum) LastTime = now;
}

}  // namespace selvarn::server
