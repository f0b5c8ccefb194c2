/*
 * Checks the timers and the scopes that report their own duration, all against a clock set by
 * hand, so that readings are exact and no test has to sleep. A scope reports in its destructor,
 * which is why the tests close a block before they compare the written lines. The fixture hands
 * the clock back to the machine afterwards, as other tests share it.
 */
#include "foundation/time/timers.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/log/timed_log.h"
#include "platform/base/clock.h"
#include "report_lines.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct TimersTest : testing::Test {
    TimersTest() { Clock::SetByHand(); }
    ~TimersTest() override { Clock::FollowMachine(); }
    ReportLines written;
};

TEST_F(TimersTest, ReadingsCanBeSetAndLowered)
{
    TimerExcludingAppPauses timer;
    Clock::Advance(0.1234);
    EXPECT_EQ(timer.Ms(), 123);
    // Seconds such as 7.001 have no exact binary form, yet the reading must come back to the very
    // millisecond.
    for (int ms : {0, 1, 2500, 7001, 86400001}) {
        timer.SetSeconds(ms / 1000.0);
        EXPECT_EQ(timer.Ms(), ms);
    }
    timer.SetSeconds(4);
    // The copy keeps its own 4 seconds, whatever is subtracted from the first timer.
    auto copy = timer;
    timer.Subtract(1);
    EXPECT_EQ(timer.ToString(), "3000ms");
    // By default the reading stops at 0. With false, as for the copy below, it goes under: 4 - 10
    // seconds is -6000 ms.
    timer.Subtract(10);
    EXPECT_EQ(timer.GetMsAndReset(), 0);
    copy.Subtract(10, false);
    EXPECT_EQ(copy.Ms(), -6000);
}

TEST_F(TimersTest, OnlyRealTimeRunsInTheBackground)
{
    TimerExcludingAppPauses timer;
    Timer real;
    Clock::NotePause(true);
    Clock::Advance(60);
    Clock::NotePause(false);
    Clock::Advance(1);
    // The minute between the two notes counts for the plain Timer alone: 1 second against 61.
    EXPECT_EQ(timer.Ms(), 1000);
    EXPECT_EQ(real.Ms(), 61000);
}

TEST_F(TimersTest, NullableTimerKnowsWhetherItWasStarted)
{
    TimerExAppPauses timer;
    EXPECT_TRUE(timer.IsNull());
    EXPECT_EQ(timer.ToString(), "null");
    EXPECT_TRUE(timer.IsNotStartedOrTimeSince(5));
    EXPECT_FALSE(timer.IsStartedAndTimeSinceLessThan(5));
    EXPECT_EQ(timer.GetMs(42), 42);
    // Returns the fallback because the timer is null, but also starts it, so 1.5 seconds later it
    // reads 1500.
    EXPECT_EQ(timer.GetSecondsAndReset(-1), -1);
    Clock::Advance(1.5);
    EXPECT_EQ(timer.GetMs(42), 1500);
    // Exactly 1.5 seconds are not enough: the time has to be exceeded.
    EXPECT_FALSE(timer.IsNotStartedOrTimeSince(1.5));
    EXPECT_TRUE(timer.IsStartedAndTimeSinceLessThan(1.6));
    timer.SetNull();
    EXPECT_TRUE(timer.IsNull());
    timer.SetSeconds(1);  // as a saved game does, also when the app is as young as that
    EXPECT_TRUE(timer.IsStarted());
}

TEST_F(TimersTest, PausedTimerStandsStill)
{
    PausableTimerExcludingAppPauses timer;
    Clock::Advance(2);
    timer.Pause();
    EXPECT_EQ(timer.Ms(), 2000);
    Clock::Advance(3);
    EXPECT_EQ(timer.Ms(), 2000);
    timer.Unpause();
    Clock::Advance(1);
    // 2 seconds before the pause and 1 after it; the 3 in between are left out.
    EXPECT_EQ(timer.Ms(), 3000);
    EXPECT_THAT(written, IsEmpty());

    // Wrong calls are reported and change nothing.
    timer.Unpause();
    timer.Pause();
    Clock::Advance(1);
    timer.Pause();
    EXPECT_EQ(timer.Ms(), 3000);
    // One line for the Unpause while it was running and one for the second Pause.
    EXPECT_EQ(written.size(), 2u);

    // Also ends the pause, as the timer runs on from 0 below.
    timer.Reset();
    Clock::Advance(1);
    EXPECT_EQ(timer.Ms(), 1000);
}

