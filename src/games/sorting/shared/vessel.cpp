/*
 * Joins the rules of a pile with what the player sees and hears. Pours, undos and unlocks change
 * the pile first and then start the animation, so the board is already up to date while things
 * still move. `Reset` has to come first, as the other methods work on the pile that it sets.
 */
#include "games/sorting/shared/vessel.h"

#include "foundation/log/enforce.h"
#include "framework/audio_manager.h"
#include "framework/haptic.h"
#include "platform/draw/shape.h"

namespace lumidor::sorting {

// Keeps pointers to both arguments, which must stay alive and in place. Clearing the counters and
// flags lets a vessel caught in mid-pour be used again.
void Vessel::Reset(Pile& newPile, const Colors& colors)
{
    pile = &newPile;
    colors_ = &colors;
    pouring = receivingPour = 0;
    stillUnhiding = stillInstantiating = false;
}

void Vessel::StandAt(Vec2 foot, float scale, Rect spot)
{
    object.SetAt(foot);
    object.SetScale(scale);
    bottleSpot->object.SetAt(spot.Centre());
    bottleSpot->object.SetSize(spot.Size());
}

Move Vessel::DoPour(Vessel& dst)
{
    // The checks stop at the first that fails, which is reported. The pile stays untouched then,
    // and the returned move has only its two ids set.
    bool isReady =
        Enforce::Equal(pouring, 0, "Can't pour while already pouring!") &&
        Enforce::Equal(receivingPour, 0, "Can't pour while receivingPour!") &&
        Enforce::False(IsUndoing(), "Can't pour while undoing!") &&
        Enforce::Equal(dst.pouring, 0, "Can't pour into bottle that already pouring!") &&
        Enforce::Equal(dst.receivingPour, 0, "Can't pour into bottle that already receivingPour!") &&
        Enforce::False(dst.IsUndoing(), "Can't pour into bottle that already undoing!");
    if (!isReady || !Enforce::False(pile->IsEmpty()) || !Enforce::GreaterThan(dst.pile->NumEmptySlots(), 0))
        return {pile->id, dst.pile->id};
    Move move = Pour(*pile, *dst.pile);
    // Hides all but one of the revealed colours again. If a pour shows 2 and leaves 1 hidden, the
    // hidden count goes back to 2 and the move records 1, so a later undo hides the right number.
    if (!revealMultipleAtOnce && move.amountRevealed > 1)
        pile->numberOfColorsHidden += std::exchange(move.amountRevealed, 1) - 1;
    PlayPour(dst, move);
    return move;
}

// Called on the vessel that the move came from, with `dst` the one that received it. It has to be
// the latest move, since undo takes the colours from the top.
void Vessel::DoUndo(Vessel& dst, const Move& lastMove)
{
    Undo(*pile, *dst.pile, lastMove);
    PlayUndo(dst, lastMove);
    AudioManager::Play(undoSound);
}

void Vessel::UnlockOne(bool partialUnlock)
{
    if (!Enforce::True(pile->IsFullyOrPartiallyLocked())) return;
    pile->numUnlockedSegments = partialUnlock ? pile->numUnlockedSegments + 1 : pile->numPerBottle;
    UpdateLock(true);
    PlayEffect(Effect::Unlock, TopPosition(), Palette::honey);
    AudioManager::Play(unlockSound);
    GameTween::DelayedCall(*this, Haptic::HeavyFeedback, 0.35f);
}

// Sets the lock without the effect, sound and haptics of `UnlockOne`.
void Vessel::SetLocked(int numUnlockedSegments)
{
    pile->numUnlockedSegments = numUnlockedSegments;
    UpdateLock(false);
}

void Vessel::RevealAll()
{
    pile->numberOfColorsHidden = 0;
    UpdateHiddenness();
}

void Vessel::Refuse()
{
    GameTween::Jiggle(object, {16, 0, 0}, 0.3f, 5);
}

void Vessel::DoLevelCompleteEffect()
{
    if (onlyPlayNonEmptyBottlesForSolvedEffect && pile->IsEmpty()) return;
    bool isColored = setColorForSolvedEffect && !pile->IsEmpty();
    PlayEffect(Effect::Solved, TopPosition(),
               isColored ? ColorOf(pile->bottleColorIds.front()) : Palette::white);
}

int Vessel::ShownColorId(int slot) const
{
    // Hidden colours are the lowest ones, so comparing with the count is enough. Any other slot
    // must hold a colour.
    return slot < pile->numberOfColorsHidden ? hiddenColorId : pile->bottleColorIds[slot];
}

Particles& Vessel::PlayEffect(Effect effect, Vec2 at, Tint color, float lifetimeFactor)
{
    return effects_.Play(effect, object, at, color, lifetimeFactor);
}

float GetAdjustedTime(float time, float targetSpeed, float distance)
{
    // Only ever shortens the time. A distance of 100 in 1 second with a target of 300 runs at the
    // mean speed, 200, and takes 0.5; with a target of 50 it keeps its 1 second.
    float speed = distance / time;
    return distance / std::max(speed, (speed + targetSpeed) / 2);
}

void AddShelf(SceneObject& parent, float y, float width, float scale)
{
    // `y` and `width` are used as given, while the height and the offset grow with `scale`.
    auto& shelf = parent.Add("Shelf", {.at = {0, y - 8 * scale}, .size = {width, 66 * scale}});
    shelf.With<Shape>(Palette::Pair(0xFFFFFF, 0x2E3244), 33 * scale, 12 * scale).order = -2;
}

}  // namespace lumidor::sorting
