#include "gameframework/tokens/buy_tokens_popup_view.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "gameframework/tokens/rewarded_ad_reason.h"
#include "gameframework/tokens/token_manager.h"
#include "gameframework/widgets/power_button.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor {
namespace {

using namespace RewardedAdReasonExtensions;

constexpr float discRadius = 104, fromMiddle = 220;

LocalizedRichText& AddCaption(SceneObject& panel, float x, const char* text)
{
    return panel.Add("Caption", {.at = {x, -134}, .size = {370, 80}})
        .With<LocalizedRichText>(text, TextStyle{.size = 54, .weight = Weight::Bold});
}

}  // namespace

BuyTokensPopupView::BuyTokensPopupView()
{
    PopupCard card(*this, {.cross = true});
    title_ = card.Title("Hint", 84);

    auto& panel = card.Panel("Exchange", 430);
    panel.Add("Token", {.at = {-fromMiddle, 42}, .size = {2 * discRadius, 2.14f * discRadius}})
        .With<Image>("token");
    panel.Add("Arrow", {.at = {0, 42}, .size = {100, 100}}).With<Image>("arrow_right", Palette::softInk);
    auto& disc = panel.Add("PowerUp", {.at = {fromMiddle, 42}, .size = Vec2{2, 2} * discRadius});
    disc.With<Shape>(Palette::plum, discRadius, 10);
    icon_ = disc.Add("Icon", {.size = {130, 130}}).With<Image>("hint", Palette::white);
    AddCaption(panel, -fromMiddle, "1 token");
    textPowerup_ = AddCaption(panel, fromMiddle, "1 Power Up");

    auto& watch = card.Button({.text = "Watch a video",
                               .onTap = [this] { WatchRVPressed(); },
                               .accent = Palette::leaf,
                               .icon = "play",
                               .smallText = "for a free Hint"});
    watchVideoText_ = watch.object.Child("SmallText")->Get<LocalizedRichText>();
    itemFree_ = watch.object.Parent();
}

void BuyTokensPopupView::ShowBuyTokensPopupForReason(RewardedAdReason reason, const GameInfo* gameInfo,
                                                     std::function<void()> showRewardedAd,
                                                     std::function<void()> onClose)
{
    auto& popups = PopupManager::Instance();
    auto* popup = popups.IsInitialized() ? popups.FindPopupView<BuyTokensPopupView>() : nullptr;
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
        popup.showRewardedAd_ = popup.onClose_ = nullptr;
    });
}

void BuyTokensPopupView::Prepare(std::optional<RewardedAdReason> reason, const GameInfo* gameInfo)
{
    itemFree_->SetActive(reason.has_value());
    icon_->picture = reason ? IconOf(*reason, gameInfo) : "star";
    if (!reason) {
        title_->Set("Tokens");
        textPowerup_->Set("1 Power Up");
        return;
    }
    LocalizedString name = ToTitleString(*reason);
    title_->Set(name.baseLocString);
    textPowerup_->SetFormatted("1 {0}", name);
    watchVideoText_->Set("for a free " + name.baseLocString);
}

// The popup stays open: what follows the video closes it, or the player chooses again.
void BuyTokensPopupView::WatchRVPressed()
{
    if (!buttonGuard_.CanPressButton(0.2) || !Enforce::NotNull(showRewardedAd_)) return;
    Log::Info("BuyTokensPopupView.WatchRVPressed() - showing rewarded ad");
    showRewardedAd_();
}

void BuyTokensPopupView::CloseStarted()
{
    if (auto onClose = std::exchange(onClose_, nullptr)) onClose();
}

}  // namespace lumidor
