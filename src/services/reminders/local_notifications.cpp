/*
 * Schedules system notifications and reads back the one whose tap opened the app. A descriptor
 * travels as JSON in the notification's intent data: it is written when the notification is
 * created and parsed again when the app asks what opened it. The manager chooses one service when
 * it is constructed and forwards to it. Permission has to be asked for before a notification is
 * created, otherwise the manager drops it with a warning.
 */
#include "services/reminders/local_notifications.h"

#include "foundation/log/log.h"
#include "foundation/save/json.h"
#include "foundation/text/format.h"
#include "models/container.h"

namespace lumidor {

std::string NotificationDescriptor::ToString() const
{
    return Format("{0}/{1}", id, key);
}

std::string NotificationDescriptor::ToJsonString(bool includeId) const
{
    Json json;
    json.Set("key", key);
    if (includeId) json.Set("id", id);
    return json.Text();
}

std::optional<NotificationDescriptor> NotificationDescriptor::FromJsonString(const std::string& text)
{
    // Without a tap the intent data is empty, which is no error and needn't reach the parser.
    if (text.empty()) return {};
    try {
        Json json = Json::Parse(text);
        auto *key = json.Find("key"), *id = json.Find("id");
        // The key is required, the id is not: {"key":"hours_24"}, as ToJsonString(false) writes
        // it, gives id 0.
        if (key) return NotificationDescriptor{id ? id->To<int>() : 0, key->AsText()};
    } catch (const JsonError&) {
        // The data comes from outside the app and may be malformed.
    }
    return {};
}

AndroidLocalNotificationsService::AndroidLocalNotificationsService(NotificationCenter& center)
    : center_(center)
{
    center_.RegisterChannel({CHANNEL_ID, "Play Reminder", "Reminds you to play the game again."});
}

void AndroidLocalNotificationsService::CreateNotification(const NotificationDescriptor& descriptor,
                                                          const std::string& title, const std::string& text,
                                                          int delaySeconds)
{
    center_.Schedule({.channelId = CHANNEL_ID,
                      .title = title,
                      .text = text,
                      .smallIcon = "notification_icon_small",
                      .largeIcon = "notification_icon_large",
                      .accent = Color::Hex(0x00C4ED),
                      .fireTime = DateTime::Now().AddSeconds(delaySeconds),
                      .intentData = descriptor.ToJsonString(true)});
}

std::optional<NotificationDescriptor> AndroidLocalNotificationsService::GetNotificationDescriptorOnEnterGame()
{
    return NotificationDescriptor::FromJsonString(center_.TappedIntentData());
}

LocalNotificationsManager::LocalNotificationsManager()
{
    try {
        // Finding the center or registering the channel may throw. The dummy then takes the place,
        // because the manager's methods use the pointer without a check.
        localNotificationsService =
            std::make_unique<AndroidLocalNotificationsService>(Container::GetInstance<NotificationCenter>());
    } catch (...) {
        Log::Exception();
        localNotificationsService = std::make_unique<DummyLocalNotificationsService>();
    }
}

LocalNotificationsManager& LocalNotificationsManager::instance()
{
    return Container::GetInstance<LocalNotificationsManager>();
}

void LocalNotificationsManager::AskForPermission()
{
    // The flag is set before the service is called, so a second call does nothing, whatever the
    // first answer was.
    if (!std::exchange(askedForPermission_, true)) localNotificationsService->AskForPermission();
}

void LocalNotificationsManager::CreateNotification(const NotificationDescriptor& descriptor,
                                                   const std::string& title, const std::string& text,
                                                   int delaySeconds)
{
    // This checks that the question was asked, not that the permission was granted.
    if (!askedForPermission_) return Log::Warning("Never asked for permission!");
    localNotificationsService->CreateNotification(descriptor, title, text, delaySeconds);
}

}  // namespace lumidor
