// Videos, lives and ad breaks around a game.
#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/particles.h"
#include "services/ads/ads_manager.h"

namespace lumidor {
namespace {

constexpr double secondsToSeeTheEnd = 0.4;  // before a life is offered

// Where there never is a video, the card is the only way to a reward, and short.
int SecondsOfHouseAd()
{
    // Either condition gives the 3 second card; 15 seconds need both a provider and the faster
    // setting switched off.
    bool isShort = !AdsManager::HasProvider() || GameMenu::instance->FasterHouseAds;
    return isShort ? 3 : 15;
}

}  // namespace

// --- videos -----------------------------------------------------------------------------------------

bool LumidorGameView::IsRewardedAdReady()
{
    return AdsManager::instance().IsRewardedAdReady(REWARDED_AD_PLACEMENT);
}

void LumidorGameView::ShowRewardedAd(RewardCallback callback)
{
    ShowRewardedAd(std::move(callback), RewardedAdReason::Unknown);
}

// Where no video is ready a card about another of our games takes its place, and counts as watched.
void LumidorGameView::ShowRewardedAd(RewardCallback callback, RewardedAdReason reason)
{
    Log::Info("ShowRewardedAd #INTERSTITIAL - reason:" + EnumName(reason));
    // Both paths below end in this wrapper, so a house card restarts the time since the last
    // rewarded ad just as a video does. The timer is reset before the caller hears of the success.
    auto done = [callback = std::move(callback)](bool success, const std::string& info) {
        if (success) GameMenu::instance->rewardedAdLastShow.Reset();
        if (callback) callback(success, info);
    };
    // Asked once and kept: the report at the end must name the path that was taken, and showing a
    // video may change the answer.
    bool isReady = IsRewardedAdReady();
    if (isReady) {
        AdsManager::instance().ShowRewardedAd(REWARDED_AD_PLACEMENT, done);
    } else {
        // Must be read before HideBannerAd, which clears the flag.
        bool hadBanner = showingBannerAlready_;
        HideBannerAd();
        ShowHouseAd(SecondsOfHouseAd(), reason, [this, hadBanner, done] {
            if (hadBanner) ShowBannerAd();
            done(true, {});
        });
    }
    // Sent when the ad is requested, so it says nothing about whether the player got the reward.
    // The fourth argument is true when the house card stood in for a video.
    Tracking::TrackRewardedAd(gameId(), std::string(EnumName(difficulty)), float(reports_.PlayTime()),
                              !isReady, std::string(EnumName(reason)));
}

void LumidorGameView::ShowHouseAd(int countdownSeconds, std::function<void()> callback)
{
    ShowHouseAd(countdownSeconds, RewardedAdReason::Unknown, std::move(callback));
}

void LumidorGameView::ShowHouseAd(int countdownSeconds, RewardedAdReason reward,
                                  std::function<void()> callback)
{
    Log::Info(Format("ShowHouseAd #INTERSTITIAL - countdown:{0}", countdownSeconds));
    GameMenu::instance->ShowHouseAd(countdownSeconds, reward, std::move(callback));
}

// --- another life -----------------------------------------------------------------------------------

void LumidorGameView::ShowGameOverExtraLifePopup(std::function<void(bool)> callbackOnCompletion)
{
    HideToast();
    // The guard's active state is also the flag that IsOfferingLife reads. It stays on until the
    // answer is decided, and switching it off earlier cancels the offer.
    ui.lifeGuard->SetActive(true);
    streak_.SetPendingLevelFailed(true);  // should the app end before the answer
    auto answer = [this, done = std::move(callbackOnCompletion)](bool saveMe) {
        OnExtraLifeAnswer(saveMe, done);
    };
    StartRoutine(OfferLifeCo(answer));
}

// It waits for the answer to a question, which may end the game, and until the pause sign has faded.
Routine LumidorGameView::OfferLifeCo(std::function<void(bool saveMe)> onAnswer)
{
    co_await Seconds(secondsToSeeTheEnd);
    // Ends when nothing covers the game or when the offer is gone. Without the second condition
    // the routine would keep waiting after the player has left.
    co_await Until([this] {
        bool isCovered = IsAnswerDue() || ui.pauseSign->IsActive() || round_.isClosing;
        return !isCovered || !IsOfferingLife();
    });
    if (!IsOfferingLife()) co_return;  // the player has left meanwhile
    ui.gameOverExtraLife->Show(gameInfo_->hasSinglePlayerScoreWithHighScore, std::move(onAnswer));
    Haptic::HeavyFeedback();
}

bool LumidorGameView::IsOfferingLife() const
{
    return ui.lifeGuard->IsActive();
}

void LumidorGameView::OnExtraLifeAnswer(bool saveMe, std::function<void(bool)> done)
{
    // The common end of every path. The guard goes off first, so done already finds the offer
    // over. Without a life the pending loss stays set.
    auto decide = [this, done = std::move(done)](bool gotLife) {
        ui.lifeGuard->SetActive(false);
        if (gotLife) streak_.SetPendingLevelFailed(false);
        done(gotLife);
    };
    auto& offer = *ui.gameOverExtraLife;
    auto& tokens = TokenManager::Instance();
    if (saveMe && tokens.TokenCount() > 0) {
        // The token is spent at once, while the game hears of the life only after the delay. The
        // popup is captured by reference and must still exist by then.
        tokens.SpendToken(RewardedAdReason::ExtraLife);
        offer.UpdatePowerButtonTokenCount(false);
        return DoAfterDelay(*this, 0.3, [&offer, decide] {
            offer.Hide();
            decide(true);
        });
    }
    offer.Hide();  // before what follows, which is smaller
    DoAfterDelay(*this, 0.2, [this, saveMe, decide] {
        if (!saveMe) return decide(false);
        OfferVideoForLife([this, decide](bool gotLife) {
            if (gotLife) return decide(true);
            // No decision is made here: the guard and the pending loss remain, and the player
            // faces the offer again. If the offer was cancelled in the meantime, nothing
            // reappears.
            if (IsOfferingLife()) ui.gameOverExtraLife->ShowAgain();
        });
    });
}

void LumidorGameView::OfferVideoForLife(std::function<void(bool gotLife)> onAnswer)
{
    // Shared because both callbacks are copied, yet must see the same value. It keeps the closing
    // of the popup after a reward from being reported as a refusal.
    auto hasLife = std::make_shared<bool>(false);
    auto onClosed = [hasLife, onAnswer] {
        if (!*hasLife) onAnswer(false);
    };
    auto onRewarded = [hasLife, onAnswer](bool success, const std::string&) {
        auto& popups = PopupManager::Instance();
        auto* popup = popups.FindPopupView<BuyTokensPopupView>();
        bool isPopupOpen = popup && popup->IsOpen();
        // Nothing is answered yet: either a later try succeeds, or closing the popup reports false
        // through onClosed.
        if (!success && isPopupOpen) return;  // the player may try again there
        *hasLife = success;
        // The flag above has to be set before this call, since closing may run onClosed, which
        // would answer false ahead of the real result.
        if (isPopupOpen) popups.ClosePopup(*popup, true);
        onAnswer(success);
    };
    BuyTokensPopupView::ShowBuyTokensPopupForReason(
        RewardedAdReason::ExtraLife, gameInfo_,
        [this, onRewarded] { ShowRewardedAd(onRewarded, RewardedAdReason::ExtraLife); }, onClosed);
}

void LumidorGameView::PlayGetLifeAnimation()
{
    auto& effect = ui.container->Add("GetLife");
    effect.With<Particles>(Burst{.count = 30,
                                 .picture = "heart",
                                 .tints = {Palette::coral, Palette::honey},
                                 .seconds = 1.2f,
                                 .size = 70,
                                 .gravity = -400,
                                 .area = {300, 100}});
    // Leaves the 1.2 second burst time to finish before its object is removed.
    effect.DestroyAfter(3);
}

// --- ads in the middle ------------------------------------------------------------------------------

void LumidorGameView::ShowInterstitialMaybe(std::function<void()> doIfContinuing)
{
    GameMenu::NextPlay next{.triggerRateApp = true, .onlyEndIfNeeded = true, .doingInGameInterstitial = true};
    // The callback travels inside the request; nothing here calls it, so whether the game
    // continues is left to the routine.
    next.doIfContinuing = std::move(doIfContinuing);
    StartRoutine(NextPlayRoutine(std::move(next)));
}

void LumidorGameView::ShowAdBreakPopup()
{
    ui.adBreakPopup->SetActive(true);
}

void LumidorGameView::HideAdBreakPopup()
{
    ui.adBreakPopup->SetActive(false);
}

}  // namespace lumidor
