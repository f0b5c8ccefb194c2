/*
 * Turns the round's state of a column into card positions, reveals and drop tests.
 * ArrangeAndReveal and the drag path both go through TransitionsWith, which reads the column from
 * the round, lets FitSmallestStep set the layout's smallest step and then has the layout place the
 * cards. The round must therefore change before the column is arranged, and sceneCards must hold
 * the cards the round lists there.
 */
#include "games/cards/spider/column_view.h"

#include "games/cards/shared/solitaire/stage.h"

namespace lumidor::spider {

bool IsInDropRect(const Rect& rect, const SceneObject& space, Vec3 worldPoint)
{
    Vec2 point = space.ToLocal(worldPoint).xy();
    return rect.Contains(point) && point.x < rect.max.x && point.y < rect.max.y;
}

bool SpiderTableauColumn::IsWorldPointInDropAreaLenient(Vec3 point) const
{
    // Scaling about the centre adds the same on opposite sides: a drop rect of 100 by 200 becomes
    // 145 by 320.
    constexpr Vec2 leniency{1.45f, 1.6f};
    return IsInDropRect(Rect::Around(dropRect.Centre(), dropRect.Size() * leniency), object, point);
}

void SpiderTableauColumn::Highlight(bool state)
{
    if (auto* top = TopSceneCard()) top->SetHighlighted(state);
    well->tint = state ? wellHighlightColor : wellColor;
}

float SpiderTableauColumn::ArrangeAndReveal(float delay, bool justMovedToFoundation)
{
    float flipDelay = justMovedToFoundation ? flipDelayWhenMovingToFoundation : flipDelayGeneral;
    return std::max(delay, animator->MoveCards(TransitionsWith(flipDelay)));
}

float SpiderTableauColumn::PlaceSceneCardsFromDrag(const Cards& cards, CardAnimator& dragAnimator)
{
    Append(cards);
    return dragAnimator.MoveCards(Transitions(0, cards));
}

std::vector<CardTransition> SpiderTableauColumn::Transitions(float initialDelay,
                                                             const Cards& delayedCards) const
{
    auto transitions = TransitionsWith(flipDelayGeneral);
    Stagger(transitions, initialDelay, delayedCards);
    return transitions;
}

std::vector<CardTransition> SpiderTableauColumn::TransitionsWith(float flipDelay) const
{
    auto transitions = TransitionsOf(sceneCards);
    if (transitions.empty()) return {};
    const Column& column = round_.columns[columnIndex];
    for (int i = column.FaceUpIndex(); i < column.Count(); ++i) {
        auto& transition = transitions.at(i);
        transition.isRevealed = true;
        transition.canInteract = i >= column.TopSequenceIndex();
        transition.isDimmed = !transition.canInteract;
        transition.animatingSortingOrderBoost = layout->animatingSortingOrderBoost;
        // A card still face down waits 0.18 - 0.1 = 0.08 s, or 0.36 s after a run went home.
        if (!transition.sceneCard->IsRevealed())
            transition.animationDelay = flipDelay + flipDelayAnimationOffset;
    }
    FitSmallestStep();
    layout->Arrange(transitions);
    return transitions;
}

// The layout squeezes the buried cards to half a step at the most. Where that is not enough, the step itself
// has to shrink, so that no column ever leaves the screen.
void SpiderTableauColumn::FitSmallestStep() const
{
    const Column& column = round_.columns[columnIndex];
    int numBuried = column.TopSequenceIndex() - column.FaceUpIndex();
    // One buried card costs a full step and each further one half a step, so 3 buried cards cost
    // 2; with 4 cards in the top sequence that makes 3 + 2 = 5 steps.
    float numSteps = column.TopSequenceLength() - 1 + (numBuried > 1 ? (numBuried + 1) / 2.f : numBuried);
    float room = layout->maxColumnHeight - sceneCards.front()->CardHeight() -
                 column.FaceUpIndex() * layout->faceDownCardOffset;
    float fitting = numSteps > 0 ? std::max(0.f, room) / numSteps : minFaceUpCardOffset_;
    // minFaceUpCardOffset_ keeps the layout's value from construction, so the step can grow back
    // once the column is shorter; the factor 0.999 leaves a margin for rounding.
    layout->minFaceUpCardOffset = std::min(minFaceUpCardOffset_, fitting * 0.999f);
}

}  // namespace lumidor::spider
