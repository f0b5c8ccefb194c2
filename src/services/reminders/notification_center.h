// What the app needs of a system's notifications. This base is the desktop's stand-in: it shows none, and
// keeps in memory what it is given. A platform registers its own in the Container.
#pragma once
#include <string>
#include <vector>

#include "foundation/time/date_time.h"
#include "platform/base/color.h"

namespace lumidor {

class NotificationCenter {
public:
    // Of default importance, without badge, lights and vibration.
    struct Channel {
        std::string id, name, description;
    };
    struct Notification {
        std::string channelId, title, text, smallIcon, largeIcon;
        Color accent;
        DateTime fireTime;       // local time
        std::string intentData;  // comes back when it is tapped
    };

    virtual ~NotificationCenter() = default;
    virtual void RegisterChannel(const Channel& channel) { channels.push_back(channel); }
    virtual bool RequestPermission() { return true; }  // whether it is granted already
    virtual void Schedule(const Notification& notification) { scheduled.push_back(notification); }
    virtual void CancelScheduled() { scheduled.clear(); }
    virtual void RemoveShown() {}
    virtual std::string TappedIntentData() const { return openedWith; }  // empty unless a tap opened the app

    std::vector<Channel> channels;
    std::vector<Notification> scheduled;
    std::string openedWith;
};

}  // namespace lumidor
