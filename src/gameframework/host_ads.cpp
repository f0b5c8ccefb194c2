// Videos, lives and ad breaks around a game.
#include "gameframework/lumidor_game_view.h"

namespace lumidor {

// The answer is constant, but ShowRewardedAd still runs its callback with true, so false here
// doesn't mean that a request would go unrewarded.
bool LumidorGameView::IsRewardedAdReady()
{
    return false;
}

void LumidorGameView::ShowRewardedAd(RewardCallback callback)
{
    ShowRewardedAd(std::move(callback), RewardedAdReason::Unknown);
}

// Where no video is ready a card about another of our games takes its place, and counts as watched.
void LumidorGameView::ShowRewardedAd(RewardCallback callback, RewardedAdReason)
{
    // The callback moves into the lambda because it has to outlive this call. An empty one is
    // allowed: calling an empty std::function would throw, hence the check.
    ShowHouseAd(3, [callback = std::move(callback)] {
        if (callback) callback(true, {});
    });
}

void LumidorGameView::ShowHouseAd(int countdownSeconds, std::function<void()> callback)
{
    // Without a menu there is nothing to show the card, so the callback runs at once and the
    // caller isn't left waiting.
    if (GameMenu::instance)
        GameMenu::instance->ShowHouseAd(countdownSeconds, std::move(callback));
    else if (callback)
        callback();
}

void LumidorGameView::ShowGameOverExtraLifePopup(std::function<void(bool)> callbackOnCompletion)
{
    // Declines on the spot, before this method returns. The callback is called unchecked, so it
    // must not be empty.
    callbackOnCompletion(false);
}

void LumidorGameView::PlayGetLifeAnimation() {}

void LumidorGameView::ShowInterstitialMaybe(std::function<void()> doIfContinuing)
{
    GameMenu::NextPlay next{.triggerRateApp = true, .onlyEndIfNeeded = true, .doingInGameInterstitial = true};
    next.doIfContinuing = std::move(doIfContinuing);
    StartRoutine(NextPlayRoutine(std::move(next)));
}

void LumidorGameView::ShowAdBreakPopup()
{
    // A host without this popup is allowed; the call then does nothing.
    if (ui.adBreakPopup) ui.adBreakPopup->SetActive(true);
}

void LumidorGameView::HideAdBreakPopup()
{
    if (ui.adBreakPopup) ui.adBreakPopup->SetActive(false);
}

bool LumidorGameView::WantToShowBanners() const
{
    return false;
}

void LumidorGameView::ShowBannerAd() {}
void LumidorGameView::HideBannerAd() {}
void LumidorGameView::OnBannerHeight(float, bool, bool) {}

}  // namespace lumidor
