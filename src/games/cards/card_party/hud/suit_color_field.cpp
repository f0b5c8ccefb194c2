/*
 * Draws a faint disc with a badge and a sign, and changes their colour through one routine.
 * ShowSuit stores the wanted suit and starts ChangeColorCo, which hides the face if it is on view,
 * lets Recolor read the stored suit, and brings the face back.
 */
#include "games/cards/card_party/hud/suit_color_field.h"

#include "platform/draw/shape.h"

namespace lumidor::card_party {
namespace {

constexpr float radius = 286, badgeY = 214, badgeRadius = 46;

}  // namespace

CardPartySuitColorField::CardPartySuitColorField(const CardPartyCardSettings& settings)
    : face_(object.Add("Face", {.active = false})),
      renderer_(face_.Add("Disc", {.size = Vec2{radius, radius} * 2}).With<Shape>(Palette::white, radius)),
      transition_(face_.With<WTransition>(Looks::Pop()))
{
    renderer_.alpha = 0.24f;
    auto& badge = face_.Add("Badge", {.at = {0, badgeY}, .size = Vec2{badgeRadius, badgeRadius} * 2});
    badge.With<Shape>(Palette::card, badgeRadius, 5.f);
    sign_ = badge.Add("Sign", {.size = {66, 66}}).With<Image>(SignOf(CpSuit::Wild));
    for (CpSuit suit : playingSuits) suitColors_.push_back({suit, settings.ColorFromSuit(suit)});
}

void CardPartySuitColorField::ShowSuit(std::optional<CpSuit> suit)
{
    // A restart may have stopped a change half way.
    bool isShown = face_.IsActiveSelf() && !transition_.isDisappearing;
    // The same suit needs no work while it is on view or on its way. If the face is hidden and no
    // routine is left, the change must start again.
    if (suit == currentSuit_ && (isShown || changing_.IsRunning())) return;
    currentSuit_ = suit;
    changing_.Stop();
    changing_ = StartRoutine(ChangeColorCo());
}

Routine CardPartySuitColorField::ChangeColorCo()
{
    if (face_.IsActiveSelf()) {
        transition_.Disappear();
        // Recolouring before the exit has ended would change the old colour in plain sight.
        co_await Seconds(transition_.exitAnimation.TotalAnimationTime());
    }
    Recolor();
    transition_.Appear();
}

void CardPartySuitColorField::Recolor()
{
    // An empty currentSuit_ equals no pair, so defaultColor_ and the Wild sign are used.
    auto pair = std::ranges::find_if(suitColors_, [this](auto& each) { return each.Suit == currentSuit_; });
    renderer_.tint = sign_->tint = pair == suitColors_.end() ? defaultColor_ : pair->Color;
    sign_->picture = SignOf(currentSuit_.value_or(CpSuit::Wild));
    for (auto& graphic : alsoColored) graphic->tint = renderer_.tint;
}

float CardPartySuitColorField::TotalChangeColorAnimationTime() const
{
    return transition_.exitAnimation.TotalAnimationTime() + transition_.entryAnimation.TotalAnimationTime();
}

}  // namespace lumidor::card_party
