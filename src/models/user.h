// What the app remembers of its user, and of how the user wants it.
#pragma once
#include <vector>

#include "models/record_model.h"

namespace lumidor {

class User : public RecordModel<User> {
public:
    static User& instance();

    std::string firstAppVersion;  // at the first start
    bool haptic = true;           // new users begin with what their A/B value says
    DateTime lastANRAt;           // when the app last hung
    DateTime startConsentGivenAt;
    std::optional<bool> targetedAds;  // nothing until the question was answered
    LUMIDOR_RECORD(firstAppVersion, haptic, lastANRAt, startConsentGivenAt, targetedAds)

    bool startConsentGiven() const { return startConsentGivenAt != DateTime(); }
    std::vector<int> firstAppVersionAsVersion() const;  // {2, 3, 1}; {0, 0} when unknown
    static bool defaultHapticFeedbackEnabled();
    bool hapticFeedbackEnabled() const { return haptic; }
    std::string id() const;  // anonymous; drawn when it is first asked for
    void AppInstalled();     // after the first start's questions

    std::string_view storageName() const override { return "User"; }
    void Load() override;
};
using LumidorUser = User;

class SettingsModel : public RecordModel<SettingsModel> {
public:
    static SettingsModel& instance();

    float volume = 1, renderScaleStep = 1, fpsTargetStep = 1;
    bool musicEnabled = true;
    LUMIDOR_RECORD(volume, renderScaleStep, fpsTargetStep, musicEnabled)

    std::string_view storageName() const override { return "SettingsModel"; }
};

// The parts of "1.2.3", two to four of them; nothing for any other text. Versions compare with <.
std::optional<std::vector<int>> ParseVersion(std::string_view text);

}  // namespace lumidor
