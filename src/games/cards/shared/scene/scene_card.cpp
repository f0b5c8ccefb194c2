/*
 * Puts a card's state onto its parts, skipping those that are absent. Flip and swelling are kept
 * apart and multiplied into one scale of both sides, so neither undoes the other and the object's
 * own scale stays free for SetScale. SetFlip does not choose the side that shows; that takes
 * SetRevealed.
 */
#include "games/cards/shared/scene/scene_card.h"

namespace lumidor::cards {

std::string CardTransition::ToString() const
{
    return sceneCard ? sceneCard->ToString() : "";
}

void SceneCardBase::SetRevealed(bool isRevealed)
{
    if (front) front->SetActive(isRevealed);
    if (back) back->SetActive(!isRevealed);
}

void SceneCardBase::SetRevealedIn(bool isRevealed, float delay)
{
    GameTween::DelayedCall(
        *this, [this, isRevealed] { SetRevealed(isRevealed); }, delay)
        .SetId(CardId());
}

void SceneCardBase::SetFlip(float degrees)
{
    flip_ = degrees;
    ScaleSides();
}

void SceneCardBase::SetSwelling(float share)
{
    swelling_ = share;
    ScaleSides();
}

// The sides are narrowed instead of turned: it looks the same from straight above, and neither is mirrored.
void SceneCardBase::ScaleSides()
{
    // Flip 60 with swelling 0.1 gives 0.5 * 1.1 = 0.55 in width and 1.1 in height. The absolute
    // value keeps the width positive past 90 degrees.
    Vec3 scale = Vec3{std::abs(std::cos(flip_ * pi / 180)), 1, 1} * (1 + swelling_);
    if (front) front->SetScale(scale);
    if (back) back->SetScale(scale);
}

bool SceneCardBase::Contains(Vec3 worldPoint) const
{
    return object.LocalRect().Contains(object.ToLocal(worldPoint).xy());
}

bool SceneCardBase::IsDimmed() const
{
    // A cover that is on its way out counts as gone, so dimming again meanwhile calls Appear.
    return coverTransition && coverTransition->object.IsActiveSelf() && !coverTransition->isDisappearing;
}

void SceneCardBase::SetDimmed(bool isDimmed)
{
    if (!coverTransition || isDimmed == IsDimmed()) return;
    if (isDimmed)
        coverTransition->Appear();
    else
        coverTransition->Disappear();
}

void SceneCardBase::SetSortingOrder(int order)
{
    if (CardSortingGroup) CardSortingGroup->order = order;
}

SceneCardBase* TouchableCardAt(const SceneObject& root, Vec3 worldPoint)
{
    SceneCardBase* top = nullptr;
    for (auto* card : root.FindAll<SceneCardBase>(SceneObject::Inactive::Skipped)) {
        if (!card->CanInteract() || !card->Contains(worldPoint)) continue;
        // Of cards with equal orders, the one found last wins.
        if (!top || card->SortingOrder() >= top->SortingOrder()) top = card;
    }
    return top;
}

}  // namespace lumidor::cards
