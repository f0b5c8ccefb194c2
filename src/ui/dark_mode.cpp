/*
 * Keeps the chosen mode in the user settings and hands it to the app, whose onDarkChanged event
 * has the togglers switch their objects. The setting is written first, because ApplyDarkMode()
 * reads it back from there.
 */
#include "ui/dark_mode.h"

#include "foundation/log/enforce.h"
#include "foundation/user_settings.h"
#include "platform/app/app.h"

namespace lumidor {

void SetDarkModeEnabled(bool dark)
{
    ThandrelSharedUserSettings::Instance().SetDarkModeEnabled(dark);
    ApplyDarkMode();
}

void ApplyDarkMode()
{
    App::Current().SetDark(ThandrelSharedUserSettings::Instance().DarkModeEnabled());
}

void DarkModeToggler::Apply()
{
    bool dark = App::Current().IsDark();
    // A null entry is reported and skipped, and the others still switch.
    auto show = [&](auto& objects, const char* missing, bool shown) {
        for (auto& each : objects)
            if (Enforce::NotNullKelvar(each,
                                       [&] { return "DarkModeToggler(" + object.name + ") - " + missing; }))
                each->SetActive(shown);
    };
    show(lightObjects, "lightObject is null", !dark);
    show(darkObjects, "darkObject is null", dark);
}

void DarkModeToggler::OnStart()
{
    // The event tells of changes, so the mode already in force needs its own Apply().
    App::Current().onDarkChanged.Add(*this, [this](bool) { Apply(); });
    Apply();
}

}  // namespace lumidor
