/*
 * Answers requests for remote settings from a local resource. Fetch fills the map that
 * FetchedValue reads, so before it every key is missing.
 */
#include "services/silent_cloud_services.h"

#include "foundation/save/json.h"
#include "foundation/save/resource_loaders.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

constexpr std::string_view settingsFile = "remote_config";

}  // namespace

void SilentCloudServices::Fetch(std::function<void(bool, double)> answer)
{
    if (Resources::Has(settingsFile))
        Guarded("remote settings", [this] {
            values_ = FromJson<std::map<std::string, std::string>>(LoadResource(settingsFile, false));
        });
    // Reports success even without the resource; its keys then simply have no values.
    answer(true, 0);
}

std::optional<std::string> SilentCloudServices::FetchedValue(const std::string& key)
{
    auto value = values_.find(key);
    return value == values_.end() ? std::nullopt : std::optional(value->second);
}

}  // namespace lumidor
