/*
 * Drives ThreadUtil, its routines and the log through an app whose clock is set by hand, so time
 * passes only where a test runs frames. Actions come in from short-lived threads or the main
 * thread and leave their mark in `seen`, while reported lines are compared through `written`. The
 * fixture sets the clock first, then makes the app, then initializes ThreadUtil, and takes the app
 * down before the clock follows the machine again.
 */
#include "foundation/thread_util.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <future>
#include <numeric>
#include <thread>

#include "foundation/log/log.h"
#include "foundation/routine_util.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/scene/time.h"
#include "report_lines.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct ThreadUtilTest : testing::Test {
    ThreadUtilTest()
    {
        Clock::SetByHand();
        app.emplace();
        ThreadUtil::Initialize();
    }
    ~ThreadUtilTest() override
    {
        // Does nothing when the test has already ended the app itself.
        app.reset();
        Clock::FollowMachine();
    }
    // From another thread, as a service does.
    void Submit(std::function<void()> action)
    {
        // The join keeps the captured reference valid and makes sure that the action is handed
        // over before Submit returns, so actions queue in the order of the calls.
        std::thread([&] { ThreadUtil::RunOnMainThread(action); }).join();
    }
    void SubmitNumbers(int count)
    {
        for (int i = 0; i < count; ++i) Submit([this, i] { seen.push_back(i); });
    }
    // Declared before the app, so that it is there for the lines that come out while the app ends.
    ReportLines written;
    std::vector<int> seen;
    std::optional<App> app;
};

TEST_F(ThreadUtilTest, RunsFifteenActionsInEachFrame)
{
    SubmitNumbers(40);
    std::vector<std::size_t> counts;
    for (int frame = 0; frame < 4; ++frame) {
        app->RunFrame();
        counts.push_back(seen.size());
    }
    // 40 actions at 15 a frame: 15, 15 and the last 10; the fourth frame finds none.
    EXPECT_THAT(counts, ElementsAre(15, 30, 40, 40));
    std::vector<int> inOrder(40);
    std::iota(inOrder.begin(), inOrder.end(), 0);
    EXPECT_EQ(seen, inOrder);
}

TEST_F(ThreadUtilTest, MainThreadWaitsOnlyForTheFirstFrame)
{
    // Until the first frame has run, even an action from the main thread is queued. Afterwards it
    // runs within the call, which is why 2 is seen without another frame.
    ThreadUtil::RunOnMainThread([&] { seen.push_back(1); });
    EXPECT_THAT(seen, IsEmpty());
    app->RunFrame();
    ThreadUtil::RunOnMainThread([&] { seen.push_back(2); });
    EXPECT_THAT(seen, ElementsAre(1, 2));
    EXPECT_THROW(ThreadUtil::RunOnMainThread(nullptr), std::invalid_argument);
    EXPECT_THROW(ThreadUtil::Initialize(), std::logic_error);
    app.reset();
    EXPECT_THROW(ThreadUtil::StopRoutine({}), std::logic_error);
}

TEST_F(ThreadUtilTest, FailedActionStopsNoOther)
{
    Submit([] { throw std::runtime_error("no answer"); });
    SubmitNumbers(1);
    app->RunFrame();
    // The exception becomes a line of the log, and the action queued behind it still runs in the
    // same frame.
    EXPECT_THAT(written, ElementsAre("exception: no answer"));
    EXPECT_THAT(seen, ElementsAre(0));
}

TEST_F(ThreadUtilTest, ReportsAnOverloadOnce)
{
    for (int round = 0; round < 2; ++round) {
        // 150 waiting actions exceed 128 in both rounds, yet one line is expected. At 15 a frame
        // they need ten frames, which the second below has to cover.
        SubmitNumbers(150);
        app->RunFor(1);
    }
    EXPECT_EQ(seen.size(), 300u);
    EXPECT_THAT(written, ElementsAre("error: ACTIONS_ERROR_THRESHOLD of 128 exceeded!"));
}

// Otherwise nobody would learn why a start failed.
TEST_F(ThreadUtilTest, LastLinesOfTheLogAreWrittenAtTheEnd)
{
    Log::Warning("main");
    std::thread([] { Log::Warning("worker"); }).join();
    // Lines are held back while the app lives. Its end writes them in order, and a later line no
    // longer waits.
    EXPECT_THAT(written, IsEmpty());
    app.reset();
    Log::Warning("after the end");
    EXPECT_THAT(written, ElementsAre("warning: main", "warning: worker", "warning: after the end"));
}

