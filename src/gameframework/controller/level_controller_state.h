// What a controller keeps for the framework alone. Only the controller's own .cpp files include this.
#pragma once
#include <array>
#include <list>
#include <optional>

#include "foundation/time/timers.h"
#include "framework/tween/tween.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/user_active_checker.h"
#include "models/debug_options.h"
#include "ui/smart_toast.h"

namespace lumidor {

struct LevelControllerExt::State {
    State(LevelControllerExt& controller, const std::string& gameId);

    TimerExcludingAppPauses timeSinceStartOfGame;
    TimerExAppPauses lastCheckedForInterstitialTimer;
    UserActiveChecker userActiveChecker;
    ToastModel toastModel;
    DebugOptions debugOptions;
    DebugOptions::Category commonCat = debugOptions.CreateCategory("Game Common");
    std::list<Toast> allToasts;  // lists, because games keep references to them
    std::list<SmartToast> allSmartToasts;
    int numRewardedAds = 0, numRewardedAds2 = 0;  // of this game; since its last report
    int previousLevel = -1;
    bool pauseButtonIsOurs = false;

    std::function<void()> save;
    std::optional<StateLoader> slot;
    bool resultCounts = false;  // of this round
    RoutineHandle saving, thinking;
    Tween backgroundFade;

    std::optional<Vec2> difficultyCached;
    // For easy, medium and hard: the variants that make the interval wider, and that move it.
    std::optional<std::array<std::pair<int, int>, 3>> difficultyVariants;
};

}  // namespace lumidor
