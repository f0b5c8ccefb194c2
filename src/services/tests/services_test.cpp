/*
 * Checks the tracking API, the counting of sessions and the start of the cloud services by the
 * events and log lines they cause. The fixture turns each event into one line of text, and a test
 * raises events, pauses the app or moves the clock and then compares the lines or counts. A
 * restart is played by clearing the container while the preferences stay, so what a test sees
 * afterwards has either been saved or is static. Tests that set the static factory of the cloud
 * services put it back at their end.
 */
#include "services/services.h"

#include "foundation/thread_util.h"
#include "models/rate_app.h"
#include "models/remote_config.h"
#include "models/tests/models_test.h"
#include "platform/app/app.h"
#include "services/cloud_services_wrapper.h"
#include "services/desktop_cloud_services.h"
#include "services/events/event_records.h"
#include "services/service_settings.h"
#include "services/session_tracking.h"
#include "services/tracking.h"

namespace lumidor {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

// What the trackers are told, as "action {fields}".
struct Services : ModelsTest {
    // Listening starts after the first frame, so events of that frame aren't in the list.
    Services()
    {
        ThreadUtil::Initialize();
        app->RunFrame();
        Listen();
    }
    void Listen()
    {
        RecordAllEvents([this](const std::string& action, const Json& fields) {
            events.push_back(action + " " + fields.Text());
        });
    }
    // Ends the process and starts it again after so many seconds, with the same preferences.
    void StartAgain(double after)
    {
        // Clearing the container drops the shared instances together with their subscribers, which
        // is why Listen() has to follow. A reference from an instance() call before this must not
        // be used afterwards; fetch it again. Static members keep their values.
        Container::Clear();
        Clock::Advance(after);
        events.clear();
        Listen();
    }

