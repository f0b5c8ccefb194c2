// The company's services on the web: remote settings, statistics and crash reports. One small interface, so
// that each platform can bring its own; the desktop has a silent stand-in.
//
// Answers may come on any thread.
#pragma once
#include <functional>
#include <optional>
#include <string>

namespace lumidor {

class CloudServices {
public:
    virtual ~CloudServices() = default;

    // Whether the device has what the services need, and getting what it lacks.
    virtual void CheckDependencies(std::function<void(bool usable)> answer) = 0;
    virtual void FixDependencies(std::function<void()> done) = 0;

    // Remote settings. `retryAfter`: seconds for which the service wants to be left alone after a failure.
    virtual void Fetch(std::function<void(bool success, double retryAfter)> answer) = 0;
    virtual std::optional<std::string> FetchedValue(const std::string& key) = 0;

    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void ReportLine(const std::string& text) = 0;
    virtual void ReportException(const std::string& text) = 0;
};

}  // namespace lumidor
