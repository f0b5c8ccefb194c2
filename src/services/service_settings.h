// Which outside services this run has, from one JSON file (docs/services.md). Without the file there are
// none: the app opens no connection, and shows no control that needs one.
#pragma once
#include <map>
#include <string>

namespace lumidor {

struct ServiceSettings {
    std::string endpoint;      // receives the events
    std::string remoteConfig;  // a file or an address
    std::string country, ping;
    std::string storePage;                        // of this app: for ratings and for sharing
    std::map<std::string, std::string> products;  // the store pages of our other apps, by their ids
    bool testAds = false;
    bool consentRequired = false;

    static ServiceSettings& Current();
    // Throws std::invalid_argument with the file's name and the line or key that is wrong.
    static ServiceSettings Read(const std::string& file);

    bool SendsEvents() const { return !endpoint.empty(); }
    bool UsesTheNetwork() const;
};

bool IsWebAddress(const std::string& text);  // http or https

}  // namespace lumidor
