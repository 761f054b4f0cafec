#pragma once

#include <cstdint>
#include <string>

namespace selvarn::server {

/// The day of a Unix time, counted from 1970. Like the client's, it begins at midnight in the device's time zone.
std::int64_t DayOf(std::int64_t time);
/// The first noon or midnight there after that time.
std::int64_t GetNextHalfDay(std::int64_t time);
/// When the month of that time began there, or one of the following months.
std::int64_t GetMonthStart(std::int64_t time, int monthsLater = 0);
/// When a day such as "2027-01-31" begins there, or one of the following days. Throws for any other text.
std::int64_t GetDayStart(const std::string& date, int daysLater = 0);

}  // namespace selvarn::server
