// Takes scene cards to where their transitions say: at once, or moving, turning and flipping on the way.
//
// All it starts for a card is a GameTween with the card's CardId; it keeps nothing else.
#pragma once
#include <span>

#include "games/cards/shared/scene/scene_card.h"

namespace lumidor::cards {

class CardAnimator : public Component {
public:
    float jiggleDuration = 0.5f, jiggleStrength = 0.08f;  // in world units
    int jiggleVibrato = 10;
    bool sortingLayerAfterAnimation = false;  // a card takes its new order at the end instead of half way

    CardAnimator(float moveDuration, Ease moveCurve);

    float MoveDuration() const { return moveDuration; }
    // These return the seconds until the cards have arrived; 0 when nothing had to be started.
    float MoveCard(const CardTransition& transition);
    float MoveCards(std::span<const CardTransition> transitions);
    // Running tweens go on.
    void TeleportCard(const CardTransition& transition);
    void TeleportCards(std::span<const CardTransition> transitions);

    void JiggleCard(SceneCardBase& sceneCard);                 // a refusal
    static void CompleteAnimations(SceneCardBase& sceneCard);  // it is at once where it was going
    static void CancelAnimations(int cardId) { GameTween::Cancel(cardId); }
    static bool IsAnimating(const SceneCardBase& sceneCard)
    {
        return GameTween::IsTweening(sceneCard.CardId());
    }

private:
    void ScheduleSortingOrder(const CardTransition& transition) const;
    void MoveRotateScaleReveal(const CardTransition& transition) const;

    float moveDuration;
    Ease moveCurve;
    float tOfHalfMoveByDistance;  // the share of the time at which a card is half way
};

// The share of the time at which a rising curve reaches the target, by bisection.
float FindMoveDistanceOnCurve(const Ease& curve, float target, int iterations);

}  // namespace lumidor::cards
