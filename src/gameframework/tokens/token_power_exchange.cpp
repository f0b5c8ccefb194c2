/*
 * Draws a trade from left to right: a token, an arrow and a disc with an icon, with a caption
 * under each end. The constructor builds it all and keeps refs to the icon and the right caption,
 * the two parts that the setters replace afterwards. Each setter replaces both, so the panel can
 * change between a certain reason and none at any time.
 */
#include "gameframework/tokens/token_power_exchange.h"

#include "gameframework/tokens/rewarded_ad_reason.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

using namespace RewardedAdReasonExtensions;

constexpr float discRadius = 104, fromMiddle = 220, captionWidth = 300;

LocalizedRichText& AddCaption(SceneObject& panel, float x, const char* text)
{
    return panel.Add("Caption", {.at = {x, -134}, .size = {captionWidth, 80}})
        .With<LocalizedRichText>(text, TextStyle{.size = 54, .weight = Weight::Bold});
}

}  // namespace

TokenPowerExchange::TokenPowerExchange()
{
    object.Add("Token", {.at = {-fromMiddle, 42}, .size = {2 * discRadius, 2.14f * discRadius}})
        .With<Image>("token");
    object.Add("Arrow", {.at = {0, 42}, .size = {100, 100}}).With<Image>("arrow_right", Palette::softInk);
    auto& disc = object.Add("PowerUp", {.at = {fromMiddle, 42}, .size = Vec2{2, 2} * discRadius});
    disc.With<Shape>(Palette::plum, discRadius, 10);
    icon_ = disc.Add("Icon", {.size = {130, 130}}).With<Image>("hint", Palette::white);
    AddCaption(object, -fromMiddle, "1 token");
    textPowerup_ = AddCaption(object, fromMiddle, "1 Power Up");
}

void TokenPowerExchange::SetReason(RewardedAdReason reason, const GameInfo* gameInfo)
{
    icon_->picture = IconOf(reason, gameInfo);
    UpdateTexts(reason);
}

void TokenPowerExchange::SetNoReason()
{
    icon_->picture = "star";
    // The braces make an empty optional, not a default reason, so UpdateTexts takes its general
    // branch and the caption agrees with the star.
    UpdateTexts({});
}

void TokenPowerExchange::UpdateTexts(std::optional<RewardedAdReason> reason)
{
    if (reason)
        textPowerup_->SetFormatted("1 {0}", LocalizedString(ToTitleString(*reason)));
    else
        textPowerup_->Set("1 Power Up");
}

}  // namespace lumidor