    std::optional<App> app{std::in_place};
    std::vector<std::string> events;
};

// --- events ----------------------------------------------------------------------------------------

TEST_F(Services, TellEventsWithTheirFieldsInOrder)
{
    // The extra level_number has the name of one of the event's own fields. The expected text
    // shows the result: 9 replaces the 3 passed below but keeps the field's place, while lang, a
    // new name, goes to the end.
    Json extra;
    extra.Set("level_number", 9);
    extra.Set("lang", 2);
    Tracking::TrackLevelFinished("92_FLOW", "Hard", 3, {1.5f, 0.5f}, extra);
    Tracking::TrackLevelEvent(Tracking::LevelEventType::LevelResume, 7, "Easy", {});
    Tracking::TrackBadWord("74_WORDGUESS", "xyzzy", "");
    SharedTracking::TrackAdLoaded({"net", "banner", "InGame"}, 2, 1);
    SharedTracking::TrackCloudServicesInstallState("OK", 3);
    EXPECT_THAT(
        events,
        ElementsAre(
            R"(level_finished {"level_name":"92_FLOW","level_number":9,"difficulty":"Hard","play_time":1.5,"play_time2":0.5,"lang":2})",
            R"(LevelResume {"level":7,"difficulty":"Easy"})",
            R"(bad_word {"level_name":"74_WORDGUESS","word":"xyzzy","lang_code":""})",
            R"(ad_loaded {"network":"net","ad_type":"banner","placement":"InGame","time_since_startup":2.0,"load_duration":1.0})",
            R"(cloud_services_install_state {"state":"OK","initialze_count":3})"));
    EXPECT_THAT(log, Contains(HasSubstr("Enforce failed")));  // a word without a language
}

TEST_F(Services, GoOnWhenATrackerFails)
{
    int started = 0;
    struct Tracker : ITracking {
        std::function<void()> start;
        bool trackIfSandboxBroken() const override { return false; }
        void Initialize() override { start(); }
    } failing, working;
    // The failing one stands first, both here and among the subscribers of OnShare below, so the
    // count can only rise if the next in line still runs. The second Initialize() adds nothing,
    // which leaves the count at 1.
    failing.start = [] { throw std::runtime_error("no network"); };
    working.start = [&] { ++started; };
    SharedTracking::Initialize({&failing, &working});
    SharedTracking::Initialize({&working});
    EXPECT_EQ(started, 1);
    EXPECT_TRUE(SharedTracking::initialized());
    SharedTracking::instance().OnShare.Add([] { throw std::runtime_error("full"); });
    SharedTracking::instance().OnShare.Add([&] { ++started; });
    SharedTracking::TrackShare();
    EXPECT_EQ(started, 2);
}

// --- sessions --------------------------------------------------------------------------------------

TEST_F(Services, CountSessionsAndDays)
{
    StartTracking();
    auto counts = [] {
        auto& session = SessionTracking::instance();
        return std::tuple(session.sessionsCount(), session.totalDaysActive(), session.activeDaysInARow());
    };
    EXPECT_EQ(counts(), std::tuple(1, 1, 1));
    EXPECT_EQ(std::count(events.begin(), events.end(), "start_session {}"), 1);

    struct Case {
        double pause;
        std::tuple<int, int, int> counts;
    };
    constexpr double day = 86400;
    // Each case goes on from the counts of the one before. A pause of 299 seconds keeps the
    // session and one of 300 starts another. A pause of a day adds one to both day counts; two
    // days leave a day out, so the total goes from 3 to 4 but the row falls back to 1.
    for (auto& c : {Case{299, {1, 1, 1}}, Case{300, {2, 1, 1}}, Case{day, {3, 2, 2}}, Case{day, {4, 3, 3}},
                    Case{2 * day, {5, 4, 1}}}) {
        app->RunFor(10);
        app->SetPaused(true);
        Clock::Advance(c.pause);
        app->SetPaused(false);
        EXPECT_EQ(counts(), c.counts) << c.pause;
    }
}

TEST_F(Services, LeavePausesOutOfTheSession)
{
    StartTracking();
    auto& session = SessionTracking::instance();
    app->RunFor(10);
    double active = SessionTracking::activeSecondsSinceStartup();
    app->SetPaused(true);
    Clock::Advance(100);
    // Compared exactly, while still paused: none of the 100 seconds may leak into the active time.
    // The session length is then about 10, not 110.
    EXPECT_EQ(SessionTracking::activeSecondsSinceStartup(), active);
    app->SetPaused(false);
    EXPECT_EQ(SessionTracking::pausedSecondsSinceStartup(), 100);
    EXPECT_NEAR(session.sessionLength(), 10, 1);
    EXPECT_EQ(session.sessionsCount(), 1);
}

TEST_F(Services, GoOnWithTheSessionAfterAQuickRestart)
{
    SessionTracking::instance().Initialize();
    SharedTracking::TrackApplicationPause(true);
    StartAgain(200);
    SessionTracking::instance().Initialize();
    EXPECT_EQ(SessionTracking::instance().sessionsCount(), 1);
    EXPECT_THAT(events, IsEmpty());
    // The restart brought a new SharedTracking whose paused flag is false, so this counts as a
    // change and is passed on. The next start comes 300 seconds later, just long enough for a
    // second session.
    SharedTracking::TrackApplicationPause(true);
    StartAgain(300);
    SessionTracking::instance().Initialize();
    EXPECT_EQ(SessionTracking::instance().sessionsCount(), 2);
    StartAgain(10);  // it crashed, so nobody knows when the session ended
    SessionTracking::instance().Initialize();
    EXPECT_EQ(SessionTracking::instance().sessionsCount(), 3);
}

TEST_F(Services, RewardARatingWithASessionWithoutAds)
{
    ConnectServices({});
    StartTracking();
    auto& session = SessionTracking::instance();
    EXPECT_FALSE(session.noAdsInSession());
    RateApp::instance().NoteRated();
    EXPECT_TRUE(session.noAdsInSession());
    app->SetPaused(true);
    // More than the 300 seconds that end a session, so the reward must be gone on return.
    Clock::Advance(400);
    app->SetPaused(false);
    EXPECT_FALSE(session.noAdsInSession());
}

// --- services on the web ---------------------------------------------------------------------------

struct NotedServices : DesktopCloudServices {
    static inline std::vector<bool> usable;  // at the next checks
    static inline std::vector<std::string> told;

