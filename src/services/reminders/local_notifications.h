// Notifications that the system shows later, while the app isn't running.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "services/reminders/notification_center.h"

namespace lumidor {

// What a notification carries back to the app when it is tapped.
struct NotificationDescriptor {
    int id = 0;
    std::string key;

    std::string ToString() const;  // "3/hours_24"
    std::string ToJsonString(bool includeId) const;
    static std::optional<NotificationDescriptor> FromJsonString(const std::string& text);
};

class ILocalNotificationsService {
public:
    virtual ~ILocalNotificationsService() = default;
    virtual bool permissionGranted() const = 0;
    virtual void AskForPermission() = 0;
    virtual void CreateNotification(const NotificationDescriptor& descriptor, const std::string& title,
                                    const std::string& text, int delaySeconds) = 0;
    // The one whose tap has opened the app.
    virtual std::optional<NotificationDescriptor> GetNotificationDescriptorOnEnterGame() = 0;
    virtual void ClearAllNotifications() = 0;   // those that are shown
    virtual void CancelAllNotifications() = 0;  // those to come
};

// For a system without notifications.
class DummyLocalNotificationsService : public ILocalNotificationsService {
public:
    bool permissionGranted() const override { return permissionGranted_; }
    void AskForPermission() override { permissionGranted_ = true; }
    void CreateNotification(const NotificationDescriptor&, const std::string&, const std::string&,
                            int) override
    {}
    std::optional<NotificationDescriptor> GetNotificationDescriptorOnEnterGame() override { return {}; }
    void ClearAllNotifications() override {}
    void CancelAllNotifications() override {}

private:
    bool permissionGranted_ = false;
};

// For a system that sorts notifications into channels and wants a permission for them.
class AndroidLocalNotificationsService : public ILocalNotificationsService {
public:
    static constexpr const char* CHANNEL_ID = "PlayReminder";

    explicit AndroidLocalNotificationsService(NotificationCenter& center);

    // Only one that was given before this run: an answer to the system's question counts from the next start.
    bool permissionGranted() const override { return permissionGranted_; }
    void AskForPermission() override { permissionGranted_ = center_.RequestPermission(); }
    void CreateNotification(const NotificationDescriptor& descriptor, const std::string& title,
                            const std::string& text, int delaySeconds) override;
    std::optional<NotificationDescriptor> GetNotificationDescriptorOnEnterGame() override;
    void ClearAllNotifications() override { center_.RemoveShown(); }
    void CancelAllNotifications() override { center_.CancelScheduled(); }

private:
    NotificationCenter& center_;
    bool permissionGranted_ = false;
};

class LocalNotificationsManager {
public:
    static LocalNotificationsManager& instance();

    LocalNotificationsManager();  // without reminders, should the system refuse
    std::unique_ptr<ILocalNotificationsService> localNotificationsService;

    void AskForPermission();  // only the first call asks
    bool permissionGranted() const { return localNotificationsService->permissionGranted(); }
    void CreateNotification(const NotificationDescriptor& descriptor, const std::string& title,
                            const std::string& text, int delaySeconds);
    std::optional<NotificationDescriptor> GetNotificationDescriptorOnEnterGame()
    {
        return localNotificationsService->GetNotificationDescriptorOnEnterGame();
    }
    void ClearAllNotifications() { localNotificationsService->ClearAllNotifications(); }
    void CancelAllNotifications() { localNotificationsService->CancelAllNotifications(); }

private:
    bool askedForPermission_ = false;
};

}  // namespace lumidor
