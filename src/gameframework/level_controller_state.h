// What a controller keeps for the framework alone. Only the controller's own .cpp files include this.
#pragma once
#include <list>

#include "foundation/timers.h"
#include "gameframework/level_controller_ext.h"
#include "ui/smart_toast.h"

namespace lumidor {

struct LevelControllerExt::State {
    State(LevelControllerExt& controller, const std::string& gameId);

    TimerExcludingAppPauses timeSinceStartOfGame;
    TimerExAppPauses lastCheckedForInterstitial;
    ToastModel toastModel;
    std::list<Toast> toasts;  // lists, because games keep references to them
    std::list<SmartToast> smartToasts;
    int numRewardedAds = 0, numRewardedAds2 = 0;  // of this game; since its last report
    int previousLevel = -1;
    bool pauseButtonIsOurs = false;

    std::optional<Vec2> difficultyCached;
    bool abTestingDifficultyRange = false;
    std::pair<int, int> rangeIndexes[3];  // easy, medium, hard: of a width and a shift
};

}  // namespace lumidor
