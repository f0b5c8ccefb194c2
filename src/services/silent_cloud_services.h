// Stands in for the services on the web: always there, answers at once, and tells nobody anything.
//
// Its remote settings come from the resource "remote_config", where there is one: {"adsMinFreeRam": "64"}
#pragma once
#include <map>

#include "models/cloud_services.h"

namespace lumidor {

class SilentCloudServices : public CloudServices {
public:
    void CheckDependencies(std::function<void(bool)> answer) override { answer(true); }
    void FixDependencies(std::function<void()> done) override { done(); }
    void Fetch(std::function<void(bool, double)> answer) override;
    std::optional<std::string> FetchedValue(const std::string& key) override;
    void SetUserProperty(const std::string&, const std::string&) override {}
    void ReportLine(const std::string&) override {}
    void ReportException(const std::string&) override {}

private:
    std::map<std::string, std::string> values_;
};

}  // namespace lumidor
