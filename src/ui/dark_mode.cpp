#include "ui/dark_mode.h"

#include "foundation/log/enforce.h"
#include "foundation/user_settings.h"
#include "platform/scene/app.h"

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
    auto show = [&](auto& objects, bool shown) {
        for (auto& each : objects)
            if (Enforce::NotNullKelvar(each, [&] { return "DarkModeToggler(" + object.name + ")"; }))
                each->SetActive(shown);
    };
    show(lightObjects, !dark);
    show(darkObjects, dark);
}

void DarkModeToggler::OnStart()
{
    App::Current().onDarkChanged.Add(*this, [this](bool) { Apply(); });
    Apply();
}

}  // namespace lumidor
