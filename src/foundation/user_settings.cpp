/*
 * Both setters write to the model of the single instance, made on first use, and save it before
 * they return.
 */
#include "foundation/user_settings.h"

namespace lumidor {

ThandrelSharedUserSettings& ThandrelSharedUserSettings::Instance()
{
    static ThandrelSharedUserSettings instance;
    return instance;
}

void ThandrelSharedUserSettings::SetDarkModeEnabled(bool enabled)
{
    model_.SetBool(DARK_MODE_PREF, enabled);
    model_.Save();
}

void ThandrelSharedUserSettings::SetLocalizationIndex(int index)
{
    model_.SetInt(LOCALIZATION_INDEX, index);
    model_.Save();
}

}  // namespace lumidor
