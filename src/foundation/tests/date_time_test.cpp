/*
 * Checks calendar arithmetic across a leap day, the ends of the range of years, and the step from
 * UTC to local time under a fixed zone and a clock set by hand.
 */
#include "foundation/time/date_time.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/base/clock.h"

namespace lumidor {
namespace {

TEST(DateTime, CountsDaysByTheCalendar)
{
    DateTime evening = DateTime::Of(2024, 2, 28, 23, 59, 59);
    EXPECT_EQ(evening.AddSeconds(1), DateTime::Of(2024, 2, 29));
    // One second to reach February 29, then the 86400 of that day.
    EXPECT_EQ(SecondsBetween(evening, DateTime::Of(2024, 3, 1)), 86401);
    EXPECT_EQ(DateTime().ToString(), "0001-01-01 00:00:00Z");
    EXPECT_EQ(DateTime::Parse("9999-12-31 23:59:59Z")->Parts().year, 9999);
}

TEST(DateTime, KnowsTheLocalClock)
{
    const char* zone = std::getenv("TZ");
    std::string before = zone ? zone : "";
    // One hour ahead of UTC, two from the last Sunday of March to the last of October.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    // The first second of 2026 in UTC, and a half.
    Clock::SetByHand(1'767'225'600 + 0.5);
    EXPECT_EQ(DateTime::UtcNow(), DateTime::Of(2026, 1, 1).AddSeconds(0.5));
    EXPECT_EQ(DateTime::Now(), DateTime::Of(2026, 1, 1, 1).AddSeconds(0.5));
    DateTime summer = DateTime::Of(2024, 7, 1, 12);
    EXPECT_EQ(summer.ToLocal(), DateTime::Of(2024, 7, 1, 14));
    // The default date is not shifted.
    EXPECT_EQ(DateTime().ToLocal(), DateTime());
    Clock::FollowMachine();
    // Zone and clock belong to the whole process, so both are put back for the tests that follow.
    if (zone)
        setenv("TZ", before.c_str(), 1);
    else
        unsetenv("TZ");
    tzset();
}

}  // namespace
}  // namespace lumidor
