// The player's dark mode and language. Changes are saved at once.
#pragma once
#include "foundation/save/model.h"

namespace lumidor {

class ThandrelSharedUserSettings {
public:
    static ThandrelSharedUserSettings& Instance();

    bool DarkModeEnabled() const { return model_.GetBool(DARK_MODE_PREF, false); }
    void SetDarkModeEnabled(bool enabled);
    // An entry of the app's list of languages; -1 follows the system.
    int LocalizationIndex() const { return model_.GetInt(LOCALIZATION_INDEX, -1); }
    bool HasChosenLanguage() const { return model_.HasKey(LOCALIZATION_INDEX); }  // or to follow the system
    void SetLocalizationIndex(int index);

private:
    static constexpr const char *DARK_MODE_PREF = "darkMode", *LOCALIZATION_INDEX = "locIndex";

    Model model_{"QK_UserSettings"};
};

}  // namespace lumidor
