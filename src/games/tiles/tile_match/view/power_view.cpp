#include "games/tiles/tile_match/view/power_view.h"

#include "framework/button.h"

namespace lumidor::tile_match {

PowerView::PowerView(Power power, RewardedAdReason reason, LevelView& levelView,
                     LevelControllerExt& controller)
    : power(std::move(power)),
      reason_(reason),
      levelView_(levelView),
      controller_(controller),
      powerButton_(*object.Get<PowerButton>())
{
    powerButton_.inactiveLabelColor = Palette::white.WithAlpha(0.45f);
    powerButton_.button->callback.onTap.AddPersistentListener([this] {
        ++presses;
        ButtonPressed();
    });
}

bool PowerView::available() const
{
    int reached = TapMatchUser::currentLevelNumberUncapped();
    return reached > power.unlockLevelNumber ||
           (reached == power.unlockLevelNumber && (power.usedCount >= 1 || tutorialRunning));
}

bool PowerView::GetButtonIsInteractable() const
{
    auto& level = levelView_.level();
    return level.state == Level::State::Running && !(needsTileInStack && level.stack.isEmpty());
}

// The grey look would hide the lock.
void PowerView::RealtimeUpdate()
{
    bool interactable = GetButtonIsInteractable();
    powerButton_.SetInactive(!interactable && available());
    powerButton_.button->SetInteractable(interactable);
}

void PowerView::UpdateState()
{
    powerButton_.SetLocked(!available());
    if (!available()) return;
    RealtimeUpdate();
    if (isTutorialLevel())
        powerButton_.SetCanRedoForFree();
    else
        powerButton_.SetNumber(power.amount());
}

void PowerView::ButtonPressed()
{
    if (!available() || !controller_.canTap() || levelView_.inputBlocked() || levelView_.level().finished)
        return;
    levelView_.StartFinishableRoutine(UsePowerCo());
}

// Lasts as long as the offer of a video, so that the level doesn't end behind it.
Routine PowerView::UsePowerCo()
{
    isRequestOpen_ = true;
    auto give = [this](auto consume) {
        isRequestOpen_ = false;
        if (!levelView_.level().finished && PerformAction()) {
            consume();
            if (isTutorialLevel()) power.Use(true);
        }
        UpdateState();
    };
    auto adjust = [this](int change) {
        if (change > 0) return power.Increase(change);
        power.Use(isTutorialLevel());
    };
    controller_.OnPowerUpButtonClick({.button = powerButton_,
                                      .reason = reason_,
                                      .givePowerUp = give,
                                      .adjustNumberOfHints = adjust,
                                      .onClose = [this] { isRequestOpen_ = false; },
                                      .canRedoHintForFree = [this] { return isTutorialLevel(); }});
    co_await Until([this] { return !isRequestOpen_; });
}

}  // namespace lumidor::tile_match
