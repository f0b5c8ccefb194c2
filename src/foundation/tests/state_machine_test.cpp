/*
 * Checks that a transition succeeds only from the state the caller expects, also when two threads
 * try at once.
 */
#include "foundation/state_machine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "report_lines.h"

namespace lumidor {
namespace {

LUMIDOR_ENUM(Step, Blank, Fetch, Activate, Ready);

TEST(StateMachine, MovesOnlyFromTheExpectedState)
{
    ReportLines written;
    StateMachine<Step> machine("Config", Step::Fetch);
    // Going from a state to itself counts as a success.
    EXPECT_TRUE(machine.Transition(Step::Fetch, Step::Fetch));
    // A refused transition leaves the machine in Fetch and logs the target, the actual and the
    // expected state.
    EXPECT_FALSE(machine.Transition(Step::Activate, Step::Ready));
    EXPECT_TRUE(machine.IsIn(Step::Blank, Step::Fetch));
    EXPECT_THAT(written, testing::ElementsAre(
                             "warning: Config: Wrong state when going to Ready: Fetch instead of Activate"));
}

TEST(StateMachine, LetsOneThreadWin)
{
    SetReportFilter(ReportLevel::Error);  // fifty warnings are only noise
    for (int round = 0; round < 50; ++round) {
        StateMachine<Step> machine("Config", Step::Blank);
        std::atomic<int> winners = 0;
        std::vector<std::thread> threads;
        // The target is copied into each thread because the loop variable moves on. The machine
        // and the counter are shared by reference and outlive the threads, which are joined below.
        for (Step to : {Step::Fetch, Step::Ready})
            threads.emplace_back([&, to] { winners += machine.Transition(Step::Blank, to); });
        for (auto& thread : threads) thread.join();
        EXPECT_EQ(winners, 1);
    }
    // The filter is shared, so the usual level is put back.
    SetReportFilter(ReportLevel::Info);
}

}  // namespace
}  // namespace lumidor
