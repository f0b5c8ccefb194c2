/*
 * Lines up the dice and passes the state of the turn on to their places. Show sets the row at
 * once, Roll animates the dice that are not held, and MoveDicesToTarget sends the dice to a box,
 * where they stay shrunk until the next Show puts them back.
 */
#include "games/party/five_dice/dice_view.h"

#include "foundation/text/format.h"

namespace lumidor::five_dice {

DiceView::DiceView()
{
    constexpr float pitch = 200;
    for (int i = 0; i < numDice; ++i) {
        // Integer division makes 2 the middle index, so the x positions are -400, -200, 0, 200 and
        // 400.
        auto& place = object.Add(Format("Die{0}", i + 1),
                                 {.at = {(i - numDice / 2) * pitch, 0}, .size = DicePlace::size});
        dicePlaces_[i] = place.With<DicePlace>();
        OnPress(place, [this, i] { onDie(i); });
    }
}

void DiceView::Show(const YazyGameState& state)
{
    ResetDices();
    SetDiceStars(!state.HasRolledOnTurn(), state.currentPlayer);
    // Before the first roll of a turn rolledDices may be empty or hold the other side's dice, so a
    // six is set behind the star.
    for (int i = 0; i < numDice; ++i)
        dicePlaces_[i]->SetupDiceFace(state.HasRolledOnTurn() ? (*state.rolledDices)[i] : numFaces);
    ShowHolds(state.holds);
}

void DiceView::ResetDices()
{
    for (auto& place : dicePlaces_) place->PutBack();
}

void DiceView::SetDiceStars(bool showsStars, Player player)
{
    for (auto& place : dicePlaces_) place->SetDiceStar(showsStars, player);
}

void DiceView::ShowHolds(Holds holds)
{
    for (int i = 0; i < numDice; ++i) dicePlaces_[i]->SetSelected(IsHeld(holds, i));
}

void DiceView::Roll(const Dice& dice, Holds holds)
{
    for (int i = 0; i < numDice; ++i)
        if (!IsHeld(holds, i)) dicePlaces_[i]->RotateDice(dice[i]);
}

void DiceView::MoveDicesToTarget(SceneObject& target)
{
    ShowHolds(0);
    for (int i = 0; i < numDice; ++i)
        dicePlaces_[i]->FlyTo(target.Position(), animation.durationDiceToTarget,
                              i * animation.delayBetweenDiceMovements);
}

void DiceView::PlayYazyParticles()
{
    for (auto& place : dicePlaces_) place->PlayYazyParticle();
}

}  // namespace lumidor::five_dice
