#include "games/party/five_dice/dice_view.h"

#include "foundation/text/format.h"

namespace lumidor::five_dice {
namespace {

constexpr float dieSize = 164, pitch = 200, turnInFlight = 450;
constexpr int dieOrder = 5;

}  // namespace

DiceView::DiceView()
{
    for (int i = 0; i < numDice; ++i) {
        Vec2 size{dieSize, dieSize};
        auto& place =
            object.Add(Format("Die{0}", i + 1), {.at = {(i - numDice / 2) * pitch, 0}, .size = size});
        place.With<Shape>(Palette::white.WithAlpha(0.3f), 40.f);
        OnPress(place, [this, i] { onDie(i); });
        auto& star = place.Add("Star", {.size = size / 2}).With<Image>("star");
        auto& plate =
            place.Add("Held", {.at = {0, -35}, .size = size + Vec2{26, 96}}).With<Shape>(Tint(), 50.f);
        plate.object.Add("Lock", {.at = {0, -94}, .size = {52, 52}}).With<Image>("lock", Palette::white);
        auto& die = place.Add("Cube", {.size = size}).With<Die>();
        die.order = dieOrder;
        places_[i] = {place, plate, star, die, AddSparks(place, Palette::honey)};
    }
}

void DiceView::Show(const YazyGameState& state)
{
    for (int i = 0; i < numDice; ++i) {
        auto& place = places_[i];
        auto& cube = place.dice->object;
        GameTween::Cancel(cube);
        cube.SetAt({});
        cube.SetTurn(0);
        cube.SetScale(1);
        cube.SetActive(state.HasRolledOnTurn());
        place.dice->Show(state.HasRolledOnTurn() ? (*state.rolledDices)[i] : numFaces);
        place.star->object.SetActive(!state.HasRolledOnTurn());
        place.star->tint = place.selectedDice->tint =
            PlayerMethods::GetColor(state.currentPlayer).Shaded(0.4f);
    }
    ShowHolds(state.holds);
}

void DiceView::ShowHolds(Holds holds)
{
    for (int i = 0; i < numDice; ++i) places_[i].selectedDice->object.SetActive(IsHeld(holds, i));
}

void DiceView::Roll(const Dice& dice, Holds holds)
{
    for (int i = 0; i < numDice; ++i) {
        places_[i].star->object.SetActive(false);
        places_[i].dice->object.SetActive(true);
        if (!IsHeld(holds, i)) places_[i].dice->Roll(dice[i], diceRollDuration);
    }
}

void DiceView::MoveDicesToTarget(SceneObject& target)
{
    ShowHolds(0);
    for (int i = 0; i < numDice; ++i) {
        auto& cube = places_[i].dice->object;
        Vec3 to = PlaceOf(i).ToLocal(target.Position());
        GameTween::Value(cube, 0.f, 1.f, durationDiceToTarget)
            .SetDelay(i * delayBetweenDiceMovements)
            .SetOnUpdate([&cube, to](float share) {
                cube.SetAt(to * Ease::InOutSine.At(share));
                cube.SetTurn(turnInFlight * Ease::InQuad.At(share));
                cube.SetScale(1 - Ease::InCubic.At(share));
            });
    }
}

void DiceView::PlayYazyParticles()
{
    for (auto& place : places_) place.yazyParticle->Play();
}

}  // namespace lumidor::five_dice
