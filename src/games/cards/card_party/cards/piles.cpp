/*
 * Runs the hands, the discard pile and the draw pile by letting the base piles move the cards and
 * adding work before or after them. Before the base call sceneCards still holds the old set, after
 * it the new one, so the order of the two matters. The hands set glow, spacing and rows while they
 * arrange. The draw pile goes by cardCount_ instead and switches plain backs on and off to match
 * it.
 */
#include "games/cards/card_party/cards/piles.h"

#include "platform/draw/shape.h"

namespace lumidor::card_party {

using cards::CardTransition;

// --- a computer player's hand -------------------------------------------------------------------------

CardPartyCardPile::Cards CardPartyCardPile::TakeAllCards()
{
    // The glow has to go off while the card is still in sceneCards, since SetLastCardFx can't
    // reach it once it has left.
    SetLastCardFx(false);
    return CardPile::TakeAllCards();
}

SceneCard* CardPartyCardPile::TakeSceneCard(const CpCard& card)
{
    SetLastCardFx(false);
    return CardPile::TakeSceneCard(card);
}

CardPartyCardPile::Cards CardPartyCardPile::TakeSceneCards(const CpCards& cards)
{
    SetLastCardFx(false);
    return CardPile::TakeSceneCards(cards);
}

float CardPartyCardPile::PlaceSceneCards(const Cards& placedCards, float delay)
{
    // A lone card loses its glow here, because with a second one beside it SetLastCardFx would no
    // longer touch it.
    SetLastCardFx(false);
    return CardPile::PlaceSceneCards(placedCards, delay);
}

// Every take and placement ends here.
float CardPartyCardPile::ArrangeSceneCards(float initialDelay, const Cards& delayedCards)
{
    SetLastCardFx(LastCardEffectEnabled);
    // Up to six cards lie 46 apart; seven close up to 260 / 6, about 43. The max keeps the divisor
    // at one for a single card or none.
    layout->cardOffset = std::min(maxCardOffset, maxSpread / std::max(1, int(sceneCards.size()) - 1));
    return CardPile::ArrangeSceneCards(initialDelay, delayedCards);
}

void CardPartyCardPile::SetLastCardFx(bool show)
{
    // With no card or with several this does nothing, so callers needn't check the count.
    if (sceneCards.size() == 1) static_cast<CardPartyCard*>(sceneCards[0])->ShowLastCardFx(show);
}

// --- the person's hand --------------------------------------------------------------------------------

namespace {

constexpr int cardsPerRow = 13;
constexpr float rowPitch = 130;

// More than two rows shrink to the height of two.
float ScaleOfRows(int numRows)
{
    // One and two rows give 1, three give 406 / 536, about 0.76.
    return std::min(1.f, (cardSize.y + rowPitch) / (cardSize.y + rowPitch * (numRows - 1)));
}

int RowsFor(int numCards)
{
    // Smaller cards leave room for more in a row: 13 fit in one row and 26 in two, but three rows
    // hold 17 each, 51 in all. An empty hand still counts as one row.
    int numRows = 1;
    while (numRows * int(cardsPerRow / ScaleOfRows(numRows)) < numCards) ++numRows;
    return numRows;
}

}  // namespace

void CardPartyUserHand::SetInteractive(bool interactive)
{
    IsHandInteractive = DimNonInteractiveCardsWhenHandInteractive = interactive;
}

Transitions CardPartyUserHand::Transitions(float initialDelay, const Cards& delayedCards) const
{
    auto all = UserHand::Transitions(initialDelay, delayedCards);  // sorted
    int count = int(all.size()), numRows = RowsFor(count);
    float scale = ScaleOfRows(numRows);
    for (int row = 0; row < numRows && count > 0; ++row) {
        // Integer division spreads the cards so that rows differ by one at most: 15 cards in two
        // rows give 7 and 8.
        int first = count * row / numRows, end = count * (row + 1) / numRows;
        // The first row gets the largest y, and the rows lie evenly about zero: two rows at 65 and
        // -65 before scaling.
        ArrangeRow(std::span(all).subspan(first, end - first), rowPitch * ((numRows - 1) / 2.f - row), scale,
                   first);
    }
    return all;
}

// The row must not be empty, as its first and last cards give its middle. Transitions skips its
// loop for an empty hand.
void CardPartyUserHand::ArrangeRow(std::span<CardTransition> row, float y, float scale, int firstOrder) const
{
    layout->Arrange(row);
    float middle = object.ToLocal((row.front().position + row.back().position) / 2).x;
    for (auto& card : row) {
        // Centring and scaling happen in the hand's own space, so the rows shrink towards the
        // hand's origin and not the world's.
        card.position = object.ToWorld((object.ToLocal(card.position) + Vec3{-middle, y, 0}) * scale);
        card.scale *= scale;
        // Adds the number of cards in earlier rows, so that the order goes on from row to row.
        card.sortingOrder += firstOrder;
    }
}

// --- the discard pile ---------------------------------------------------------------------------------

CardPartyCard* CardPartyDiscardPile::TopCard() const
{
    return sceneCards.empty() ? nullptr : static_cast<CardPartyCard*>(sceneCards.back());
}

float CardPartyDiscardPile::PlaceSceneCard(SceneCard& placedCard, float delay)
{
    float seconds = PooledCardPile::PlaceSceneCard(placedCard, delay);
    // Comes after the placement because the surplus is counted with the new cards included.
    AdvanceStagger();
    return seconds;
}

float CardPartyDiscardPile::PlaceSceneCards(const Cards& placedCards, float delay)
{
    float seconds = PooledCardPile::PlaceSceneCards(placedCards, delay);
    AdvanceStagger();
    return seconds;
}

// So that the cards that stay keep their places when the lowest ones go back to the pool.
void CardPartyDiscardPile::AdvanceStagger()
{
    int numSlots = int(layout->staggerPositions.size()), surplus = int(sceneCards.size()) - keepActiveCount;
    // With four slots, a first slot of 3 and a surplus of 2, the next first slot is 1. Without
    // slots the remainder would divide by zero.
    if (numSlots > 0 && surplus > 0)
        layout->staggerFirstCard = (layout->staggerFirstCard + surplus) % numSlots;
}

void CardPartyDiscardPile::Arrange(std::span<CardTransition> transitions)
{
    PooledCardPile::Arrange(transitions);
    // Only the last card, the top one, stays bright. For an empty span the loop never gets to
    // back().
    for (auto& transition : transitions) transition.isDimmed = &transition != &transitions.back();
}

// --- the draw pile ------------------------------------------------------------------------------------

CardPartyDrawPile::CardPartyDrawPile()
{
    constexpr int numShown = 10;
    constexpr float thickness = 2;
    auto& stack = object.Add("Stack", {.scale = layout->cardScale});
    well_ = stack.Add(stackName, {.at = {0, -numShown * thickness}, .size = cardSize});
    well_->With<Shape>(Palette::ink.WithAlpha(0.1f), 28.f);
    // Backs are made from the bottom up, from y -18 to 0, above the well at -20.
    for (int i = 0; i < numShown; ++i)
        pileCards_.push_back(
            AddCardBack(stack, Format("{0}{1}", stackName, i), {0, (i + 1 - numShown) * thickness}));
    SetCardCount(numShown);
}

void CardPartyDrawPile::SetCardCount(int count)
{
    cardCount_ = count;
    UpdateStack();
}

void CardPartyDrawPile::UpdateStack()
{
    // The lowest backs stay longest: a count of 3 shows the first three, ten or more show all,
    // zero or less none.
    for (int i = 0; i < int(pileCards_.size()); ++i) pileCards_[i]->SetActive(i < cardCount_);
}

SceneObject* CardPartyDrawPile::PartAt(Vec3 worldPoint) const
{
    // The well is tried after the backs, so it answers when no active back is hit.
    auto isHit = [&](auto& part) { return part->IsActive() && part->WorldRect().Contains(worldPoint.xy()); };
    if (auto hit = std::ranges::find_if(pileCards_, isHit); hit != pileCards_.end()) return hit->get();
    return isHit(well_) ? well_.get() : nullptr;
}

CardPartyDrawPile::Cards CardPartyDrawPile::TakeSceneCards(const CpCards& cards)
{
    Cards taken = PooledCardPile::TakeSceneCards(cards);
    // Counts the cards that were really handed out, and the stack shrinks at once.
    SetCardCount(cardCount_ - int(taken.size()));
    for (auto* card : taken) {
        card->SetSortingOrder(card->SortingOrder() + sortOrderAnimationBoost_);
        // One that was reclaimed a moment ago still has the colour that was chosen for it.
        if (card->Card().IsWild()) static_cast<CardPartyCard*>(card)->InitWild();
    }
    return taken;
}

float CardPartyDrawPile::PlaceSceneCard(SceneCard& placedCard, float delay)
{
    return GrowAfter(PooledCardPile::PlaceSceneCard(placedCard, delay), 1);
}

float CardPartyDrawPile::PlaceSceneCards(const Cards& placedCards, float delay)
{
    return GrowAfter(PooledCardPile::PlaceSceneCards(placedCards, delay), int(placedCards.size()));
}

float CardPartyDrawPile::GrowAfter(float seconds, int numCards)
{
    // The count is right immediately, while the backs wait until the placed cards have had their
    // time to arrive. The delayed call reads cardCount_ when it runs, so changes made in between
    // are included.
    cardCount_ += numCards;
    GameTween::DelayedCall(
        *this, [this] { UpdateStack(); }, seconds);
    return seconds;
}

}  // namespace lumidor::card_party
