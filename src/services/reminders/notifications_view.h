// Reminders to come back and play. While the app runs they are rescheduled every ten minutes, so that they
// reach only a player who has stayed away.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "platform/scene/component.h"

namespace lumidor {

class NotificationsViewBase : public Component {
public:
    static constexpr double SCHEDULE_INTERVAL = 600, INITIAL_SCHEDULE_DELAY = 10;  // seconds

    struct NotificationSchedule {
        std::string key;
        int delay;  // seconds
        std::string text;
    };
    virtual std::vector<NotificationSchedule> notificationSchedules() const = 0;

    void OnStart() override { InitOnEnterGame(); }
    void OnAppPause(bool paused) override;

private:
    void InitOnEnterGame();
    Routine TrackClickCo();
    Routine SchedulerCo();
    Routine ScheduleAllCo();

    int incrementalId_ = 0;
    std::set<int> trackedIds_;
    double nextScheduleAt_ = 0;  // real seconds since the start
    RoutineHandle scheduler_, scheduleAll_, clickTracking_;
};

class MarlowenNotificationsView : public NotificationsViewBase {
public:
    struct Reminder {
        std::string name;  // "Notification_" and the hours after which it comes
        std::string text;  // English
    };
    std::vector<Reminder> notifications = {
        {"Notification_24", "Five quiet minutes? Your games are waiting."},
        {"Notification_72", "There is a game that you haven't tried yet."},
        {"Notification_168", "It has been a week. Time for a little puzzle?"},
    };

    std::vector<NotificationSchedule> notificationSchedules() const override;
};

}  // namespace lumidor
