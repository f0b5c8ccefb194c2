/*
 * Keeps the reminders ahead of a player who is still here, and reports the tap that opened the
 * app. The start and each return from a pause restart two routines: one tracks the tap, the other
 * waits for the permission and then renews the whole schedule at intervals. A renewal cancels the
 * waiting notifications before it creates new ones, so their times move on while the app runs.
 */
#include "services/reminders/notifications_view.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "platform/base/clock.h"
#include "services/reminders/local_notifications.h"
#include "services/tracking.h"
#include "ui/localization.h"

namespace lumidor {
namespace {

constexpr double secondsForTrackers = 60;
constexpr double betweenSteps = 0.3;  // each call to the system may take a frame's time

}  // namespace

void NotificationsViewBase::OnAppPause(bool paused)
{
    if (!paused) InitOnEnterGame();
}

void NotificationsViewBase::InitOnEnterGame()
{
    Log::Info("NotificationsView InitOnEnterGame");
    clickTracking_.Stop();
    clickTracking_ = StartRoutine(TrackClickCo());
    scheduler_.Stop();
    // Returning neither hurries nor delays a renewal that is far off: with one due at 1600, a
    // return at 1200 keeps 1600, while a return at 2000 sets 2010.
    nextScheduleAt_ = std::max(nextScheduleAt_, Clock::Real() + INITIAL_SCHEDULE_DELAY);
    scheduler_ = StartRoutine(SchedulerCo());
}

Routine NotificationsViewBase::TrackClickCo()
{
    auto tapped = LocalNotificationsManager::instance().GetNotificationDescriptorOnEnterGame();
    // The center may name the same tap again after a later pause; the set of ids lets it count
    // once.
    if (!tapped || !trackedIds_.insert(tapped->id).second) co_return;
    Log::Info("Clicked on notification " + tapped->ToString());
    co_await SharedTracking::WaitForInitializedCo(secondsForTrackers);
    // The wait above ends after its time limit too, so the state is checked again.
    if (SharedTracking::initialized()) SharedTracking::TrackNotificationClick(tapped->key);
}

Routine NotificationsViewBase::SchedulerCo()
{
    co_await Until([] { return LocalNotificationsManager::instance().permissionGranted(); });
    for (;;) {
        if (Clock::Real() >= nextScheduleAt_) {
            Log::Info("Scheduling notifications");
            nextScheduleAt_ = Clock::Real() + SCHEDULE_INTERVAL;
            // A renewal still under way is stopped first, or its steps would mix with those of the
            // new one.
            scheduleAll_.Stop();
            scheduleAll_ = StartRoutine(ScheduleAllCo());
        }
        // The time is checked every 60 seconds, so a renewal can come up to about a minute after
        // it is due.
        co_await Seconds(SCHEDULE_INTERVAL / 10);
    }
}

Routine NotificationsViewBase::ScheduleAllCo()
{
    Log::Info("Get LocalNotificationsManager");
    auto& manager = LocalNotificationsManager::instance();
    co_await Seconds(betweenSteps);
    Log::Info("Cancel All Notifications");
    manager.CancelAllNotifications();
    co_await Seconds(betweenSteps);
    Log::Info("Clear All Notifications");
    manager.ClearAllNotifications();
    // The temporary vector lives in the coroutine's frame until the loop ends, so the reference
    // outlasts the waits.
    for (auto& schedule : notificationSchedules()) {
        co_await Seconds(betweenSteps);
        Log::Info("Create Notification " + schedule.key);
        Guarded("Reminder", [&] {
            manager.CreateNotification({++incrementalId_, schedule.key}, "Lumidor", schedule.text,
                                       schedule.delay);
        });
    }
}

std::vector<NotificationsViewBase::NotificationSchedule> MarlowenNotificationsView::notificationSchedules()
    const
{
    constexpr std::string_view prefix = "Notification_";
    std::vector<NotificationSchedule> schedules;
    for (auto& [name, text] : notifications) {
        // "Notification_24" gives 24, hence the key "hours_24" and a delay of 86400 seconds. A
        // name without the prefix or with a negative number is logged and left out; the others
        // still get their reminders.
        auto hours = name.starts_with(prefix) ? ParseNumber<int>(name.substr(prefix.size())) : std::nullopt;
        if (hours && *hours >= 0)
            schedules.push_back(
                {Format("hours_{0}", *hours), *hours * 3600, LocalizedString(text).GetLocalized()});
        else
            Log::Error("Invalid notification name: " + name);
    }
    return schedules;
}

}  // namespace lumidor