TEST_F(ThreadUtilTest, CallsLaterInRealTime)
{
    app->RunFrame();
    // Scaled time stands still from here on, so the delays below can only pass in real time.
    Time::SetScale(0);
    RoutineHandle stopped;
    // A delay of 0 runs the action within the call.
    ThreadUtil::CallLater(0, [&] { seen.push_back(0); });
    EXPECT_THAT(seen, ElementsAre(0));
    ThreadUtil::CallLater(2.5, [&] { seen.push_back(1); });
    // The last argument receives the handle of the waiting routine, which allows it to be stopped
    // before its time.
    ThreadUtil::CallLater(
        2.5, [&] { seen.push_back(2); }, [&](RoutineHandle routine) { stopped = routine; });
    auto& owner = app->Scene().Add("Owner");
    struct Plain : Component {};
    // This call belongs to a component; destroying its object below cancels it.
    ThreadUtil::CallLater(owner.With<Plain>(), 2.5, [&] { seen.push_back(3); });
    app->RunFor(2.4);
    ThreadUtil::StopRoutine(stopped);
    owner.Destroy();
    EXPECT_THAT(seen, ElementsAre(0));
    // 2.4 + 0.2 passes the 2.5 seconds of all three calls, but the second was stopped and the
    // third lost its owner, so only 1 is added.
    app->RunFor(0.2);
    EXPECT_THAT(seen, ElementsAre(0, 1));
}

// --- routines ---------------------------------------------------------------------------------------

Routine WaitCo(double timeout, const bool* condition, std::vector<int>* ends)
{
    // The condition is read through a pointer so that the test can change it while the routine
    // waits; the bool and the vector must outlive the routine.
    WaitUntilWithTimeout wait(timeout, [condition] { return *condition; });
    co_await wait;
    ends->push_back(wait.timedOut);
}

TEST_F(ThreadUtilTest, WaitTellsWhetherItGaveUp)
{
    bool never = false, soon = false;
    ThreadUtil::StartRoutine(WaitCo(5, &soon, &seen));
    ThreadUtil::StartRoutine(WaitCo(5, &never, &seen));
    app->RunFor(3);
    soon = true;
    app->RunFor(1.9);
    // The first wait ended when its condition held, at 3 seconds or just after, and pushed 0. The
    // second is at 4.9 of its 5 seconds and gives up in the next 0.2, which pushes 1.
    EXPECT_THAT(seen, ElementsAre(0));
    app->RunFor(0.2);
    EXPECT_THAT(seen, ElementsAre(0, 1));
}

// Leaves a number before each wait and before the throw, so a test can tell how far it came.
Routine ThrowsCo(std::vector<int>* seen)
{
    seen->push_back(1);
    co_await NextFrame();
    seen->push_back(2);
    co_await EndOfFrame();
    seen->push_back(3);
    throw std::runtime_error("third step");
}

Routine WaiterCo(std::vector<int>* seen)
{
    // Try keeps the exception from this routine, so the 4 below is reached.
    co_await RoutineUtil::Try(ThrowsCo(seen));
    seen->push_back(4);
}

TEST_F(ThreadUtilTest, GuardedRoutineEndsForItsWaiterWhenItThrows)
{
    ThreadUtil::StartRoutine(WaiterCo(&seen));
    // Starting a routine runs it at once up to its first wait.
    EXPECT_THAT(seen, ElementsAre(1));
    app->RunFor(0.1);
    EXPECT_THAT(seen, ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(written, ElementsAre("exception: third step"));
}

Routine UnguardedWaiterCo(std::vector<int>* seen)
{
    // Without Try the exception passes on to whoever waits for this routine.
    co_await ThrowsCo(seen);
}

TEST_F(ThreadUtilTest, ANestedFailureReachesTheExceptionListeners)
{
    std::vector<std::string> failures;
    int id = Log::ExceptionAppender().Add([&](std::exception_ptr e) { failures.push_back(Describe(e)); });
    // The exception travels from ThrowsCo through the unguarded waiter to the outer Try, and the
    // listener hears of it once.
    ThreadUtil::StartRoutine(RoutineUtil::Try(UnguardedWaiterCo(&seen)));
    app->RunFor(0.1);
    // The listener refers to the local vector and has to be gone before that is.
    Log::ExceptionAppender().Remove(id);
    EXPECT_THAT(failures, ElementsAre("third step"));
}

TEST_F(ThreadUtilTest, ThrowingRoutineTellsItsEnd)
{
    std::vector<std::string> ends;
    // A null exception pointer stands for a routine that ended well.
    auto done = [&](std::exception_ptr failure) { ends.push_back(failure ? Describe(failure) : "well"); };
    struct Plain : Component {};
    auto& owner = app->Scene().Add("Owner").With<Plain>();
    RoutineUtil::StartThrowingRoutine(owner, WaiterCo(&seen), done);
    RoutineUtil::StartThrowingRoutine(owner, ThrowsCo(&seen), done);
    app->RunFor(0.1);
    // WaiterCo guards its inner routine and so ends well. Which of the two ends first is left
    // open.
    EXPECT_THAT(ends, testing::UnorderedElementsAre("well", "third step"));
}

TEST_F(ThreadUtilTest, RunStartsANamedThread)
{
    // Shared, because the new thread may still be using the promise when the test is done with it.
    auto name = std::make_shared<std::promise<std::string>>();
    auto answer = name->get_future();
    ThreadUtil::Run("a rather long thread name", [name] {
        char own[16];
        pthread_getname_np(pthread_self(), own, sizeof own);
        name->set_value(own);
    });
    // Linux keeps 15 characters of a thread's name and a closing zero, so the name arrives cut.
    // get() waits until the thread has answered.
    EXPECT_EQ(answer.get(), "a rather long t");
}

}  // namespace
}  // namespace lumidor
