// The players' colours as four bytes, as they look in the present mode, light or dark.
#pragma once
#include "framework/toolbox/vespin_framework.h"
#include "gameframework/player.h"
#include "platform/app/app.h"

namespace lumidor::PlayerMethods {

inline VespinFramework::Color32 GetColor32(Player player)
{
    return VespinFramework::ToColor32(GetColor(player).In(App::Current().IsDark()));
}

inline VespinFramework::Color32 GetBackgroundColor32(Player player)
{
    return VespinFramework::ToColor32(GetBackgroundColor(player).In(App::Current().IsDark()));
}

}  // namespace lumidor::PlayerMethods
