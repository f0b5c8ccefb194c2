// Ad breaks between levels, rewarded videos, lives and power-ups.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "gameframework/controller/level_controller_state.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "gameframework/widgets/power_button.h"
#include "models/popups/popup_manager.h"
#include "platform/scene/time.h"

namespace lumidor {

// Taps stay blocked from here until delayForResumingCanTap after the game has gone on. With a
// host, the host decides when goOn runs; without one it runs at once, before this method returns,
// and doIfNotQuittingPriorToAd is not called.
void LevelControllerExt::OnLevelComplete(std::function<void()> doIfContinuing, float delayForResumingCanTap,
                                         std::function<void()> doIfNotQuittingPriorToAd)
{
    if (IsTooLateFor("OnLevelComplete")) return;
    Block(CanTapIndex::OnLevelComplete);
    auto goOn = [this, go = std::move(doIfContinuing), delayForResumingCanTap] {
        if (go) go();
        DoHostStepAfter(delayForResumingCanTap, [this] {
            // The delay may outlast the game, so the shutdown is checked again when the step runs.
            if (didShutdown_)
                return Log::Warning("OnLevelComplete() - shutdown already, so not adjusting canTap");
            Unblock(CanTapIndex::OnLevelComplete);
        });
    };
    // Without the app's host there are no breaks.
    if (Host())
        Host()->OnLevelComplete(goOn, std::move(doIfNotQuittingPriorToAd));
    else
        goOn();
}

// After the delay this hands OnLevelComplete() two steps. The one for before the ad fills in the
// tracking data and lifts the win popup's input block; the one for going on sets that block again
// and may start the level-up animation a little later.
void LevelControllerExt::ShowBetweenLevelsInterstitialMaybe(float delay, bool triggerLevelUpAnimation,
                                                            std::function<void(bool)> setPopupWinBlocksInput)
{
    // Wrapped so that the steps below can call it even when no function was passed.
    auto block = [set = std::move(setPopupWinBlocksInput)](bool blocks) {
        if (set) set(blocks);
    };
    DoHostStepAfter(delay, [this, triggerLevelUpAnimation, block] {
        auto goOn = [this, triggerLevelUpAnimation, block] {
            block(true);
            if (triggerLevelUpAnimation) DoHostStepAfter(0.25f, [this] { TriggerLevelUpAnimation(); });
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

void LevelControllerExt::ShowInterstitialMaybe(bool meetsPreconditions, bool checkIfUserActive,
                                               float delayBeforeAdBreakPop, float delayDuringAdBreakPopup)
{
    constexpr double shortestGame = 90, betweenRequests = 3, restAfterToast = 5;
    auto& lastCheck = state_->lastCheckedForInterstitialTimer;
    // The first call only starts the timer: the check for three seconds between requests then
    // turns it away, so a request can go out on a later call at the earliest.
    if (!lastCheck.IsStarted()) lastCheck.Reset();
    // A player in the middle of something holds the ad back, but only if the caller asked for that
    // check.
    bool isActive = state_->userActiveChecker.IsActive() && checkIfUserActive;
    if (!meetsPreconditions || !canTap() || isActive || Time::Scale() <= 0) return;

    auto* host = Host();
    if (!host || host->ToastIsShowing()) return;
    if (host->LastHidToastTimer().IsStartedAndTimeSinceLessThan(restAfterToast)) return;
    auto& menu = *GameMenu::instance;
    // A higher multiplier shortens the wait at the start of a game: 2 makes it 45 seconds instead
    // of 90.
    if (state_->timeSinceStartOfGame.Seconds() <= shortestGame / menu.adFrequencyMultiplier ||
        lastCheck.IsStartedAndTimeSinceLessThan(betweenRequests))
        return;

    // Restarted only once every condition is met, so calls that were turned away do not push the
    // next request back.
    lastCheck.Reset();
    Block(CanTapIndex::ShowInterstitialMaybe);
    FillTrackingInf();
    menu.delayBeforeAdBreakPopup = delayBeforeAdBreakPop;
    menu.delayDuringAdBreakPopup = delayDuringAdBreakPopup;
    // The controller may be gone when the ad ends, hence the Ref that is tested before use.
    host->ShowInterstitialMaybe([self = Ref(*this), timer = TimerExcludingAppPauses()] {
        timer.CheckElapsedTime("ShowInterstitialMaybe");
        if (self) self->Unblock(CanTapIndex::ShowInterstitialMaybe);
    });
}

void LevelControllerExt::ShowRewardedAd(std::function<void()> callbackOnSuccess, RewardedAdReason reason,
                                        float callbackDelay, std::function<void()> callbackOnFail)
{
    // Without a host the failure is reported at once, before taps are blocked or anything is
    // counted.
    if (!Enforce::True(Host() != nullptr, "ShowRewardedAd - gameView is not LumidorGameView!?")) {
        if (callbackOnFail) callbackOnFail();
        return;
    }
    Block(CanTapIndex::RewardedAdShowing);
    FillTrackingInf();
    auto done = [self = Ref(*this), callbackDelay, won = std::move(callbackOnSuccess),
                 failed = std::move(callbackOnFail)](bool rewarded, const std::string&) {
        // Once the controller is gone neither callback runs, since both belong to a game that has
        // ended.
        if (!self) return;
        if (!rewarded) {
            self->Unblock(CanTapIndex::RewardedAdShowing);
            if (failed) failed();
            return;
        }
        ++self->state_->numRewardedAds;
        ++self->state_->numRewardedAds2;
        // Taps stay blocked through the delay as well. They are released before the callback,
        // which can therefore set a block of its own, as the offer of a power-up does.
        self->DoHostStepAfter(callbackDelay, [self, won] {
            self->Unblock(CanTapIndex::RewardedAdShowing);
            if (won) won();
        });
    };
    Host()->ShowRewardedAd(done, reason);
}

// The callback must not be empty, as it is called without a test. It runs as soon as the popup
// reports its result, while taps come back 0.3 seconds later. If it is too late for the popup or
// there is no host, it does not run at all.
void LevelControllerExt::ShowExtraLifePopup(std::function<void(bool)> callbackOnCompletion,
                                            std::vector<Ref<PowerButton>> powerButtonsToUpdateOnTokenIncrease)
{
    if (IsTooLateFor("ShowExtraLifePopup")) return;
    FillTrackingInf();
    if (!Enforce::True(Host() != nullptr, "ShowExtraLifePopup - gameView is not LumidorGameView!?")) return;
    Block(CanTapIndex::ExtraLifePopupShowing);
    auto done = [self = Ref(*this), done = std::move(callbackOnCompletion),
                 buttons = std::move(powerButtonsToUpdateOnTokenIncrease)](bool gotLife) {
        if (!self) return;
        self->DoHostStepAfter(0.3f, [self] { self->Unblock(CanTapIndex::ExtraLifePopupShowing); });
        if (gotLife) {
            int tokens = TokenManager::Instance().TokenCount();
            // The token count may have changed while the popup was open. Buttons that are gone or
            // already show the right count are skipped; the flag tells the others whether the
            // count rose.
            for (auto& button : buttons)
                if (button && button->LastNumTokens() != tokens)
                    button->UpdateNumberOrToken(button->LastNumTokens() < tokens);
            self->DoHostStepAfter(0.25f, [self] { self->Host()->PlayGetLifeAnimation(); });
        }
        done(gotLife);
    };
    Host()->ShowGameOverExtraLifePopup(done);
}

// --- power-ups --------------------------------------------------------------------------------------

namespace {

// The counter that the caller shares comes first, then its callback; with neither, the change is
// only logged.
void AdjustFreeUses(const PowerUpUse& use, int change)
{
    if (use.freeUses)
        *use.freeUses += change;
    else if (use.adjustNumberOfHints)
        use.adjustNumberOfHints(change);
    else
        Log::Info(Format("adjustNumberOfHints callback called - ignoring - v:{0}", change));
}

void SpendFreeUse(const PowerUpUse& use)
{
    // Read before the adjustment, because the caller's callback might change the button too; the
    // number set at the end then still comes out one lower than it was. Without a button it is 0
    // and nothing is spent.
    int left = use.button ? use.button->NumberOfFreeHintsAvailable() : 0;
    if (!Enforce::GreaterThan(left, 0,
                              "Gave a hint using a 'free' hint, but now when want to subtract it, have none "
                              "to subtract from!?"))
        return;
    AdjustFreeUses(use, -1);
    use.button->SetNumber(left - 1);
}

void SpendToken(const PowerUpUse& use)
{
    auto& tokens = TokenManager::Instance();
    if (!Enforce::GreaterThan(
            tokens.TokenCount(), 0,
            "Gave a hint using a token, but now when want to subtract it, have no tokens to subtract from!?"))
        return;
    // Spent before the button is updated, so that the button shows the new count.
    tokens.SpendToken(use.reason);
    if (use.button) use.button->UpdateNumberOrToken();
}

}  // namespace

PowerUpUse::Consume LevelControllerExt::Paying(void (*spend)(const PowerUpUse&), const PowerUpUse& use)
{
    // Holds its own copy of the use, since the game may call this long after the click. Saving
    // follows the spending, so the lower count is what gets saved.
    return [this, spend, use] {
        spend(use);
        SaveSoon();
    };
}

// Tries the ways to pay in a fixed order: a free repeat, a free use, a token, and last the offer
// of a video. givePowerUp receives the payment as a function, so nothing is deducted until the
// game calls it.
void LevelControllerExt::OnPowerUpButtonClick(PowerUpUse use)
{
    FillTrackingInf();
    if (use.canRedoHintForFree && use.canRedoHintForFree()) return use.givePowerUp([] {});
    // The shared counter may have changed since the button was last set, and the next test reads
    // the button.
    if (use.freeUses && use.button) use.button->SetNumber(*use.freeUses);
    if (use.button && use.button->NumberOfFreeHintsAvailable() >= 1)
        return use.givePowerUp(Paying(SpendFreeUse, use));
    if (TokenManager::Instance().TokenCount() >= 1) return use.givePowerUp(Paying(SpendToken, use));
    // Shared rather than copied, because the callbacks of the offer must all see that onClose has
    // been used up.
    OfferPowerUp(std::make_shared<PowerUpUse>(std::move(use)));
}

// Nothing is left to pay with: the player may watch a video for one more use.
void LevelControllerExt::OfferPowerUp(std::shared_ptr<PowerUpUse> use)
{
    Block(CanTapIndex::BuyTokensPopupShowing);
    if (use->autoHideAndShowBanners) HideBannerAd();
    if (use->onShowPopup) use->onShowPopup();

    // Whatever covered the game is removed once, with or without a reward.
    auto close = [self = Ref(*this), use] {
        if (!self) return;
        self->Unblock(CanTapIndex::BuyTokensPopupShowing);
        if (use->autoHideAndShowBanners) self->ShowBannerAd();
        // Emptied before it is called, so a second run of close, or one started from within
        // onClose itself, finds nothing to call.
        if (auto onClose = std::exchange(use->onClose, nullptr)) onClose();
    };
    auto isPopupOpen = [] {
        auto* popup = PopupManager::Instance().FindPopupView<BuyTokensPopupView>();
        return popup && popup->IsOpen();
    };
    // With the popup still open, closing it is expected to run close, which was handed to it
    // below. Without it, close runs here after the delay, just before the reward.
    auto rewarded = [this, use, close, isPopupOpen] {
        bool closesWithPopup = isPopupOpen();
        if (closesWithPopup) PopupManager::Instance().ClosePopup<BuyTokensPopupView>();
        // Comes after the popup is closed, since close lifts this same block; set earlier, it
        // would be gone before the reward arrives.
        Block(CanTapIndex::BuyTokensPopupShowing);  // until the reward is there
        DoHostStepAfter(use->callbackDelayFollowingRV, [this, use, close, closesWithPopup] {
            if (!closesWithPopup) close();
            GiveReward(*use);
        });
    };
    auto watch = [this, use, close, isPopupOpen, rewarded] {
        auto failed = [close, isPopupOpen] {
            // While the popup is open a failed video leaves everything as it is, so the player can
            // try again or close it.
            if (!isPopupOpen()) close();  // otherwise the player chooses there
        };
        ShowRewardedAd(rewarded, use->reason, 0, failed);
    };
    // If the popup cannot be shown, nobody else would call close, and the tap block and the hidden
    // banner would remain.
    if (!Guarded("The offer of a power-up", [&] {
            BuyTokensPopupView::ShowBuyTokensPopupForReason(use->reason, GetGameInfo(), watch, close);
        }))
        close();
}

// One free use, which is spent at once.
void LevelControllerExt::GiveReward(const PowerUpUse& use)
{
    Unblock(CanTapIndex::BuyTokensPopupShowing);
    AdjustFreeUses(use, 1);
    // A negative number counts as no uses, so -1 becomes 1 and not 0.
    if (use.button) use.button->SetNumber(std::max(0, use.button->NumberOfFreeHintsAvailable()) + 1);
    auto& give = use.givePowerUpWhenGotReward ? use.givePowerUpWhenGotReward : use.givePowerUp;
    // The reward is paid for like any free use: added above, and taken off again when the game
    // calls the function it gets here.
    give(Paying(SpendFreeUse, use));
}

// --- banners ----------------------------------------------------------------------------------------

void LevelControllerExt::ShowBannerAd()
{
    if (gameView()) gameView()->ShowBannerAd();
}

void LevelControllerExt::HideBannerAd()
{
    // Does nothing without a host, so OfferPowerUp() can call it without a check.
    if (Host()) Host()->HideBannerAd();
}

}  // namespace lumidor
