/*
 * Compares each card with its transition and starts only the tweens and delayed calls that are
 * needed. MoveCard decides, ScheduleSortingOrder and MoveRotateScaleReveal carry it out, and the
 * teleport methods set the same state without tweens. A card's `lastTransition` records where it
 * is heading, and its CardId ties together all that must be cancelled or completed with it.
 */
#include "games/cards/shared/scene/card_animator.h"

namespace lumidor::cards {
namespace {

// The tolerances allow for the rounding of a change of parent.
bool SamePosition(Vec3 a, Vec3 b)
{
    return Distance(a, b) < 0.00001f;
}

bool SameRotation(float a, float b)
{
    // The remainder folds whole turns away: 359.9 and 0 differ by 0.1 degrees and count as the
    // same.
    return std::abs(std::remainder(a - b, 360.f)) < 0.16f;
}

bool SameScale(float a, float b)
{
    return std::abs(a - b) < 0.00001f;
}

float FlipOf(const CardTransition& transition)
{
    return transition.isRevealed ? 0 : 180;
}

float LocalTurnOf(const CardTransition& transition)
{
    // Transitions give the turn in the world, but the card is turned relative to its parent, so
    // the parent's turn comes off. The card must have a parent.
    return transition.rotation - transition.sceneCard->object.Parent()->World().Euler().z;
}

bool IsHeadingFor(const CardTransition& target)
{
    // A moving card is judged by its target, since its present place says nothing about where it
    // will stop.
    auto& last = target.sceneCard->lastTransition;
    return last && SamePosition(last->position, target.position) &&
           SameRotation(last->rotation, target.rotation) && last->isRevealed == target.isRevealed &&
           last->scale == target.scale;
}

bool RestsAt(const CardTransition& target)
{
    auto& card = *target.sceneCard;
    return SamePosition(card.object.Position(), target.position) && SameScale(card.Scale(), target.scale) &&
           SameRotation(card.object.Turn(), LocalTurnOf(target)) && card.IsRevealed() == target.isRevealed &&
           card.Flip() == FlipOf(target);
}

void SetSortingOrderIn(SceneCardBase& card, int order, float delay)
{
    // The id lets CancelAnimations drop this call with the tweens; otherwise an old move could set
    // its order during a new one.
    GameTween::DelayedCall(
        card, [&card, order] { card.SetSortingOrder(order); }, delay)
        .SetId(card.CardId());
}

}  // namespace

// Starts in the middle of 0 to 1 and halves its step each round, so the curve must rise. Ten
// rounds leave an error of at most about 0.0005. For a curve of t * t and a target of 0.5 it tries
// 0.5, 0.75, 0.625 and so on towards 0.707.
float FindMoveDistanceOnCurve(const Ease& curve, float target, int iterations)
{
    float time = 0.5f, step = 0.25f;
    for (int i = 0; i < iterations; ++i, step /= 2) {
        float value = curve.At(time);
        if (std::abs(value - target) < 0.000001f * std::max(std::abs(value), std::abs(target))) break;
        time += target < value ? -step : step;
    }
    return time;
}

CardAnimator::CardAnimator(float moveDuration, Ease moveCurve)
    : moveDuration(moveDuration),
      moveCurve(moveCurve),
      tOfHalfMoveByDistance(FindMoveDistanceOnCurve(moveCurve, 0.5f, 10))
{}

float CardAnimator::MoveCard(const CardTransition& transition)
{
    auto& card = *transition.sceneCard;
    bool busy = IsAnimating(card);
    // Asking for the same target again lets a running move go on instead of starting it over.
    bool needsMove = busy ? !IsHeadingFor(transition) : !RestsAt(transition);
    bool needsOrder = transition.sortingOrder != card.SortingOrder() ||
                      (needsMove && transition.animatingSortingOrderBoost > 0);
    // Recorded even if nothing starts, because IsHeadingFor and CompleteAnimations rely on it
    // later. Interaction and dimming change at once too, without waiting for the delay.
    card.lastTransition = transition;
    card.SetCanInteract(transition.canInteract);
    card.SetDimmed(transition.isDimmed);
    if (!needsMove && !needsOrder) return 0;

    if (busy) CancelAnimations(card.CardId());
    if (needsOrder) ScheduleSortingOrder(transition);
    // Cancelling also stopped the motion, so a busy card is sent on again even if only its order
    // changed.
    if (needsMove || busy) MoveRotateScaleReveal(transition);
    return transition.animationDelay + moveDuration;
}

float CardAnimator::MoveCards(std::span<const CardTransition> transitions)
{
    float longest = 0;
    for (auto& transition : transitions) longest = std::max(longest, MoveCard(transition));
    return longest;
}

// With a boost the card lies above its old neighbours from the start, and above its new ones from half way.
void CardAnimator::ScheduleSortingOrder(const CardTransition& transition) const
{
    auto& card = *transition.sceneCard;
    int boost = transition.animatingSortingOrderBoost;
    // From order 2 to 5 with a boost of 100, the card goes to 102 now, 105 half way and 5 on
    // arrival. With `sortingLayerAfterAnimation` it stays at 102 until it takes 5 at the end.
    if (boost > 0) card.SetSortingOrder(card.SortingOrder() + boost);
    if (!sortingLayerAfterAnimation)
        SetSortingOrderIn(card, transition.sortingOrder + boost,
                          transition.animationDelay + moveDuration * tOfHalfMoveByDistance);
    if (boost > 0 || sortingLayerAfterAnimation)
        SetSortingOrderIn(card, transition.sortingOrder, transition.animationDelay + moveDuration);
}

void CardAnimator::MoveRotateScaleReveal(const CardTransition& transition) const
{
    auto& card = *transition.sceneCard;
    auto play = [&](Tween tween) {
        return tween.SetCurve(moveCurve).SetDelay(transition.animationDelay).SetId(card.CardId());
    };
    if (!SamePosition(card.object.Position(), transition.position))
        play(GameTween::Move(card, transition.position, moveDuration));
    if (!SameRotation(card.object.Turn(), LocalTurnOf(transition)))
        play(GameTween::RotateZ(card, LocalTurnOf(transition), moveDuration));
    if (!SameScale(card.Scale(), transition.scale))
        play(GameTween::Scale(card, card.baseScale * transition.scale, moveDuration));
    if (card.Flip() != FlipOf(transition))
        play(GameTween::Value(card, card.Flip(), FlipOf(transition), moveDuration))
            .SetOnUpdate([&card](float degrees) { card.SetFlip(degrees); });
    auto swell = [&card](float share) { card.SetSwelling(share); };
    // A cancelled move can leave a card swollen; the other branch shrinks it back to 0.
    if (transition.swelling > 0)
        play(GameTween::Value(card, 0, transition.swelling, moveDuration))
            .SetCurve(Ease::Pulse)
            .SetOnUpdate(swell);
    else if (card.Swelling() > 0)
        play(GameTween::Value(card, card.Swelling(), 0, moveDuration)).SetOnUpdate(swell);
    // The flip runs on the same curve, so half the distance is 90 degrees: the card stands edge-on
    // when its face changes.
    if (card.IsRevealed() != transition.isRevealed)
        card.SetRevealedIn(transition.isRevealed,
                           transition.animationDelay + moveDuration * tOfHalfMoveByDistance);
}

void CardAnimator::TeleportCard(const CardTransition& transition)
{
    auto& card = *transition.sceneCard;
    card.object.SetPosition({transition.position.xy(), card.object.Position().z});
    card.object.SetTurn(LocalTurnOf(transition));
    card.SetScale(transition.scale);
    card.SetFlip(FlipOf(transition));
    card.SetSwelling(0);
    card.SetRevealed(transition.isRevealed);
    card.SetSortingOrder(transition.sortingOrder);
    card.SetCanInteract(transition.canInteract);
    card.SetDimmed(transition.isDimmed);
}

void CardAnimator::TeleportCards(std::span<const CardTransition> transitions)
{
    for (auto& transition : transitions) TeleportCard(transition);
}

void CardAnimator::CompleteAnimations(SceneCardBase& card)
{
    // Completing drops the delayed calls of a move, so what they would have set is set here.
    if (IsAnimating(card) && card.lastTransition) {
        card.SetRevealed(card.lastTransition->isRevealed);
        card.SetSortingOrder(card.lastTransition->sortingOrder);
    }
    // This comes last, since the check above needs the animations to be still running.
    GameTween::Complete(card.CardId());
}

void CardAnimator::JiggleCard(SceneCardBase& card)
{
    // The shake has to start from the resting place, not from somewhere on the way. It shares the
    // card's id, so the card counts as animating until the shake ends.
    CompleteAnimations(card);
    GameTween::Jiggle(card, {jiggleStrength, 0, 0}, jiggleDuration, jiggleVibrato).SetId(card.CardId());
}

}  // namespace lumidor::cards
