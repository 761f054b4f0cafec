/*
 * Brings time-based counters up to date on demand, from a stored time and the caller's clock, so
 * no timer has to run for them.
 */
#include "server/storage/Possessions.h"

#include <algorithm>

namespace selvarn::server {

bool Stamina::Recover(std::int64_t now) {
    const int before = Num;
    const bool wasAhead = LastTime > now;
    LastTime = std::min(LastTime, now);
    const std::int64_t period = std::int64_t{RecoveryTime} * 60;
    if (!IsFull() && period > 0 && now > LastTime) {
        // Only whole periods count, and the rest is kept: at 5 minutes a point, 12 minutes give 2
        // points and move `LastTime` by 10.
        const std::int64_t points = std::min((now - LastTime) / period, std::int64_t{MaxNum} - Num);
        Num += static_cast<int>(points);
        LastTime += points * period;
    }
    // Time spent at the cap does not count towards the next point.
    if (IsFull()) LastTime = now;
    return Num != before || wasAhead;
}

std::string Hero::GetColumn(int point) {
    if (point == kLastPoint) return "lastPoint";
    // Point 9 gives "ren10" and point 10 gives "du1".
    return fmt::format("{}{}", point < kPointsOfLine ? "ren" : "du", point % kPointsOfLine + 1);
}

bool Weapon::Recover(std::int64_t now) {
    const int before = Durability;
    const bool wasAhead = LastTime > now + kSecondsPerPoint;
    LastTime = std::min(LastTime, now + kSecondsPerPoint);
    for (; Star > 0 && Durability < kFullDurability && LastTime > 0 && LastTime <= now; LastTime += kSecondsPerPoint) {
        ++Durability;
    }
    return Durability != before || wasAhead;
}

void Weapon::Wear(std::int64_t now) {
    Recover(now);
    // A countdown that is already running is kept, so more wear does not delay the next point.
    if (Durability >= kFullDurability || LastTime == 0) LastTime = now + kSecondsPerPoint;
    Durability = std::max(Durability - 1, 0);
}

}  // namespace selvarn::server
