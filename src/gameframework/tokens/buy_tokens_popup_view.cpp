/*
 * Builds the popup that explains tokens and offers a video, and decides whether it is shown at
 * all. An opening for a reason first fills the view through Prepare, then stores the two callbacks
 * and opens it; an opening without one hides the offer and clears both. A tap on the offer runs
 * the first callback, and the start of closing runs the second. The view is used again for each
 * opening, so all that depends on the reason must be set anew.
 */
#include "gameframework/tokens/buy_tokens_popup_view.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "gameframework/tokens/rewarded_ad_reason.h"
#include "gameframework/tokens/token_manager.h"
#include "gameframework/tokens/token_power_exchange.h"
#include "gameframework/widgets/power_button.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"

namespace lumidor {

BuyTokensPopupView::BuyTokensPopupView()
{
    constexpr Tint lightGreen = Color::Hex(0x55BE6B);  // between its white and its dark green line
    PopupCard card(*this, {.cross = true});
    title_ = card.Title("Hint", 84);

    tokenPowerExchange_ = card.Panel("Exchange", 430).With<TokenPowerExchange>();

    constexpr Vec2 offerSize{PopupCard::inner, 190};
    itemFree_ = card.Row("Offer", offerSize.y);
    auto& watch = AddButton(*itemFree_,
                            {.text = "Watch a video",
                             .onTap = [this] { WatchRVPressed(); },
                             .accent = lightGreen,
                             .icon = "play"},
                            {.size = offerSize});
    // The label is kept because Prepare writes the name of the reason into it at each opening for
    // a reason.
    auto& text = *watch.object.Find<LocalizedRichText>();
    text.style.size = 52;
    text.object.SetSize({text.object.Size().x, 140});  // for two lines
    watchVideoButtonText_ = text;
}

void BuyTokensPopupView::ShowBuyTokensPopupForReason(RewardedAdReason reason, const GameInfo* gameInfo,
                                                     std::function<void()> showRewardedAd,
                                                     std::function<void()> onClose)
{
    auto& popups = PopupManager::Instance();
    auto* popup = popups.IsInitialized() ? popups.FindPopupView<BuyTokensPopupView>() : nullptr;
    // Goes straight to the video when the power button wants no popup, when there is no such view,
    // or when it is already open. `onClose` is not called in these cases, since nothing opened
    // that could close.
    if (!PowerButton::ShowingTokensPopup() || !popup || popup->IsOpen()) return showRewardedAd();
    TokenManager::Instance().shownTokensPopupThisSession = true;
    popup->Prepare(reason, gameInfo);
    popup->showRewardedAd_ = std::move(showRewardedAd);
    popup->onClose_ = std::move(onClose);
    popups.OpenPopup(*popup);
}

void BuyTokensPopupView::ShowBuyTokensPopup()
{
    auto& popups = PopupManager::Instance();
    if (popups.IsPopupOpen<BuyTokensPopupView>()) return;  // a second tap may come before it is seen
    popups.OpenPopup<BuyTokensPopupView>([](auto& popup) {
        popup.Prepare({}, nullptr);
        // Drops what an earlier opening left: `showRewardedAd_` is not cleared when the popup
        // closes.
        popup.showRewardedAd_ = popup.onClose_ = nullptr;
    });
}

void BuyTokensPopupView::Prepare(std::optional<RewardedAdReason> reason, const GameInfo* gameInfo)
{
    itemFree_->SetActive(reason.has_value());
    if (!reason) {
        title_->Set("Tokens");
        // The video's text may stay as it was, since its row is hidden without a reason.
        return tokenPowerExchange_->SetNoReason();
    }
    std::string name = RewardedAdReasonExtensions::ToTitleString(*reason);
    title_->Set(name);
    tokenPowerExchange_->SetReason(*reason, gameInfo);
    watchVideoButtonText_->Set(GetWatchVideoText(name));
}

std::string BuyTokensPopupView::GetWatchVideoText(const std::string& reasonStr)
{
    // The tag colours the second line only: for "Undo" it reads "for a free Undo".
    return "Watch a video\n<#186622>for a free " + reasonStr + "</color>";
}

// The popup stays open: what follows the video closes it, or the player chooses again.
void BuyTokensPopupView::WatchRVPressed()
{
    // The guard swallows a second tap within 0.2 s, which would otherwise ask for two videos. The
    // callback is called without being cleared, so the player can tap again later.
    if (!buttonGuard_.CanPressButton(0.2) || !Enforce::NotNull(showRewardedAd_)) return;
    Log::Info("BuyTokensPopupView.WatchRVPressed() - showing rewarded ad");
    showRewardedAd_();
}

void BuyTokensPopupView::CloseStarted()
{
    // Emptied before the call, so that a callback which leads to another close finds nothing left
    // to run.
    if (auto onClose = std::exchange(onClose_, nullptr)) onClose();
}

}  // namespace lumidor
