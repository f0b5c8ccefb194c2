// Notifications that the system shows later, while the app isn't running.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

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
    virtual std::optional<NotificationDescriptor>
    GetNotificationDescriptorOnEnterGame() = 0;  // the tapped one
    virtual void ClearAllNotifications() = 0;    // those that are shown
    virtual void CancelAllNotifications() = 0;   // those to come
};

// The stand-in for a system without notifications. It shows none, and keeps what it is given in memory.
class DummyLocalNotificationsService : public ILocalNotificationsService {
public:
    struct Notification {
        std::string intentData, title, text;
        int delaySeconds;
    };
    std::vector<Notification> scheduled;
    std::string openedWith;  // the intent data of a tapped notification

    bool permissionGranted() const override { return permissionGranted_; }
    void AskForPermission() override { permissionGranted_ = true; }
    void CreateNotification(const NotificationDescriptor& descriptor, const std::string& title,
                            const std::string& text, int delaySeconds) override;
    std::optional<NotificationDescriptor> GetNotificationDescriptorOnEnterGame() override;
    void ClearAllNotifications() override {}
    void CancelAllNotifications() override { scheduled.clear(); }

private:
    bool permissionGranted_ = false;
};

class LocalNotificationsManager {
public:
    static constexpr const char* CHANNEL_ID = "PlayReminder";  // for systems that sort them into channels
    static LocalNotificationsManager& instance();

    // A platform puts its own here at the start.
    std::unique_ptr<ILocalNotificationsService> localNotificationsService =
        std::make_unique<DummyLocalNotificationsService>();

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