    void CheckDependencies(std::function<void(const std::string&)> answer) override
    {
        // Each check uses up one entry, and front() needs one to be there, so a test must list as
        // many answers as it causes checks.
        bool isUsable = usable.front();
        usable.erase(usable.begin());
        answer(isUsable ? "" : "store too old");
    }
    void ReportLine(const std::string& text) override
    {
        // Thrown before the line is noted, so it leaves no trace in the list. Only the start is
        // compared because a queued line gets a suffix.
        if (text.starts_with("unsendable")) throw std::runtime_error("offline");
        told.push_back("line " + text);
    }
    void ReportException(const std::string& text) override { told.push_back("exception " + text); }
};

TEST_F(Services, OnTheWebAreBroughtUp)
{
    CloudServicesWrapper::make = [] { return std::make_unique<NotedServices>(); };
    SharedTracking::Initialize({});
    int starts = 0;
    // Usable at the first check is OK, usable only at the second is Fixed, and twice unusable is
    // Failed. The count in the event goes 1, 2, 3 across the restarts, so it must come from what
    // is saved.
    for (auto [usable, ready, key] : {std::tuple(std::vector{true}, true, "OK"),
                                      {std::vector{false, true}, true, "Fixed"},
                                      {std::vector{false, false}, false, "Failed"}}) {
        NotedServices::usable = usable;
        StartAgain(0);
        SharedTracking::Initialize({});
        std::vector<bool> answers;
        auto ask = [&] {
            CloudServicesWrapper::instance().Initialize([&](bool r) { answers.push_back(r); });
        };
        // Two requests before a frame must share one start: both get the answer, but there is one
        // event, and in the first case just one entry for a check.
        ask();
        ask();
        app->RunFrame();
        EXPECT_EQ(answers, std::vector(2, ready));
        EXPECT_THAT(events, ElementsAre(Format(
                                "cloud_services_install_state {\"state\":\"{0}\",\"initialze_count\":{1}}",
                                key, ++starts)));
    }
    EXPECT_THAT(log, Contains(HasSubstr("dependencies: store too old")));
    CloudServicesWrapper::make = {};
}

TEST_F(Services, OnTheWebGetAMomentToSettle)
{
    struct Settling : DesktopCloudServices {
        // Calls past DesktopCloudServices to the wait of CloudServices itself, which has to end
        // between 0.05 and 0.15 seconds.
        double SecondsToSettle() const override { return CloudServices::SecondsToSettle(); }
    };
    CloudServicesWrapper::make = [] { return std::make_unique<Settling>(); };
    auto& wrapper = CloudServicesWrapper::instance();
    wrapper.Initialize([](bool) {});
    app->RunFor(0.05);
    EXPECT_FALSE(wrapper.ready());
    app->RunFor(0.1);
    EXPECT_TRUE(wrapper.ready());
    CloudServicesWrapper::make = {};
}

TEST_F(Services, OnTheWebLearnWhatTheLogSays)
{
    CloudServicesWrapper::make = [] { return std::make_unique<NotedServices>(); };
    NotedServices::usable = {true};
    NotedServices::told.clear();
    auto& wrapper = CloudServicesWrapper::instance();
    wrapper.EarlyInitializeLog();
    for (int i = 0; i < 600; ++i) Log::Info("early");
    // The line that can't be sent stands before the error, so the error arrives only if delivery
    // goes on after a throw. Without a limit 602 entries would be told: 600 early lines, and a
    // line and an exception for the error. At most 502 may come, and the error, logged last, must
    // be among them.
    Log::Info("unsendable");
    Log::Error("broken");
    EXPECT_THAT(NotedServices::told, IsEmpty());
    bool isAnswered = false;
    wrapper.Initialize([&](bool) { isAnswered = true; });
    EXPECT_TRUE(isAnswered);
    EXPECT_LE(NotedServices::told.size(), 502u);
    EXPECT_THAT(NotedServices::told, Contains(HasSubstr("line early (queued at ")));
    EXPECT_THAT(NotedServices::told, Contains(AllOf(StartsWith("line broken\n"), HasSubstr(" (queued at "))));
    EXPECT_THAT(NotedServices::told, Contains(StartsWith("exception broken\n"))) << "with its stack trace";
    NotedServices::told.clear();
    // Once the services are up a line goes out at once, without the time of queueing, and a
    // warning brings no exception.
    Log::Warning("late");
    EXPECT_THAT(NotedServices::told, ElementsAre("line late"));
    for (int i = 0; i < 3; ++i) Log::Error("Out of free touches!");
    EXPECT_THAT(NotedServices::told,
                ElementsAre("line late", StartsWith("line Out of free touches! (LOGGED ONLY ONCE!)"),
                            StartsWith("exception Out of free touches! (LOGGED ONLY ONCE!)")));
    CloudServicesWrapper::make = {};
}

TEST_F(Services, AreCompleteWithoutTheWeb)
{
    ConnectServices({});
    StartTracking();
    LumidorRemoteConfig::instance().Initialize();
    // Nothing is awaited from a network here, so two frames must be enough for the configuration
    // to finish and its delay to be told.
    app->RunFrame();
    app->RunFrame();
    EXPECT_THAT(events, Contains(HasSubstr("remote_config_delay")));
    EXPECT_TRUE(LumidorRemoteConfig::instance().initialized());
}

}  // namespace
}  // namespace lumidor
