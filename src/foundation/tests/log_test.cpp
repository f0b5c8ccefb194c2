/*
 * Checks where log lines go: into the report, caught by ReportLines, and to listeners, which the
 * fixture collects in heard. The tests cover the levels, listeners that throw, exceptions and the
 * limit on repeated lines.
 */
#undef LUMIDOR_DEVELOPMENT
// Set before the include, so that the header is read with development switched on.
#define LUMIDOR_DEVELOPMENT 1
#include "foundation/log/log.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/log/timed_log.h"
#include "platform/base/clock.h"
#include "report_lines.h"

namespace lumidor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct LogTest : testing::Test {
    ReportLines written;
    std::vector<std::string> heard;
    // The listener holds this, so the destructor has to remove it before the members are gone.
    int id = Log::MessageAppender().Add(
        [this](Log::Type type, const std::string& text) { heard.push_back(EnumName(type) + " " + text); });
    ~LogTest() override { Log::MessageAppender().Remove(id); }
};

TEST_F(LogTest, PassesLinesOnAsTheyAre)
{
    Log::Initialize();
    Log::Warning("braces {0} {{}}");
    // Errors bring a stack trace along, warnings do not.
    EXPECT_EQ(written.lastTrace, "");
    Log::Error("broken");
    EXPECT_NE(written.lastTrace, "");
    Log::Info("always there");
    // Log::Info gets its line through, but a direct report at the same level is still filtered out
    // afterwards.
    WriteReport(ReportLevel::Info, "kept out again");
    EXPECT_THAT(written, ElementsAre("warning: braces {0} {{}}", "error: broken", "info: always there"));
    EXPECT_THAT(heard, ElementsAre("Warning braces {0} {{}}", "Error broken", "Info always there"));
}

TEST_F(LogTest, DebugLinesReachOnlyTheListeners)
{
    Log::Initialize();
    // The text comes from a callable. It reaches the listeners, though the report stays empty.
    Log::Debug([] { return "detail"; });
    EXPECT_THAT(written, IsEmpty());
    EXPECT_THAT(heard, ElementsAre("Debug detail"));
}

TEST_F(LogTest, ListenerThatThrowsEndsOnlyTheDelivery)
{
    // Listeners are called in the order they were added: the fixture's hears the line, this one
    // throws, and the next is not reached. The exception is reported and does not come out of
    // Log::Warning.
    int thrower = Log::MessageAppender().Add([](auto...) { throw std::runtime_error("listener"); });
    int last = Log::MessageAppender().Add([this](auto...) { heard.push_back("last"); });
    Log::Warning("line");
    Log::MessageAppender().Remove(thrower);
    Log::MessageAppender().Remove(last);
    EXPECT_THAT(written, ElementsAre("warning: line", "exception: log: listener"));
    EXPECT_THAT(heard, ElementsAre("Warning line"));
}

TEST_F(LogTest, ExceptionsReachTheirListeners)
{
    std::string seen;
    // A local id that hides the fixture's, which the destructor still needs.
    int id = Log::ExceptionAppender().Add([&](std::exception_ptr e) { seen = Describe(e); });
    try {
        throw std::runtime_error("fell over");
    } catch (...) {
        // Takes the exception being handled, so it has to be called inside the catch block.
        Log::Exception();
    }
    Log::ExceptionAppender().Remove(id);
    EXPECT_THAT(written, ElementsAre("exception: fell over"));
    EXPECT_EQ(seen, "fell over");
    // Exceptions do not go to the message listeners.
    EXPECT_THAT(heard, IsEmpty());
}

TEST(LogWithoutApp, AnEmptyExceptionIsALineLikeAnyOther)
{
    ReportLines written;
    // No exception is being handled here.
    Log::Exception();
    EXPECT_THAT(written, ElementsAre("exception: no exception"));
}

TEST(LogWithoutApp, ARateLimitedLineComesOncePerPeriod)
{
    Clock::SetByHand();
    int made = 0;
    // Ten passes cover 0 to 2.25 seconds, and lines come at 0, 1 and 2. Each pass makes a new
    // PrefixedLog, so the limit cannot rest on the object. The text is made only for a line that
    // is let through.
    for (int i = 0; i < 10; ++i, Clock::Advance(0.25))
        PrefixedLog("Board").DebugOncePerSecond([&] { return std::to_string(++made); });
    Clock::FollowMachine();
    EXPECT_EQ(made, 3);
}

}  // namespace
}  // namespace lumidor
