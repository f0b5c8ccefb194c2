/*
 * Drives a small coroutine through start, pause, resume, stop and failure by running the test app
 * for set times. A shared step counter shows how far it got, and the completion callback empties
 * the optional, so an empty routine means that it completed.
 */
#include "games/party/five_dice/safe_routine.h"

#include "gameframework/tests/host_test.h"

namespace lumidor::five_dice {
namespace {

Routine CountCo(int* steps, bool throws)
{
    ++*steps;
    co_await Seconds(1);
    ++*steps;
    if (throws) throw std::runtime_error("broken");
    co_await Seconds(1);
    ++*steps;
}

struct FiveDiceSafeRoutine : HostTest {
    void Begin(bool throws)
    {
        routine.emplace(*host, CountCo(&steps, throws));
        routine->OnCompletion = [this] { routine.reset(); };
        routine->Start();
        // Half a second leaves the coroutine midway through its first wait, with one step counted.
        app->RunFor(0.5);
    }

    std::optional<SafeRoutine> routine;
    int steps = 0;
};

TEST_F(FiveDiceSafeRoutine, APauseHoldsItAtItsWait)
{
    Begin(false);
    routine->Pause();
    app->RunFor(3);
    EXPECT_TRUE(routine->IsPaused());
    EXPECT_EQ(steps, 1);
    routine->Resume();
    app->RunFor(1.5);
    // The three paused seconds don't count: the remaining 0.5 and the second wait of 1 fill the
    // 1.5 exactly.
    EXPECT_EQ(steps, 3);
    EXPECT_FALSE(routine);
}

TEST_F(FiveDiceSafeRoutine, AnExceptionCompletesItButAStopDoesNot)
{
    Begin(true);
    app->RunFor(3);
    EXPECT_EQ(steps, 2);
    EXPECT_FALSE(routine);

    Begin(false);
    routine->Stop();
    app->RunFor(3);
    // The counter carries over from the first run: 2 + 1 = 3.
    EXPECT_EQ(steps, 3);
    ASSERT_TRUE(routine);
    EXPECT_FALSE(routine->IsRunning());
}

}  // namespace
}  // namespace lumidor::five_dice
