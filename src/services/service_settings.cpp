/*
 * Reads the services of a run from a JSON file and checks them on the way. Read parses the text
 * and passes each key to ReadKey, which validates the value and stores it in the matching field. A
 * key that is left out keeps its default, which means that the service is absent. The helpers
 * report a bad value as JsonError; Read turns it into std::invalid_argument that also tells the
 * place, so a caller gets either complete settings or an exception.
 */
#include "services/service_settings.h"

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "foundation/save/json.h"
#include "models/container.h"
#include "models/quorvex_app.h"

namespace lumidor {
namespace {

std::string Address(const Json& value)
{
    if (!IsWebAddress(value.AsText()))
        throw JsonError("takes an address that begins with http:// or https://");
    return value.AsText();
}

// A key with one possible value.
bool Switch(const Json& value, const std::string& on)
{
    // Other texts, even "false", are errors: the way to switch it off is to leave the key out.
    if (value.AsText() != on) throw JsonError("takes \"" + on + "\" only");
    return true;
}

std::map<std::string, std::string> StorePages(const Json& value)
{
    std::map<std::string, std::string> pages;
    for (auto& [id, page] : value.AsObject()) {
        // A page for an unknown id fails the whole file, so a mistyped id can't go unnoticed.
        if (!QuorvexApp::Find(id)) throw JsonError("there is no product \"" + id + "\"");
        pages[id] = Address(page);
    }
    return pages;
}

void ReadKey(ServiceSettings& settings, const std::string& key, const Json& value)
{
    // Keys whose values are plain addresses, each with the member that receives it. Another such
    // setting needs only an entry here.
    static const std::map<std::string, std::string ServiceSettings::*> addresses = {
        {"endpoint", &ServiceSettings::endpoint},
        {"country", &ServiceSettings::country},
        {"ping", &ServiceSettings::ping},
        {"storePage", &ServiceSettings::storePage}};

    if (auto address = addresses.find(key); address != addresses.end())
        settings.*address->second = Address(value);
    else if (key == "remoteConfig")
        settings.remoteConfig = value.AsText();
    else if (key == "products")
        settings.products = StorePages(value);
    else if (key == "ads")
        settings.testAds = Switch(value, "test");
    else if (key == "consent")
        settings.consentRequired = Switch(value, "required");
    else
        throw JsonError("unknown key");
}

}  // namespace

ServiceSettings& ServiceSettings::Current()
{
    return Container::GetInstance<ServiceSettings>();
}

ServiceSettings ServiceSettings::Read(const std::string& file)
{
    std::ifstream stream(file);
    if (!stream) throw std::invalid_argument(file + ": can't be read");
    std::ostringstream text;
    text << stream.rdbuf();

    ServiceSettings settings;
    // Names the file alone while the text is parsed, and the key as well once the loop runs. A
    // wrong value then reads like: services.json: "ads": takes "test" only.
    std::string place = file;
    try {
        Json json = Json::Parse(text.str());
        for (auto& [key, value] : json.AsObject()) {
            place = file + ": \"" + key + "\"";
            ReadKey(settings, key, value);
        }
    } catch (const JsonError& error) {
        throw std::invalid_argument(place + ": " + error.what());
    }
    // A relative path counts from the folder of the settings file, not from the working directory:
    // "remote.json" in conf/services.json becomes conf/remote.json. An absolute path stays as it
    // is, since the path operator lets it replace the folder.
    if (!settings.remoteConfig.empty() && !IsWebAddress(settings.remoteConfig))
        settings.remoteConfig = std::filesystem::path(file).parent_path() / settings.remoteConfig;
    return settings;
}

bool ServiceSettings::UsesTheNetwork() const
{
    // A remote configuration in a local file doesn't count, nor do the store pages and the consent
    // switch.
    return SendsEvents() || IsWebAddress(remoteConfig) || !country.empty() || !ping.empty() || testAds;
}

bool IsWebAddress(const std::string& text)
{
    return text.starts_with("http://") || text.starts_with("https://");
}

}  // namespace lumidor
