// Shows a column of the round: which cards lie face up, which can be moved, and where a run may be dropped.
#pragma once
#include "games/cards/shared/classic/classic_card_pile.h"
#include "games/cards/spider/round.h"
#include "platform/draw/shape.h"

namespace lumidor::spider {

// Until a card that was uncovered is heard turning; it starts to turn a little earlier.
inline constexpr float flipDelayGeneral = 0.18f, flipDelayWhenMovingToFoundation = 0.46f,
                       flipDelayAnimationOffset = -0.1f;

// With its left and lower edge, but without the other two.
bool IsInDropRect(const Rect& rect, const SceneObject& space, Vec3 worldPoint);

class SpiderTableauColumn : public ClassicCardPile {
public:
    Rect dropRect;
    Ref<Shape> well;

    // The round must have made a move before the column is arranged for it.
    SpiderTableauColumn(const Round& round, int columnIndex) : round_(round), columnIndex(columnIndex) {}

    float ArrangeAndReveal(float delay = 0, bool justMovedToFoundation = false);
    float PlaceSceneCardsFromDrag(const Cards& cards, CardAnimator& dragAnimator);
    SceneCard<ClassicCard>* TopSceneCard() const { return sceneCards.empty() ? nullptr : sceneCards.back(); }
    void Highlight(bool state);  // as the place where a dragged run would land

    bool IsWorldPointInDropArea(Vec3 point) const { return IsInDropRect(dropRect, object, point); }
    bool IsWorldPointInDropAreaLenient(Vec3 point) const;

protected:
    std::vector<CardTransition> Transitions(float initialDelay, const Cards& delayedCards) const override;

private:
    std::vector<CardTransition> TransitionsWith(float flipDelay) const;
    void FitSmallestStep() const;

    const Round& round_;
    int columnIndex;
    float minFaceUpCardOffset_ = layout->minFaceUpCardOffset;
};

}  // namespace lumidor::spider
