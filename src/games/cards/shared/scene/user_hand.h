// The player's own hand: the cards that may be played stand out and can be touched. Its layout is of the kind
// HorizontalInteractive.
#pragma once
#include <functional>

#include "games/cards/shared/scene/card_pile.h"

namespace lumidor::cards {

template<class TCard>
class UserHand : public CardPile<TCard> {
public:
    using Cards = typename CardPile<TCard>::Cards;

    // Changes show with the next arrangement.
    std::function<bool(const SceneCard<TCard>&)> ShouldCardBeInteractiveFunc;  // none: every card
    bool IsHandInteractive = false;
    bool DimNonInteractiveCardsWhenHandInteractive = false;

    float Rearrange() { return this->ArrangeSceneCards(0, {}); }

protected:
    // Cards start in the order in which they came, not in the sorted one.
    std::vector<CardTransition> Transitions(float initialDelay, const Cards& delayedCards) const override
    {
        std::vector<CardTransition> transitions;
        for (auto* card : this->sceneCards) {
            bool interactive =
                IsHandInteractive && (!ShouldCardBeInteractiveFunc || ShouldCardBeInteractiveFunc(*card));
            transitions.push_back({.sceneCard = card,
                                   .canInteract = interactive,
                                   .isDimmed = !interactive && DimNonInteractiveCardsWhenHandInteractive,
                                   .isStandout = interactive});
        }
        this->Stagger(transitions, initialDelay, delayedCards);
        this->layout->Arrange(transitions);
        return transitions;
    }
};

}  // namespace lumidor::cards
