/*
 * Adds rank order and checkpoints to the general pile. Sorting works on a copy, so the saved and
 * popped order stays that of `sceneCards`.
 */
#include "games/cards/shared/classic/classic_card_pile.h"

namespace lumidor::cards {

ClassicCards ClassicCardPile::Values() const
{
    ClassicCards values;
    for (auto* card : sceneCards) values.push_back(card->Card());
    return values;
}

float ClassicCardPile::RestoreFromCheckPointReader(BitReader& reader,
                                                   ICardPlacement<ClassicCard>& sceneCardSrc, float delay)
{
    return PlaceSceneCards(sceneCardSrc.TakeSceneCards(ReadCards(reader)), delay);
}

std::vector<CardTransition> ClassicCardPile::Transitions(float initialDelay, const Cards& delayedCards) const
{
    Cards sorted = sceneCards;
    int direction = sort == ClassicPileSort::AscendingRank ? 1 : -1;
    // Descending order negates the rank: a king's -13 comes before an ace's -1. Equal ranks keep
    // their pile order.
    if (sort != ClassicPileSort::Unsorted)
        std::ranges::stable_sort(sorted, {}, [&](auto* card) { return direction * int(card->Card().rank); });
    auto transitions = TransitionsOf(sorted);
    // With the layout's own `sort` on, Arrange would put the cards back in CardId order.
    layout->Arrange(transitions);
    Stagger(transitions, initialDelay, delayedCards);
    return transitions;
}

}  // namespace lumidor::cards
