// The button of one power: locked before its level, free on that level, and counted from then on.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/power_button.h"
#include "games/tiles/tile_match/model/progress.h"
#include "games/tiles/tile_match/view/level_view.h"

namespace lumidor::tile_match {

class PowerView : public Component {
public:
    Power power;
    std::function<bool()> PerformAction;  // whether the power took effect: only then it costs
    bool needsTileInStack = false;

    bool tutorialRunning = false;
    bool forceAvailable = false;  // for developers: never locked and never free

    // Beside a PowerButton.
    PowerView(Power power, RewardedAdReason reason, LevelView& levelView, LevelControllerExt& controller);

    void UpdateState();
    void ButtonPressed();
    WButton& button() const { return *powerButton_.button; }
    void OnFrame() override { RealtimeUpdate(); }

private:
    bool isTutorialLevel() const { return levelView_.level().number == power.unlockLevelNumber; }
    bool isFree() const { return isTutorialLevel() && !forceAvailable; }
    bool available() const;
    void AdjustAmount(int change);
    bool GetButtonIsInteractable() const;
    void RealtimeUpdate();
    Routine UsePowerCo();

    RewardedAdReason reason_;
    LevelView& levelView_;
    LevelControllerExt& controller_;
    PowerButton& powerButton_;
    bool isRequestOpen_ = false;
};

}  // namespace lumidor::tile_match
