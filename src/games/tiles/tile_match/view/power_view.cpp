/*
 * Connects the button of a power with the offer, the payment and the action. RealtimeUpdate
 * refreshes in each frame whether the button can be pressed, but lock and number change in
 * UpdateState, which has to be called when they may differ. A press runs UsePowerCo, which hands
 * callbacks to the controller and waits until one of them closes the request. PerformAction must
 * be set by then, as an empty std::function throws when called.
 */
#include "games/tiles/tile_match/view/power_view.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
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
    button().callback.onTap.AddPersistentListener([this] { ButtonPressed(); });
}

bool PowerView::available() const
{
    if (forceAvailable) return true;
    // With unlock level 5, a player on level 5 who hasn't used the power yet needs the tutorial to
    // be running. After one use, or on level 6, it is available without that, unless it is locked.
    bool hasJustUnlocked = TapMatchUser::currentLevelNumberUncapped() == power.unlockLevelNumber;
    return !power.locked() && (!hasJustUnlocked || power.usedCount >= 1 || tutorialRunning);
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
    if (isFree())
        powerButton_.SetCanRedoForFree();
    else
        powerButton_.SetNumber(power.amount());
}

void PowerView::ButtonPressed()
{
    if (!controller_.canTap() || levelView_.inputBlocked() || levelView_.level().finished) return;
    if (!available()) return Log::Warning("ButtonPressed() - don't have animator, so doing nothing!");
    levelView_.StartFinishableRoutine(UsePowerCo());
}

void PowerView::AdjustAmount(int change)
{
    // Gains can have any size, losses are single: 3 adds three, -1 uses one, and 0 or -2 is logged
    // and changes nothing.
    if (change >= 1)
        power.Increase(change);
    else if (change == -1)
        power.Use(isFree());
    else
        Log::Error(Format("Unexpected value for adjustNumberOfHints:{0}", change));
}

// Lasts as long as the offer of a video, so that the level doesn't end behind it.
Routine PowerView::UsePowerCo()
{
    // Set before the controller is called, because a callback that answers at once would otherwise
    // have its false overwritten.
    isRequestOpen_ = true;
    auto give = [this](auto consume) {
        isRequestOpen_ = false;
        // The level may have finished during the offer. In that case, or when PerformAction
        // returns false, consume isn't called.
        if (!levelView_.level().finished && PerformAction()) {
            consume();
            if (isFree()) power.Use(true);
        }
        UpdateState();
    };
    controller_.OnPowerUpButtonClick({.button = powerButton_,
                                      .reason = reason_,
                                      .givePowerUp = give,
                                      .adjustNumberOfHints = [this](int change) { AdjustAmount(change); },
                                      .onClose = [this] { isRequestOpen_ = false; },
                                      .canRedoHintForFree = [this] { return isFree(); }});
    co_await Until([this] { return !isRequestOpen_; });
}

}  // namespace lumidor::tile_match
