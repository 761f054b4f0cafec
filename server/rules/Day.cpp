/*
 * Turns Unix times into days, half days and months of the device's time zone, and dates into Unix
 * times. Days and half days come from adding the zone's offset and dividing; the starts of months
 * and dates come from `mktime`.
 */
#include "server/rules/Day.h"

#include <chrono>
#include <cstdio>
#include <ctime>

#include "engine/base/Error.h"

namespace selvarn::server {

namespace {

constexpr std::int64_t kDaySeconds = 24 * 60 * 60;

std::tm Split(std::int64_t time) {
    const std::time_t seconds = time;
    std::tm local{};
    localtime_r(&seconds, &local);
    return local;
}

/// Counted from a midnight in the device's time zone.
std::int64_t ToLocal(std::int64_t time) { return time + Split(time).tm_gmtoff; }

/// Months and days beyond their range carry over.
std::int64_t GetMidnight(int year, int month, int day) {
    // With -1, `mktime` finds out itself whether summer time holds on that day.
    std::tm local{.tm_mday = day, .tm_mon = month - 1, .tm_year = year - 1900, .tm_isdst = -1};
    return std::mktime(&local);
}

}  // namespace

// At UTC+8, 57600 becomes 86400 and so day 1; one second earlier is still day 0.
std::int64_t DayOf(std::int64_t time) { return ToLocal(time) / kDaySeconds; }

std::int64_t GetNextHalfDay(std::int64_t time) {
    constexpr std::int64_t kHalfDay = kDaySeconds / 2;
    // At 9:00 this adds 12 - 9 = 3 hours. At noon sharp the remainder is 0, so the result is
    // midnight and not the same moment.
    return time + kHalfDay - ToLocal(time) % kHalfDay;
}

std::int64_t GetMonthStart(std::int64_t time, int monthsLater) {
    const std::tm local = Split(time);
    return GetMidnight(local.tm_year + 1900, local.tm_mon + 1 + monthsLater, 1);
}

std::int64_t GetDayStart(const std::string& date, int daysLater) {
    int year = 0, month = 0, day = 0;
    std::sscanf(date.c_str(), "%d-%d-%d", &year, &month, &day);
    const bool exists =
        std::chrono::year_month_day(std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)).ok();
    // `sscanf` also takes "2027-1-31" or text after the day. Writing the date anew and comparing
    // refuses both.
    if (!exists || fmt::format("{:04}-{:02}-{:02}", year, month, day) != date) {
        throw Error("\"{}\" is no day such as \"2027-01-31\"", date);
    }
    return GetMidnight(year, month, day + daysLater);
}

}  // namespace selvarn::server
