#include "foundation/user_settings.h"

namespace lumidor {

ThandrelSharedUserSettings& ThandrelSharedUserSettings::Instance()
{
    static ThandrelSharedUserSettings instance;
    return instance;
}

void ThandrelSharedUserSettings::SetDarkModeEnabled(bool enabled)
{
    model_.SetBool("darkMode", enabled);
    model_.Save();
}

void ThandrelSharedUserSettings::SetLocalizationIndex(int index)
{
    model_.SetInt("locIndex", index);
    model_.Save();
}

}  // namespace lumidor
