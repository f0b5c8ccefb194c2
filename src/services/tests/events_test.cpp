/*
 * Drives a running app and checks what comes out of it: event requests at a local web server, and
 * reminders in a notification center. Events raised through the tracking API travel to the server,
 * whose handler stores each request under a lock until the test collects them between frames. The
 * reminder tests let the app run for set spans, compare what is scheduled, and then feed in taps.
 */
#include "models/container.h"
#include "models/remote_config.h"
#include "platform/tests/web_server.h"
#include "services/events/http_event_tracking.h"
#include "services/reminders/local_notifications.h"
#include "services/reminders/notifications_view.h"
#include "services/service_settings.h"
#include "services/tests/services_app.h"

namespace lumidor {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

struct Events : ServicesApp {
    // The server is a member, so it already exists when this body runs. The endpoint is set before
    // the tracker starts, which keeps the test's events on this server.
    Events()
    {
        ServiceSettings::Current().endpoint = server.base;
        Container::GetInstance<LumidorHttpEventTracking>().Initialize();
    }
    ~Events() override { LumidorHttpEventTracking::lastGame = nullptr; }

    // Runs frames until so many have arrived.
    std::vector<std::string> Received(std::size_t count)
    {
        // With 2 ms or more a try, this waits at least 10 seconds before it gives up with an empty
        // list. The sleep comes before the lock is taken, so the handler can add requests
        // meanwhile.
        for (int tries = 0; tries < 5000; ++tries) {
            app.RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            std::lock_guard guard(lock);
            if (requests.size() >= count) return std::exchange(requests, {});
        }
        return {};
    }

    // Lock and list are declared before the server, whose handler uses both: members are destroyed
    // in reverse order, so they outlive it.
    std::mutex lock;
    std::vector<std::string> requests;
    WebServer server{[this](auto&, auto& request) {
        std::lock_guard guard(lock);
        requests.push_back(request);
        return WebServer::Reply("500 Error");  // nobody reads it
    }};
};

TEST_F(Events, GoOutInOrderAndTheOldestWaitingAreDropped)
{
    // Of the ratings 0 to 13, the first goes out and the last eleven, 3 to 13, are kept, so 1 and
    // 2 are lost. Hence received[1] carries 3, which is i + 2.
    for (int stars = 0; stars < 14; ++stars) SharedTracking::TrackRating(stars);
    auto received = Received(12);
    ASSERT_EQ(received.size(), 12u) << "one in flight, and eleven waiting";
    EXPECT_THAT(
        received[0],
        AllOf(StartsWith("PUT /lumidor "), HasSubstr("Content-Type: application/json"),
              HasSubstr(R"({"action":"rating","env":"live","os":"Android","stars":0,"sampling":1,)")));
    for (int i = 1; i < 12; ++i) EXPECT_THAT(received[i], HasSubstr(Format(R"("stars":{0},)", i + 2)));
}

TEST_F(Events, CarryErrorsAndTheirGameButUsersOnlyWhenSampled)
{
    LumidorRemoteConfig::instance().trackingsHttpEventSampling = 0;
    LumidorHttpEventTracking::lastGame = [] {
        return LumidorHttpEventTracking::GameContext{"3_POOL", Json::Parse(R"({"shots":4})")};
    };
    Log::Warning("not sent");
    Log::Error("broken");
    Tracking::TrackTokenSpend("Hint");
    EXPECT_THAT(Received(2),
                ElementsAre(AllOf(HasSubstr(R"("action":"Error")"), HasSubstr(R"("stack":"broken\n)"),
                                  Not(HasSubstr("user"))),
                            HasSubstr(R"("reason":"Hint","level_name":"3_POOL","shots":4,"gab_)")));
}

TEST(Sampling, HashIsTheKnownOne)
{
    // Literal results pin the algorithm: a rewrite that agrees with itself but gives other numbers
    // fails here.
    EXPECT_EQ(StringHash(""), 371857150);
    EXPECT_EQ(StringHash("a"), 372029373);
    EXPECT_EQ(StringHash("abc"), 1099313834);
}

// --- reminders -------------------------------------------------------------------------------------

struct Reminders : ServicesApp {
    std::vector<std::string> Scheduled()
    {
        std::vector<std::string> all;
        for (auto& each : center.scheduled) {
            // Rounded, so that a few seconds already gone don't show: 86,397 seconds are 23.999
            // hours and give 24.
            long hours = std::lround(SecondsBetween(DateTime::Now(), each.fireTime) / 3600);
            all.push_back(Format("{0} {1} in {2} h", each.channelId, each.intentData, hours));
        }
        return all;
    }
    LocalNotificationsManager& manager = LocalNotificationsManager::instance();
    NotificationCenter& center = Container::GetInstance<NotificationCenter>();
    MarlowenNotificationsView& view = app.Scene().Add("Reminders").With<MarlowenNotificationsView>();
};

TEST_F(Reminders, AreMovedOnWhileTheAppRuns)
{
    // The middle name has no number of hours. It must be logged and use up no id, so the other two
    // get 1 and 2.
    view.notifications = {{"Notification_24", "a"}, {"Reminder", "b"}, {"Notification_72", "c"}};
    manager.AskForPermission();
    app.RunFor(59);
    EXPECT_THAT(Scheduled(), ElementsAre());
    app.RunFor(4);
    EXPECT_THAT(Scheduled(), ElementsAre(R"(PlayReminder {"key":"hours_24","id":1} in 24 h)",
                                         R"(PlayReminder {"key":"hours_72","id":2} in 72 h)"));
    EXPECT_THAT(log, Contains(HasSubstr("Invalid notification name: Reminder")));
    // Still two entries, now with ids 3 and 4: a later round replaces the earlier reminders and
    // doesn't add to them.
    app.RunFor(660);
    EXPECT_THAT(Scheduled(), ElementsAre(HasSubstr(R"("id":3)"), HasSubstr(R"("id":4)")));
}

TEST_F(Reminders, AreLeftOutWhereTheSystemRefuses)
{
    struct Denying : NotificationCenter {
        bool RequestPermission() override { return false; }
    } denying;
    manager.localNotificationsService = std::make_unique<AndroidLocalNotificationsService>(denying);
    manager.AskForPermission();
    app.RunFor(65);
    EXPECT_THAT(denying.scheduled, testing::IsEmpty());
}

TEST_F(Reminders, TellATapOnce)
{
    SharedTracking::Initialize({});
    // Broken JSON, data without a key, a good tap and the same tap again. Each is offered to a
    // frame and then to a pause and resume, yet a single click may be told.
    for (auto* data : {"{", R"({"id":2})", R"({"key":"hours_24","id":1})", R"({"key":"hours_24","id":1})"}) {
        center.openedWith = data;
        app.RunFrame();
        app.SetPaused(true);
        app.SetPaused(false);
    }
    EXPECT_THAT(actions, ElementsAre("notification_click"));
}

}  // namespace
}  // namespace lumidor
