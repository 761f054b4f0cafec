#pragma once

#include <cstdint>

namespace selvarn::server {

/// The day of a Unix time, counted from 1970. Like the client's, it begins at midnight in the device's time zone.
std::int64_t DayOf(std::int64_t time);
/// The first noon or midnight there after that time.
std::int64_t GetNextHalfDay(std::int64_t time);

}  // namespace selvarn::server