TEST_F(TimersTest, StopwatchIsTrueOnceInEachSpan)
{
    Timer timer;
    std::vector<bool> answers;
    for (int i = 0; i < 5; ++i) {
        Clock::Advance(0.05);
        answers.push_back(timer.BeTrueEvery(100));
    }
    // Steps of 50 ms against a span of 100: true at 100 and at 200.
    EXPECT_THAT(answers, ElementsAre(false, true, false, true, false));
}

TEST_F(TimersTest, ScopesReportWhenTheyTookTooLong)
{
    struct Case {
        double seconds;
        TimeLimits limits;
        std::vector<std::string> lines;
    };
    // With these limits a line is written even for 1.5 seconds, and 8 seconds are a warning but
    // not yet an error.
    constexpr TimeLimits startup{14000, 7000, true};
    for (auto& [seconds, limits, lines] : {
             // Naming the type once is enough: the other cases take it from this element. Empty
             // limits stand for the defaults, under which 200 ms stay silent, 250 warn and 650 are
             // an error.
             Case{0.2, {}, {}},
             {0.25, {}, {"warning: Load - Function took too long! - time taken:250ms"}},
             {0.65, {}, {"error: Load - Function took way too long! - time taken:650ms"}},
             {0.65, {.limitForError = 1000}, {"warning: Load - Function took too long! - time taken:650ms"}},
             {1.5, startup, {"info: Load - Time taken:1500ms"}},
             {8,
              startup,
              {"info: Load - Time taken:8000ms",
               "warning: Load - Function took too long! - time taken:8000ms"}},
         }) {
        {
            // Reports when the inner block closes, so the block must end before Take is called.
            DisposableTimer timer("Load", limits);
            Clock::Advance(seconds);
        }
        EXPECT_EQ(written.Take(), lines) << seconds;
    }
}

TEST_F(TimersTest, CheckedScopeIsSilentAtItsEnd)
{
    {
        PrefixedLogWithTimer log("Board");
        log.Warning("full");
        Clock::Advance(0.3);
        log.CheckElapsedTime("unpack", true);
        Clock::Advance(0.3);
    }
    // The second 300 ms bring no line, although that much is over the default limit for a warning.
    EXPECT_THAT(written, ElementsAre("warning: Board - full",
                                     "warning: Board:unpack - Function took too long! - time taken:300ms"));
    {
        auto log = PrefixedLogWithTimer::DoStartupProfiling("Menu");
    }
    // Startup profiling writes its line even when no time has passed.
    EXPECT_EQ(written.back(), "info: Menu - Time taken:0ms");
}

TEST_F(TimersTest, ANullableTimerIsNotStartedByReadingIt)
{
    NullableTimerExAppPauses timer;
    timer.GetSecondsAndReset();
    Clock::Advance(2);
    timer.Subtract(0.5, false);
    EXPECT_NEAR(timer.GetSecondsAndReset(), 1.5, 1e-6);
    EXPECT_EQ(timer.GetMsAndReset(), 0);
    timer.SetSeconds(3);
    EXPECT_TRUE(timer.IsNull());
}

TEST_F(TimersTest, OneCheckMayHaveLimitsOfItsOwn)
{
    DisposableTimer timer("Load", {.limitForError = 1000});
    Clock::Advance(0.7);
    timer.CheckElapsedTime("fine", {.limitForWarning = 800});
    // A limit left out here comes from the timer: 700 ms would be an error by default, but its own
    // limit of 1000 makes this a warning. The true restarts the timer, hence the 0 below.
    timer.CheckElapsedTime("slow", {.limitForWarning = 100}, true);
    EXPECT_THAT(written, ElementsAre("warning: Load:slow - Function took too long! - time taken:700ms"));
    EXPECT_EQ(timer.Ms(), 0);
}

}  // namespace
}  // namespace lumidor
