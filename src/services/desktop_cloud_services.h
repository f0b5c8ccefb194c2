// The desktop's stand-in for the services on the web. Its remote settings are a JSON object in the file or at
// the address that the service settings name; without one it answers at once. Analytics go to the log, and
// crash reports nowhere.
#pragma once
#include <map>

#include "models/cloud_services.h"
#include "platform/scene/routine.h"

namespace lumidor {

class DesktopCloudServices : public CloudServices {
public:
    void CheckDependencies(std::function<void(const std::string&)> answer) override { answer({}); }
    void FixDependencies(Done done) override { done(); }
    double SecondsToSettle() const override { return 0; }

    void Fetch(Done done) override;
    FetchResult LastFetch() const override { return lastFetch_; }
    std::optional<std::string> FetchedValue(const std::string& key) override;

    void SetUserProperty(const std::string&, const std::string&) override {}
    void LogEvent(const std::string& name, const Json& parameters) override;
    void ReportLine(const std::string&) override {}
    void ReportException(const std::string&) override {}

private:
    Routine DownloadCo(std::string address, Done done);
    void Take(const std::string& text);
    void Fail(const std::string& why, FetchStatus status = FetchStatus::Error);

    FetchResult lastFetch_;
    std::map<std::string, std::string> values_;
};

}  // namespace lumidor
