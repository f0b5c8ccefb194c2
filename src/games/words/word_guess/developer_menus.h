// Development builds only: four words that are no words of any language open hidden menus, when they are
// submitted six times within 2.5 seconds.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "foundation/rolling_window.h"
#include "foundation/time/timers.h"

namespace lumidor::word_guess {

class DeveloperMenus {
public:
    static bool IsMenuWord(std::string_view word);
    // The text of the word's menu, if it opens now.
    std::optional<std::string> Submit(std::string_view word);

private:
    RollingWindow<TimerExcludingAppPauses> recentSubmitTimes_{5};
};

}  // namespace lumidor::word_guess
