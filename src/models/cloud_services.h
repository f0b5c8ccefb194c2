// The cloud services: remote settings, analytics and crash reports. One small interface, so
// that each platform can bring its own.
//
// Answers may come on any thread.
#pragma once
#include <functional>
#include <optional>
#include <string>

namespace lumidor {

class Json;

class CloudServices {
public:
    using Done = std::function<void()>;
    virtual ~CloudServices() = default;

    // Answers with what the device lacks of all that the services need: an empty text when it has everything.
    virtual void CheckDependencies(std::function<void(const std::string& missing)> answer) = 0;
    virtual void FixDependencies(Done done) = 0;            // gets what it lacks
    virtual double SecondsToSettle() const { return 0.1; }  // after each of these two has answered

    // --- remote settings, in the order of their use -----------------------------------------------------
    enum class FetchStatus { Success, Pending, Throttled, Error, OtherFailure };
    struct FetchResult {
        FetchStatus status = FetchStatus::Success;
        double throttledFor = 0;  // seconds
    };
    virtual void SetDefaults(Done done) { done(); }  // none: the app keeps its own
    virtual void EnsureInitialized() {}
    virtual void Fetch(Done done) = 0;  // settings up to an hour old will do
    virtual FetchResult LastFetch() const = 0;
    virtual void Activate(Done done) { done(); }
    virtual std::optional<std::string> FetchedValue(const std::string& key) = 0;  // only what the server sent

    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void LogEvent(const std::string& name, const Json& parameters) = 0;
    virtual void ReportLine(const std::string& text) = 0;
    virtual void ReportException(const std::string& text) = 0;
};

}  // namespace lumidor
