// A date and time without a time zone: the code that stores one knows whether it is
// local time or UTC.
#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace lumidor {

struct DateTime {
    static constexpr std::int64_t ticksPerSecond = 10'000'000, ticksPerDay = 86'400 * ticksPerSecond;

    // Since the start of the year 1, which is the default and stands for "never".
    std::int64_t ticks = 0;

    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime Now();  // local time
    static DateTime UtcNow();

    DateTime ToLocal() const;  // the same moment, from UTC

    struct Fields {
        int year, month, day, hour, minute, second;
    };
    Fields Parts() const;
    DateTime Date() const { return {ticks - ticks % ticksPerDay}; }  // the day's start
    DateTime AddSeconds(double seconds) const;

    // "2024-03-05 14:07:09Z", whatever the zone: the form in which preferences keep dates.
    std::string ToString() const;
    // That form, or the older "05/03/2024 14:07:09".
    static std::optional<DateTime> Parse(std::string_view text);
    // "2024-03-05T14:07:09.5": ISO 8601, the form in JSON. Reading ignores a zone at the end.
    std::string ToIso() const;
    static std::optional<DateTime> ParseIso(std::string_view text);

    friend constexpr auto operator<=>(DateTime, DateTime) = default;
};

inline double SecondsBetween(DateTime from, DateTime to)
{
    return double(to.ticks - from.ticks) / DateTime::ticksPerSecond;
}

}  // namespace lumidor
