// The maker's apps, to which the menu's promotions lead.
#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace lumidor {

struct QuorvexApp {
    std::string id;
    std::int64_t appStoreId;
    std::string appStoreBundleId, playStoreBundleId;

    static std::span<const QuorvexApp> FindAll();
    // Null when there is none.
    static const QuorvexApp* Find(const std::string& id);
    static const QuorvexApp* FindByAppStoreId(std::int64_t appStoreId);
    static const QuorvexApp* FindByAppStoreBundleId(const std::string& bundleId);

    // Links that only a phone's store app opens.
    std::string GetPlayStoreURL() const { return "market://details?id=" + playStoreBundleId; }
    std::string GetAppStoreURL() const { return "itms-apps://app/id" + std::to_string(appStoreId); }
};

}  // namespace lumidor
