/*
 * Lays out hands and moves their cards when these are dealt, passed, rearranged or won in a trick.
 * Dealing, passing and rearranging end in AnimateCardsToPlacement, which asks the virtual
 * CardCentres for the places along the hand; the person's hand overrides that and the sorting, and
 * so reuses the rest. Dimming is shared state: the methods that decide what can be picked set it,
 * and the next layout reads it to share out the room.
 */
#include "games/cards/hearts/cards/hands.h"

#include <span>

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/scene_util.h"

namespace lumidor::hearts {

void HeartsPlayerHand::Clear()
{
    HeartsCardPlacement::Clear();
    StandOutCards.clear();
}

void HeartsPlayerHand::AddStandOut(HsPassCards passCards)
{
    for (HsCardId id : passCards.Cards()) StandOutCards.push_back(id);
}

void HeartsPlayerHand::SortCards()
{
    std::ranges::sort(Cards, {}, &HsCardId::Index);
}

std::vector<int> HeartsPlayerHand::OrdersFor(const HsCards& cardIds) const
{
    // Steps by the orders that one card uses, so the parts of neighbours don't mix: with a base of
    // 0 the third card gets 8.
    return Map(cardIds,
               [&](HsCardId, int i) { return baseSortingOrder + HeartsCard::SortingOrdersUsed * i; });
}

std::vector<float> HeartsPlayerHand::CardCentres(const HsCards& cardIds) const
{
    // Centred on the hand: three cards at an offset of 34 lie at -34, 0 and 34.
    return Map(cardIds, [&](HsCardId, int i) { return cardOffset * (i - (cardIds.size() - 1) / 2.f); });
}

float HeartsPlayerHand::AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous)
{
    return AnimateCardsToPlacement(cardIds, delay, simultaneous, OrdersFor(cardIds));
}

float HeartsPlayerHand::AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous,
                                                const std::vector<int>& sortingOrders)
{
    auto centres = CardCentres(cardIds);
    // With the default settings, four players and 13 tricks this is (1.325 - 0.5 - 0.045) / 13 =
    // 0.06 s between cards.
    float stagger = simultaneous ? 0 : cardManager.fxSettings.DelayBetweenCardDeal(), arrival = 0;
    for (int i = 0; i < int(cardIds.size()); ++i) {
        auto& card = CardOf(cardIds[i]);
        if (!isHandRevealed) card.SetCanInteract(false);
        Vec2 offset{centres[i], Contains(StandOutCards, cardIds[i]) ? standOutOffset : 0};
        arrival =
            AnimateCardTo(card, sortingOrders[i], cardManager.PoseOf(object, offset), delay + stagger * i);
    }
    return arrival;
}

float HeartsPlayerHand::PassCardsAnimated(HsPassCards sending, HsPassCards receiving, float delay)
{
    Append(receiving.Cards());
    // The orders are counted while the hand holds both the cards it sends and those it receives,
    // so a card on its way out keeps its place among the others. Cards that stay take their order
    // now, while received ones take theirs during the flight. The orders list skips the sent cards
    // just as the erase below does, so both lists still match by position.
    std::vector<int> all = OrdersFor(Cards), orders;
    for (int i = 0; i < int(Cards.size()); ++i) {
        if (!receiving.Contains(Cards[i])) CardOf(Cards[i]).SetSortingOrder(all[i]);
        if (!sending.Contains(Cards[i])) orders.push_back(all[i]);
    }
    std::erase_if(Cards, [&](HsCardId id) { return sending.Contains(id); });
    cardManager.PlayMoveCardsSfx(HsPassCards::NCards);
    return AnimateCardsToPlacement(Cards, delay, false, orders);
}

float HeartsPlayerHand::AnimateDiscards(const HsCards& cardIds, float delay)
{
    float arrival = 0;
    for (HsCardId id : cardIds) arrival = AnimateDiscard(CardOf(id), delay);
    // The sound waits as long as the cards do. The count is copied, since the list may be gone by
    // then.
    DoAfterDelay(
        *this, delay, [this, count = int(cardIds.size())] { cardManager.PlayMoveCardsSfx(count); }, true);
    return arrival;
}

float HeartsPlayerHand::AnimateDiscard(HeartsCard& card, float delay)
{
    if (!discardLoc) {
        Log::Error("Can't discard to " + object.name + " because it doesn't have a discardLoc");
        return 0;
    }
    card.SetCanInteract(false);
    return AnimateCardTo(card, baseSortingOrder, cardManager.PoseOf(*discardLoc), delay,
                         cardManager.fxSettings.discardCurve);
}

