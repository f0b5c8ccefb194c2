// Between levels, videos, lives and power-ups.
#include "foundation/enforce.h"
#include "foundation/scene_util.h"
#include "gameframework/level_controller_state.h"
#include "gameframework/lumidor_game_view.h"

namespace lumidor {

// Taps stay off from here until `delayForResumingCanTap` after `goOn` has run. That wait starts
// with `goOn`, not with the end of the level, so whatever the host shows in between doesn't use it
// up.
void LevelControllerExt::OnLevelComplete(std::function<void()> doIfContinuing, float delayForResumingCanTap,
                                         std::function<void()> doIfNotQuittingPriorToAd)
{
    SetCanTapForIndex(LevelComplete, false);
    auto goOn = [this, go = std::move(doIfContinuing), delayForResumingCanTap] {
        // Runs before the wait is even started, so the next level is set up while taps are still
        // off.
        if (go) go();
        DoAfterDelay(delayForResumingCanTap, [this] { SetCanTapForIndex(LevelComplete, true); });
    };
    // Without the app's host nothing can come in between.
    if (Host())
        Host()->OnLevelComplete(goOn, std::move(doIfNotQuittingPriorToAd));
    else
        goOn();
}

void LevelControllerExt::ShowBetweenLevelsInterstitialMaybe(float delay, bool triggerLevelUpAnimation,
                                                            std::function<void(bool)> setPopupWinBlocksInput)
{
    // Calling an empty std::function throws, so this wrapper lets callers leave the argument out.
    auto block = [set = std::move(setPopupWinBlocksInput)](bool blocks) {
        if (set) set(blocks);
    };
    // With a `delay` of 1 and no host, `goOn` follows after 1 s and the level-up animation at 1.25
    // s. With a host the animation comes 0.25 s after the host calls `goOn`. `beforeAd` is passed
    // on to the host alone, so without one input is never unblocked here.
    DoAfterDelay(delay, [this, triggerLevelUpAnimation, block] {
        auto goOn = [this, triggerLevelUpAnimation, block] {
            block(true);
            if (triggerLevelUpAnimation) DoAfterDelay(0.25f, [this] { TriggerLevelUpAnimation(); });
        };
        auto beforeAd = [this, block] {
            FillTrackingInf();
            block(false);
        };
        OnLevelComplete(goOn, 0, beforeAd);
    });
}

bool LevelControllerExt::JustShowedBetweenLevelAd() const
{
    return Host() && Host()->JustShowedBetweenLevelAd();
}

void LevelControllerExt::ShowInterstitialMaybe(bool, bool, float, float) {}

void LevelControllerExt::ShowRewardedAd(std::function<void()> callbackOnSuccess, RewardedAdReason reason,
                                        float callbackDelay, std::function<void()> callbackOnFail)
{
    // Without a host the failure is reported at once, before taps are switched off, so there is
    // nothing to restore.
    if (!Enforce::True(Host() != nullptr, "ShowRewardedAd - gameView is not LumidorGameView!?")) {
        if (callbackOnFail) callbackOnFail();
        return;
    }
    SetCanTapForIndex(RewardedAdShowing, false);
    FillTrackingInf();
    // The result may come when the controller is gone. `self` is then null, and neither callback
    // runs. Otherwise a failure gives taps back at once, a success only after `callbackDelay`, in
    // both cases before the caller's callback.
    auto done = [self = Ref(*this), callbackDelay, won = std::move(callbackOnSuccess),
                 failed = std::move(callbackOnFail)](bool rewarded, const std::string&) {
        if (!self) return;
        if (!rewarded) {
            self->SetCanTapForIndex(RewardedAdShowing, true);
            if (failed) failed();
            return;
        }
        // Counted when the reward is reported, not after the delay. A video that ends without a
        // reward changes neither number.
        ++self->state_->numRewardedAds;
        ++self->state_->numRewardedAds2;
        self->DoAfterDelay(callbackDelay, [self, won] {
            self->SetCanTapForIndex(RewardedAdShowing, true);
            if (won) won();
        });
    };
    Host()->ShowRewardedAd(done, reason);
}

// On both early returns `callbackOnCompletion` isn't called and taps stay as they were. It must be
// set, since the answer calls it without a test.
void LevelControllerExt::ShowExtraLifePopup(std::function<void(bool)> callbackOnCompletion,
                                            std::vector<Ref<PowerButton>>)
{
    if (IsTooLateFor("ShowExtraLifePopup")) return;
    FillTrackingInf();
    if (!Enforce::True(Host() != nullptr, "ShowExtraLifePopup - gameView is not LumidorGameView!?")) return;
    SetCanTapForIndex(ExtraLifePopupShowing, false);
    Host()->ShowGameOverExtraLifePopup(
        [self = Ref(*this), done = std::move(callbackOnCompletion)](bool life) {
            if (!self) return;
            // `done` runs first, as these two only start waits. The life animation then begins at
            // 0.25 s, and taps return 0.05 s after it.
            self->DoAfterDelay(0.3f, [self] { self->SetCanTapForIndex(ExtraLifePopupShowing, true); });
            if (life) self->DoAfterDelay(0.25f, [self] { self->Host()->PlayGetLifeAnimation(); });
            done(life);
        });
}

void LevelControllerExt::OnPowerUpButtonClick(PowerUpUse use)
{
    FillTrackingInf();
    use.givePowerUp([] {});
}

void LevelControllerExt::ShowBannerAd()
{
    if (gameView()) gameView()->ShowBannerAd();
}

void LevelControllerExt::HideBannerAd()
{
    if (Host()) Host()->HideBannerAd();
}

}  // namespace lumidor
