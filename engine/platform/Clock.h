#pragma once

#include <cstdint>
#include <optional>

#include "engine/base/Service.h"

namespace selvarn {

/// A date and a time of day in the device's time zone. Take durations from Unix seconds, never from two of these.
struct LocalTime {
    int year = 1970;
    /// 1 to 12.
    int month = 1;
    /// 1 to 31.
    int day = 1;
    int hour = 0;
    int minute = 0;
    int second = 0;

    auto operator<=>(const LocalTime&) const = default;
};

/// The device's own clocks, which know nothing of game time. They can be read without an engine; what a test sets
/// lasts as long as its engine.
class Clock : public Service<Clock> {
public:
    /// Seconds since 1970-01-01 00:00 UTC.
    static std::int64_t Now();
    /// Makes `Now` stand still at that time; none lets it run again.
    static void SetNow(std::optional<std::int64_t> unixSeconds);

    /// Milliseconds since the device started, wrapping in 32 bits.
    static int TickCount();
    static void SetTickCount(std::optional<int> milliseconds);

    /// Both use the zone's offset at the converted instant. Fields beyond their range carry over.
    static LocalTime ToLocal(std::int64_t unixSeconds);
    static std::int64_t FromLocal(const LocalTime& time);
    /// Puts a zone with this fixed offset east of UTC in place of the device's.
    static void SetUtcOffset(std::optional<int> seconds);

private:
    std::optional<std::int64_t> now;
    std::optional<int> tickCount;
    std::optional<int> utcOffset;
};

}  // namespace selvarn
