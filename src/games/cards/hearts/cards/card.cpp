/*
 * Gives a card its parts and its looks: the constructor builds what is the same for all cards, and
 * Initialize then fills in number and suit and leaves the card face down and out of reach.
 */
#include "games/cards/hearts/cards/card.h"

#include "games/cards/hearts/core/notation.h"

namespace lumidor::hearts {

HeartsCard::HeartsCard()
    : cardProps_(object.With<cards::CardBaseProperties>(cards::CardBaseProperties::Corner::LeftEdge))
{
    front = cardProps_.front;
    back = cardProps_.back;
    CardSortingGroup = cardProps_.group;
    coverTransition = cardProps_.AddCover(Palette::darkInk.WithAlpha(0.22f));
    baseScale = 1;
}

void HeartsCard::Initialize(const HsCardId& cardId, const cards::CardSettings* settings)
{
    SceneCard::Initialize(cardId, settings);
    SetRevealed(false);
    SetCanInteract(false);
    auto info = InfoOf(cardId);
    if (alwaysUseSuitIconForIllustration)
        cardProps_.Show(info.number, info.suit, cards::SuitPicture(info.suit));
    else
        cardProps_.Show(info.number, info.suit);
}

void HeartsCard::SetSortingOrderIn(int baseSortingOrder, float delay)
{
    // The order is captured by value, because the call runs after this method has returned.
    auto reorder = [this, baseSortingOrder] { SetSortingOrder(baseSortingOrder); };
    GameTween::DelayedCall(*this, reorder, delay).SetId(CardId());
}

}  // namespace lumidor::hearts
