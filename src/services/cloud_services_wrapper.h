// Initialises the cloud services and forwards the log to them.
//
//     CloudServicesWrapper::instance().Initialize([](bool ready) { ... });
#pragma once
#include <atomic>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>

#include "foundation/save/model.h"
#include "foundation/state_machine.h"
#include "models/cloud_services.h"
#include "platform/base/ref.h"
#include "platform/base/report.h"

namespace lumidor {

LUMIDOR_ENUM(CloudServicesState, Blank, Checking, Fixing, Checking2, GetReference, Ready, Failed);

class CloudServicesWrapper : public ModelBase, public Tracked {
public:
    static CloudServicesWrapper& instance();
    // What this platform has. Set before the first use; the desktop's stand-in otherwise.
    static inline std::function<std::unique_ptr<CloudServices>()> make;

    CloudServicesWrapper();
    ~CloudServicesWrapper() override;

    // From now on the crash reports know what the app logs. Lines wait until the services are ready.
    void EarlyInitializeLog();
    // Every caller who gives a callback gets the result. The first call starts the initialisation.
    void Initialize(std::function<void(bool ready)> callback);
    bool ready() const { return state_.state() == CloudServicesState::Ready; }
    CloudServices& Services() { return *services_; }

    std::string_view storageName() const override { return "CloudServicesWrapper"; }

private:
    using State = CloudServicesState;
    void Check();
    void OnChecked(const std::string& missing);
    void OnceSettled(std::function<void()> step);  // from any thread
    void Finish(bool success, const std::string& key);
    void Forward(Report report);
    void Send(const Report& report, const std::string& remark = {});

    std::unique_ptr<CloudServices> services_;
    StateMachine<State> state_{"CloudServicesWrapper", State::Blank};
    std::vector<std::function<void(bool)>> waiting_;
    std::function<void()> endListening_;

    struct MessageQueueItem {
        Report report;
        DateTime time;
    };
    std::mutex lock_;  // lines come from any thread
    std::deque<MessageQueueItem> messageQueue_;
    std::atomic<bool> outOfFreeTouchesLogged_ = false;
    bool isSending_ = false;
};

}  // namespace lumidor
