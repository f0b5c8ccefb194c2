/*
 * Converts points in time between ticks, calendar fields, Unix seconds and text. Ticks count from
 * the start of 1 January of year 1, and the calendar arithmetic is left to std::chrono. Reading a
 * text takes three steps in fixed order: Fits checks its shape, Number reads the digits, and
 * Checked refuses impossible dates before DateTime::Of computes the ticks. Writing goes through
 * Parts.
 */
#include "foundation/time/date_time.h"

#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>

#include "platform/base/clock.h"

namespace lumidor {
namespace {

// 1969 years of 365 days and 477 leap days.
constexpr std::int64_t daysBefore1970 = 719'162;

DateTime FromUnix(double seconds)
{
    return DateTime{daysBefore1970 * DateTime::ticksPerDay}.AddSeconds(seconds);
}

std::time_t ToUnix(DateTime time)
{
    // The division drops fractions of a second.
    return time.ticks / DateTime::ticksPerSecond - daysBefore1970 * 86'400;
}

// Nothing for dates that no calendar has, such as 30 February.
std::optional<DateTime> Checked(const DateTime::Fields& f)
{
    std::chrono::year_month_day date{std::chrono::year(f.year), std::chrono::month(f.month),
                                     std::chrono::day(f.day)};
    bool inDay =
        f.hour >= 0 && f.hour < 24 && f.minute >= 0 && f.minute < 60 && f.second >= 0 && f.second < 60;
    // DateTime::Of doesn't check: it would turn 30 February 2024 into 1 March.
    if (!date.ok() || f.year < 1 || f.year > 9999 || !inDay) return {};
    return DateTime::Of(f.year, f.month, f.day, f.hour, f.minute, f.second);
}

// Whether the text has digits where the pattern has 0, and else the pattern's own characters.
bool Fits(std::string_view text, std::string_view pattern)
{
    // With both ends given, std::equal also compares the lengths, so a longer or shorter text
    // doesn't fit.
    return std::equal(text.begin(), text.end(), pattern.begin(), pattern.end(),
                      [](char c, char p) { return p == '0' ? c >= '0' && c <= '9' : c == p; });
}

// Takes every character for a digit, so Fits must have accepted the text before.
int Number(std::string_view text, std::size_t at, std::size_t length)
{
    int number = 0;
    for (char digit : text.substr(at, length)) number = number * 10 + (digit - '0');
    return number;
}

// Year first, as in "2024-03-05 14:07:09"; the separators don't matter.
std::optional<DateTime> ReadSortable(std::string_view text)
{
    return Checked({Number(text, 0, 4), Number(text, 5, 2), Number(text, 8, 2), Number(text, 11, 2),
                    Number(text, 14, 2), Number(text, 17, 2)});
}

std::string Write(const char* pattern, DateTime time)
{
    auto f = time.Parts();
    char text[80];
    // Patterns must take six ints in this order, year to second.
    std::snprintf(text, sizeof text, pattern, f.year, f.month, f.day, f.hour, f.minute, f.second);
    return text;
}

}  // namespace

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second)
{
    using namespace std::chrono;
    std::int64_t days =
        sys_days(std::chrono::year(year) / month / day).time_since_epoch().count() + daysBefore1970;
    return {days * ticksPerDay + (hour * 3600 + minute * 60 + second) * ticksPerSecond};
}

DateTime DateTime::UtcNow()
{
    return FromUnix(Clock::Wall());
}

DateTime DateTime::Now()
{
    return UtcNow().ToLocal();
}

DateTime DateTime::ToLocal() const
{
    if (ticks < ticksPerDay) return *this;  // "never" is the same everywhere
    std::time_t time = ToUnix(*this);
    std::tm local{};
    localtime_r(&time, &local);
    // tm_gmtoff is the offset from UTC in seconds at that moment, daylight saving included. The
    // result carries no mark of being local, so a second ToLocal would shift it again.
    return {ticks + local.tm_gmtoff * ticksPerSecond};
}

DateTime::Fields DateTime::Parts() const
{
    using namespace std::chrono;
    year_month_day date{sys_days(days(ticks / ticksPerDay - daysBefore1970))};
    // The second within the day: 50829 / 3600 is hour 14, 50829 / 60 % 60 is minute 7, and 50829 %
    // 60 is second 9.
    int second = int(ticks % ticksPerDay / ticksPerSecond);
    return {int(date.year()),          int(unsigned(date.month())),
            int(unsigned(date.day())), second / 3600,
            second / 60 % 60,          second % 60};
}

DateTime DateTime::AddSeconds(double seconds) const
{
    // Rounds to the nearest tick; negative seconds go back in time.
    return {ticks + std::llround(seconds * ticksPerSecond)};
}

std::string DateTime::ToString() const
{
    return Write("%04d-%02d-%02d %02d:%02d:%02dZ", *this);
}

std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    if (Fits(text, "0000-00-00 00:00:00Z")) return ReadSortable(text);
    // The other accepted form puts the day first: "05/03/2024 14:07:09" is 5 March.
    if (!Fits(text, "00/00/0000 00:00:00")) return {};
    return Checked({Number(text, 6, 4), Number(text, 3, 2), Number(text, 0, 2), Number(text, 11, 2),
                    Number(text, 14, 2), Number(text, 17, 2)});
}

std::string DateTime::ToIso() const
{
    std::string text = Write("%04d-%02d-%02dT%02d:%02d:%02d", *this);
    // Whole seconds get no decimal point. Otherwise the fraction is padded to seven digits and
    // loses its trailing zeros: 5000000 becomes ".5000000", then ".5". Since it isn't 0, a digit
    // always remains after the point.
    if (int fraction = int(ticks % ticksPerSecond)) {
        char digits[16];
        std::snprintf(digits, sizeof digits, ".%07d", fraction);
        text.append(digits).erase(text.find_last_not_of('0') + 1);
    }
    return text;
}

std::optional<DateTime> DateTime::ParseIso(std::string_view text)
{
    // A text under 19 characters fails here by its length, which remove_prefix below relies on.
    if (!Fits(text.substr(0, 19), "0000-00-00T00:00:00")) return {};
    auto time = ReadSortable(text);
    text.remove_prefix(19);
    if (!time || !text.starts_with('.')) return time;
    // Each digit is worth a tenth of the one before: ".25" adds 2 tenths and 5 hundredths of a
    // second. Digits finer than a tick add nothing, as the unit has reached 0.
    std::int64_t unit = ticksPerSecond;
    for (char c : text.substr(1)) {
        if (c < '0' || c > '9') break;
        time->ticks += (c - '0') * (unit /= 10);
    }
    return time;
}

}  // namespace lumidor
