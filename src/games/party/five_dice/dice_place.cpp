/*
 * Shows one die's spot as a star or as the die, with a plate and sparks switched separately. A
 * flight carries the die away from its spot and shrinks it to nothing, so PutBack has to run
 * before the die can be seen there again.
 */
#include "games/party/five_dice/dice_place.h"

namespace lumidor::five_dice {
namespace {

constexpr int dieOrder = 5;
constexpr Vec3 turnsInFlight{0.5f, 0.75f, 1.25f};
const Ease movementCurve = Ease::InOutSine, scaleCurve = Ease::InCubic;

}  // namespace

DicePlace::DicePlace()
    : star_(object.Add("Star", {.size = size / 2}).With<Image>("star")),
      selectedDice_(
          object.Add("Held", {.at = {0, -35}, .size = size + Vec2{26, 96}}).With<Shape>(Tint(), 50.f)),
      dice_(object.Add("Cube", {.size = size}).With<Die>()),
      yazyParticle_(AddSparks(object, Palette::honey))
{
    object.With<Shape>(Palette::white.WithAlpha(0.3f), 40.f);
    selectedDice_.object.Add("Lock", {.at = {0, -94}, .size = {52, 52}}).With<Image>("lock", Palette::white);
    dice_.order = dieOrder;
}

void DicePlace::SetDiceStar(bool showsStar, Player player)
{
    // Darker or lighter than the background, which has the same colour.
    Tint color = PlayerMethods::GetColor(player);
    star_.tint = selectedDice_.tint = {color.Shaded(0.4f).light, color.dark};
    star_.object.SetActive(showsStar);
    dice_.object.SetActive(!showsStar);
}

void DicePlace::PutBack()
{
    // The tween is stopped first, or its next update would overwrite the position and scale set
    // below.
    GameTween::Cancel(dice_.object);
    dice_.object.SetAt({});
    dice_.object.SetScale(1);
}

void DicePlace::RotateDice(int value)
{
    star_.object.SetActive(false);
    dice_.object.SetActive(true);
    dice_.Roll(value, diceRollDuration);
}

void DicePlace::FlyTo(Vec3 targetPosition, float seconds, float delay)
{
    // Runs linearly because the two curves are applied to share by hand: at 0.5 the die is halfway
    // there but still has 0.875 of its size. The target is converted once, at the call, so later
    // moves of it are not followed.
    GameTween::Value(dice_.object, 0.f, 1.f, seconds)
        .SetDelay(delay)
        .SetCurve(Ease::Linear)
        .SetOnStart([=, this] { dice_.Roll(dice_.Value(), seconds, turnsInFlight); })
        .SetOnUpdate([this, to = object.ToLocal(targetPosition)](float share) {
            dice_.object.SetAt(to * movementCurve.At(share));
            dice_.object.SetScale(1 - scaleCurve.At(share));
        });
}

}  // namespace lumidor::five_dice
