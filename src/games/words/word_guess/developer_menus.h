// Development builds only: four words that are no words of any language open hidden menus, when they are
// submitted six times within 2.5 seconds.
#pragma once
#include <string_view>

#include "foundation/rolling_window.h"
#include "foundation/time/timers.h"

namespace lumidor {
class LevelControllerExt;
}  // namespace lumidor

namespace lumidor::word_guess {

class DeveloperMenus {
public:
    using ShowMenu = void (*)(LevelControllerExt& game);

    static bool IsMenuWord(std::string_view word);
    ShowMenu Submit(std::string_view menuWord);  // null unless its menu opens now

private:
    RollingWindow<TimerExcludingAppPauses> recentSubmitTimes_{5};
};

}  // namespace lumidor::word_guess
