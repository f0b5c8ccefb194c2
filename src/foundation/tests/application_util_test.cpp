/*
 * Tests connection checks, the country lookup and store pages against a web server that the
 * fixture runs itself. A test sets the server's reply, asks, and runs frames until the answers
 * have been collected as texts. The app's clock is moved by hand, but the server needs real time,
 * so waiting for it combines short frames with short sleeps. ApplicationUtil's settings are
 * static, so the fixture sets them up and clears them around each test.
 */
#include "foundation/application_util.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <thread>

#include "foundation/thread_util.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/os/system.h"
#include "platform/scene/time.h"
#include "platform/tests/web_server.h"
#include "report_lines.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

struct ApplicationUtilTest : testing::Test {
    ApplicationUtilTest()
    {
        // Comes before the app is made, so that the app starts on the clock that is set by hand.
        Clock::SetByHand();
        app.emplace();
        ThreadUtil::Initialize();
        app->RunFrame();
        SetNetworkReachable(true);
        ApplicationUtil::pingUrl = [this] { return server.base; };
        ApplicationUtil::countryUrl = server.base;
    }
    ~ApplicationUtilTest() override
    {
        // The app goes first, while the members that its callbacks write to still exist.
        app.reset();
        // The function holds a pointer to this fixture and must not outlive it.
        ApplicationUtil::pingUrl = nullptr;
        ApplicationUtil::countryUrl.clear();
        SetNetworkReachable({});
        Clock::FollowMachine();
    }
    // Frames until so many answers have come, or two seconds of the machine's time have passed.
    void RunUntilAnswers(std::size_t count)
    {
        // A round moves the app by 1 ms and sleeps for at least 2, so the app gets through one
        // second at most, well short of the ten between checks.
        for (int i = 0; i < 1000 && answers.size() < count; ++i) {
            app->RunFrame(0.001f);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    }
    void Ask()
    {
        ApplicationUtil::CheckInternetConnection(
            [this](bool connected) { answers.push_back(connected ? "yes" : "no"); });
    }
    void AskForCountry()
    {
        ApplicationUtil::DetectCountryCode(
            [this](const std::string& code) { answers.push_back("'" + code + "'"); });
    }

    std::string reply = "200 OK", body;
    std::atomic<int> requests = 0;
    // Declared after the members that its handler reads, so that it is destroyed before them.
    WebServer server{[this](auto&, auto&) {
        ++requests;
        return reply.empty() ? "" : WebServer::Reply(reply, body);
    }};
    std::vector<std::string> answers;
    ReportLines written;
    std::optional<App> app;
};

TEST_F(ApplicationUtilTest, OnlyAPlainSuccessIsAConnection)
{
    // 204 shows that other codes of success don't count, and the redirect brings its own Location
    // line.
    for (auto [status, connected] :
         {std::pair{"200 OK", "yes"}, {"204 No Content", "no"}, {"302 Found\r\nLocation: /", "no"}}) {
        reply = status;
        answers.clear();
        Ask();
        app->RunFor(10.1);  // since the request before
        RunUntilAnswers(1);
        EXPECT_THAT(answers, ElementsAre(connected)) << status;
    }
}

TEST_F(ApplicationUtilTest, ChecksAreSharedAndTenSecondsApart)
{
    // Game time stands still, so the ten seconds below must pass on a clock that ignores the
    // scale.
    Time::SetScale(0);  // as while an ad shows
    Ask();
    Ask();
    RunUntilAnswers(2);
    EXPECT_THAT(answers, ElementsAre("yes", "yes"));
    EXPECT_EQ(requests, 1);

    // This check has to wait: nothing is sent after 9.8 seconds, but at 10.1 the second request
    // goes out.
    Ask();
    app->RunFor(9.8);
    EXPECT_EQ(requests, 1);
    app->RunFor(0.3);
    RunUntilAnswers(3);
    EXPECT_EQ(requests, 2);
}

TEST_F(ApplicationUtilTest, AnswersAtOnceWithoutNetworkOrAddress)
{
    // Without an address a reachable network is enough for "yes". Once it is unreachable, the
    // answers are "no" and an empty country, still without a request.
    ApplicationUtil::pingUrl = nullptr;
    Ask();
    SetNetworkReachable(false);
    Ask();
    AskForCountry();
    EXPECT_THAT(answers, ElementsAre("yes", "no", "''"));
    EXPECT_EQ(requests, 0);
}

TEST_F(ApplicationUtilTest, LooksUpTheCountryOnce)
{
    // The space and the line break must not show up in the code.
    body = " fr\n";
    AskForCountry();
    AskForCountry();
    EXPECT_THAT(answers, IsEmpty());
    RunUntilAnswers(2);
    // The first two share one request. This one is answered before the call returns, from the code
    // found earlier.
    AskForCountry();
    EXPECT_THAT(answers, ElementsAre("'fr'", "'fr'", "'fr'"));
    EXPECT_EQ(requests, 1);
    // Only the start is compared, as the measured time varies.
    EXPECT_THAT(written, Contains(StartsWith("info: Detected country fr after 0.")));
}

// The page on which a public network asks for a login.
TEST_F(ApplicationUtilTest, LoginPageIsNoCountry)
{
    body = "<!DOCTYPE html>" + std::string(1000, '-');
    AskForCountry();
    RunUntilAnswers(1);
    // The failure is remembered too: this answer comes without running another frame.
    AskForCountry();
    EXPECT_THAT(answers, ElementsAre("''", "''"));
    // The body has 1015 characters, of which the log gets the first 100.
    EXPECT_THAT(written, Contains("error: Cannot parse country code: '" + body.substr(0, 100) + "'"));
}

TEST_F(ApplicationUtilTest, OpensStorePagesOnTheWeb)
{
    ApplicationUtil::storePage = "https://store.example/lumidor";
    ApplicationUtil::RequestStoreReview();
    EXPECT_EQ(LastOpenedAddress(), "https://store.example/lumidor");
    // The fixture doesn't reset this setting, so the test itself leaves it cleared.
    ApplicationUtil::storePage.clear();
    ApplicationUtil::OpenURL("file:///etc/passwd");
    ApplicationUtil::RequestStoreReview();
    EXPECT_EQ(LastOpenedAddress(), "https://store.example/lumidor")
        << "neither a file nor a page that isn't there";
}

}  // namespace
}  // namespace lumidor
