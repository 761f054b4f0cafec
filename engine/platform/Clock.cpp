/*
 * Answers from the device's clocks, or from values set on the service. The readers check Exists()
 * before Get(), so they also work without an engine; the setters go straight to Get().
 */
#include "engine/platform/Clock.h"

#include <chrono>
#include <ctime>

namespace selvarn {
namespace {

constexpr int kFirstYear = 1900;  // Of `std::tm`.

}  // namespace

std::int64_t Clock::Now() { return Exists() && Get().now ? *Get().now : std::time(nullptr); }

void Clock::SetNow(std::optional<std::int64_t> unixSeconds) { Get().now = unixSeconds; }

int Clock::TickCount() {
    if (Exists() && Get().tickCount) return *Get().tickCount;
    const auto running = std::chrono::steady_clock::now().time_since_epoch();
    // The cast keeps the low 32 bits: 2147483648 ms, about 25 days, comes out as -2147483648.
    return static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(running).count());
}

void Clock::SetTickCount(std::optional<int> milliseconds) { Get().tickCount = milliseconds; }

LocalTime Clock::ToLocal(std::int64_t unixSeconds) {
    const std::optional<int> offset = Exists() ? Get().utcOffset : std::nullopt;
    // Shifting first and then splitting as UTC gives the fixed zone's fields: with an offset of
    // 3600, second 0 becomes 01:00.
    const std::time_t instant = unixSeconds + offset.value_or(0);
    std::tm parts{};
    ::tzset();
    if (!(offset ? ::gmtime_r(&instant, &parts) : ::localtime_r(&instant, &parts))) {
        throw Error("the time {} is beyond the calendar", unixSeconds);
    }
    return {parts.tm_year + kFirstYear, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec};
}

std::int64_t Clock::FromLocal(const LocalTime& time) {
    // An `tm_isdst` of -1 leaves it to `mktime` to find out whether daylight saving time applies.
    std::tm parts{.tm_sec = time.second,
                  .tm_min = time.minute,
                  .tm_hour = time.hour,
                  .tm_mday = time.day,
                  .tm_mon = time.month - 1,
                  .tm_year = time.year - kFirstYear,
                  .tm_isdst = -1};
    return Exists() && Get().utcOffset ? ::timegm(&parts) - *Get().utcOffset : std::mktime(&parts);
}

void Clock::SetUtcOffset(std::optional<int> seconds) { Get().utcOffset = seconds; }

}  // namespace selvarn
