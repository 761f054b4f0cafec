#include "server/rules/Day.h"

#include <ctime>

namespace selvarn::server {

std::int64_t DayOf(std::int64_t time) {
    constexpr std::int64_t kDaySeconds = 24 * 60 * 60;
    const std::time_t seconds = time;
    std::tm local{};
    localtime_r(&seconds, &local);
    return (time + local.tm_gmtoff) / kDaySeconds;
}

}  // namespace selvarn::server
