#include "server/rules/Day.h"

#include <ctime>

namespace selvarn::server {

namespace {

constexpr std::int64_t kDaySeconds = 24 * 60 * 60;

/// Counted from a midnight in the device's time zone.
std::int64_t ToLocal(std::int64_t time) {
    const std::time_t seconds = time;
    std::tm local{};
    localtime_r(&seconds, &local);
    return time + local.tm_gmtoff;
}

}  // namespace

std::int64_t DayOf(std::int64_t time) { return ToLocal(time) / kDaySeconds; }

std::int64_t GetNextHalfDay(std::int64_t time) {
    constexpr std::int64_t kHalfDay = kDaySeconds / 2;
    return time + kHalfDay - ToLocal(time) % kHalfDay;
}

}  // namespace selvarn::server