// --- the person's fan ---------------------------------------------------------------------------------

void HeartsUserHand::SetLayoutWidth(float width)
{
    if (std::exchange(layoutWidth, width) == width) return;
    // Puts the cards straight at their new centres. The animation that follows then has no
    // sideways way left to go, and only lifts the cards that stand out.
    for (int i = 0; float centre : CardCentres(Cards))
        CardOf(Cards[i++]).object.SetAt(cardManager.PoseOf(object, {centre, 0}).position);
    AdjustCardsAnimated();  // replaces the flights to the old places
}

void HeartsUserHand::SetCanInteract(HsCardId cardId, bool canInteract)
{
    CardOf(cardId).SetCanInteract(canInteract);
    // CardCentres reads the dimming, so the widths in the fan follow only when the cards are next
    // laid out.
    CardOf(cardId).SetDimmed(!canInteract);
}

void HeartsUserHand::SetAllCanInteract(bool canInteract)
{
    for (HsCardId id : Cards) SetCanInteract(id, canInteract);
    SortCards();
}

void HeartsUserHand::SetValidPlayCardsCanInteract(const HsGame& game)
{
    for (HsCardId id : Cards) SetCanInteract(id, game.IsValidPlay(id));
    SortCards();
}

int HeartsUserHand::SuitSortValue(HsSuit suit) const
{
    switch (suit) {
        case HsSuit::Hearts: return heartsSortValue;
        case HsSuit::Diamonds: return diamondsSortValue;
        case HsSuit::Clubs: return clubsSortValue;
        case HsSuit::Spades: return spadesSortValue;
    }
    return -1;
}

void HeartsUserHand::SortCards()
{
    // With the default sort values the fan runs clubs, diamonds, spades, hearts, and by rank
    // within a suit.
    std::ranges::sort(Cards, {}, [&](HsCardId id) { return std::pair(SuitSortValue(id.Suit), id.Rank); });
}

float HeartsUserHand::AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool simultaneous,
                                              const std::vector<int>& sortingOrders)
{
    float arrival = HeartsPlayerHand::AnimateCardsToPlacement(cardIds, delay, simultaneous, sortingOrders);
    for (HsCardId id : cardIds)
        if (CardOf(id).CanInteract()) CardOf(id).front->tag = "Playable";  // for scripts
    return arrival;
}

// Shares the width that is still free among the enabled or the dimmed cards that don't show whole yet.
void HeartsUserHand::Spread(Layout& layout, bool enabledCards) const
{
    // The last card is left out because it shows whole already. The list must not be empty, which
    // CardCentres sees to.
    auto covered = std::span(layout.Cards).first(layout.Cards.size() - 1);
    float free = std::max(0.f, layoutWidth - 2 * sideMargin - layout.usedVisibleSpace);
    auto count = std::ranges::count(covered, enabledCards, &CardLayout::isEnabled);
    for (auto& card : covered) {
        if (card.isEnabled != enabledCards) continue;
        // Both free and count are fixed before the loop, so each card of the group is offered the
        // same share. Take cards 100 wide, 13 in the hand, 4 enabled and 8 dimmed among the
        // covered ones: 970 - 340 leaves 630, the enabled ones are capped at 60 more each, and the
        // dimmed ones then share 390, or 48.75 each.
        float more = std::min(free / count, layout.CardWidth * maxCardVisibleRatio - card.visibleSpace);
        card.visibleSpace += more;
        layout.usedVisibleSpace += more;
    }
}

std::vector<float> HeartsUserHand::CardCentres(const HsCards& cardIds) const
{
    if (cardIds.empty()) return {};
    float width = HeartsCardManager::CardWidth * cardScale, least = width * minCardVisibleRatio;
    Layout layout{.usedVisibleSpace = least * (cardIds.size() - 1) + width, .CardWidth = width};
    for (HsCardId id : cardIds) layout.Cards.push_back({!CardOf(id).IsDimmed(), least});
    layout.Cards.back().visibleSpace = width;  // no card covers it
    // The enabled cards come first, so the dimmed ones get only what is left over.
    Spread(layout, true);
    Spread(layout, false);

    float left = -layout.usedVisibleSpace / 2;
    return Map(layout.Cards, [&](CardLayout card, int) {
        // Moves left on to the next card and uses its old value. Half of the full width is added,
        // not half of the visible part, because the card goes on beneath its neighbour.
        return std::exchange(left, left + card.visibleSpace) + width / 2;
    });
}

}  // namespace lumidor::hearts
