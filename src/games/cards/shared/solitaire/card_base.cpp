/*
 * Animates a card with separate tweens for moving, swelling and turning, so that one kind can be
 * replaced while the others run on. The resting place and the side in `info` change as soon as a
 * move or turn is asked for; what is drawn catches up later.
 */
#include "games/cards/shared/solitaire/card_base.h"

#include "games/cards/shared/solitaire/stage.h"

namespace lumidor::cards {
namespace {

const Ease& accelerationCurve = Ease::OutCubic;
constexpr float flipDuration = 0.16f;

}  // namespace

CardBase::CardBase(CardInfo info) : properties(object.With<CardBaseProperties>()), info(info)
{
    properties.Show(info.number, info.suit);
}

void CardBase::SetValues(Vec2 at, bool isRevealed)
{
    // The tweens end first, or they would go on changing the card after it was placed.
    StopMoving();
    turn_.Cancel();
    object.SetAt(restingPlace = at);
    info.isRevealed = isRevealed;
    ShowSide(isRevealed ? 1 : -1);
    isHeld = locked = false;
}

void CardBase::Move(Vec2 endPosition, float duration, float delay)
{
    move_.Cancel();
    restingPlace = endPosition;
    move_ = GameTween::Move(*this, endPosition, duration)
                .SetLocalCoordinate()
                .SetCurve(accelerationCurve)
                .SetDelay(delay);
}

void CardBase::Fly(Vec2 endPosition, float duration, float delay)
{
    Move(endPosition, duration, delay);
    swell_.Cancel();
    swell_ = GameTween::Value(*this, 0.f, 1.f, duration)
                 .SetDelay(delay)
                 .SetOnUpdate([this, start = object.Scale().x](float share) {
                     float swelling = 1 + flightSwelling * Ease::Pulse.At(share);
                     object.SetScale(Lerp(start, restingScale, share) * swelling);
                 });
}

void CardBase::Jiggle()
{
    StopMoving();
    // Back to its place first, so that it does not jiggle wherever a cancelled move left it.
    object.SetAt(restingPlace);
    move_ = GameTween::Jiggle(*this, {Pixels(12), 0, 0}, 0.2f, 2);
}

void CardBase::StopMoving()
{
    move_.Cancel();
    swell_.Cancel();
    // A cancelled swell would otherwise leave the card at a size in between.
    object.SetScale(restingScale);
}

void CardBase::Turn(bool isRevealed, float delay)
{
    // Asking again for the same side leaves a running turn alone.
    if (std::exchange(info.isRevealed, isRevealed) == isRevealed) return;
    turn_.Cancel();
    // Starts from the side as now drawn, so a turn reversed midway does not jump.
    turn_ = GameTween::Value(*this, side_, isRevealed ? 1.f : -1.f, flipDuration)
                .SetDelay(delay)
                .SetOnUpdate([this](float side) { ShowSide(side); });
}

void CardBase::ShowSide(float side)
{
    side_ = side;
    properties.SetRevealed(side > 0);
    // At -0.5 the back shows at half its width.
    for (auto* each : {&properties.front, &properties.back}) each->SetScale({std::abs(side), 1, 1});
}

}  // namespace lumidor::cards
