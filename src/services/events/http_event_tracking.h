// Sends every event, and every error of the log, to the metrics endpoint: one flat JSON object in a PUT each.
// One request at a time, no retry, and the reply is never read.
#pragma once
#include <deque>
#include <optional>

#include "platform/os/web.h"
#include "platform/scene/component.h"
#include "services/events/event_records.h"
#include "services/tracking.h"

namespace lumidor {

class SharedHttpEventTracking : public ITracking {
public:
    explicit SharedHttpEventTracking(std::string targetUrl) : targetUrl_(std::move(targetUrl)) {}

    bool trackIfSandboxBroken() const override { return false; }
    void Initialize() override;

    static Json GetFields(const std::string& action);
    void Track(Json fields);  // from any thread

    class Sender : public Component {
    public:
        static constexpr std::size_t MAX_QUEUE_SIZE = 10;  // with more waiting, the oldest is dropped

        explicit Sender(std::function<void()> endListening) : endListening_(std::move(endListening)) {}
        ~Sender() override;
        void Send(std::string url, std::string json);

    private:
        Routine SendQueuedCo();
        void SendNext();

        std::function<void()> endListening_;  // to the log
        std::deque<std::pair<std::string, std::string>> queue_;
        RoutineHandle sending_;
        WebRequest request_;  // the last one
    };

protected:
    PostRecord Poster();
    virtual void PopulateFields(Json& fields);  // extra fields of sampled users

private:
    std::string targetUrl_;
    Ref<Sender> sender_;
};

// Events of ads and tokens also name the game in which they happen, or the last one.
class LumidorHttpEventTracking : public SharedHttpEventTracking {
public:
    struct GameContext {
        std::string gameId;
        Json extraTrackingInf;
    };
    static inline std::function<std::optional<GameContext>()> lastGame;  // filled by the shell

    LumidorHttpEventTracking();  // for the endpoint of the service settings
    void Initialize() override;

protected:
    void PopulateFields(Json& fields) override;
};

// Decides which users are sampled, the same on every platform.
std::int32_t StringHash(std::string_view asciiText);

}  // namespace lumidor
