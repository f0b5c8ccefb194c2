/*
 * Two computer players that keep no memory between turns: one plays the first card of its hand
 * that the game allows, the other sorts the hand and then leaves the choice to the first. The
 * search for a valid card is shared, and the advanced player falls back on it too.
 */
#include "games/cards/hearts/ai/simple_players.h"

#include <stdexcept>

#include "foundation/text/format.h"
#include "games/cards/hearts/core/saved_game.h"

namespace lumidor::hearts {

std::optional<HsCardId> HsAi::PickFirstValidPlay(const HsGame& game, const HsCards& cards)
{
    for (HsCardId card : cards)
        if (game.IsValidPlay(card)) return card;
    return {};
}

HsCardId HsSimpleAi::PickCard(const HsGame& game, HsPlayerState& player)
{
    if (auto card = HsAi::PickFirstValidPlay(game, player.Hand)) return *card;
    // Having nothing to play means that the hand and the game disagree, so it is not passed over.
    throw std::logic_error(Format("No valid plays for {0}", player.Id));
}

HsPassCards HsSimpleAi::PickPassCards(const HsPlayerState& player, HsPassRule)
{
    return HsPassCards::FirstThreeOf(player.Hand);
}

FlatAi HsSimpleAi::Deflate() const
{
    return {.Kind = HsAiKind::Simple};
}

HsCardId HsSortAi::PickCard(const HsGame& game, HsPlayerState& player)
{
    // Sorts the player's own hand, which stays in this order after the call.
    std::ranges::sort(player.Hand, {}, &HsCardId::Index);
    return HsAi::SimpleAi->PickCard(game, player);
}

HsPassCards HsSortAi::PickPassCards(const HsPlayerState& player, HsPassRule)
{
    HsCards cards(player.Hand.rbegin(), player.Hand.rend());  // of equal ranks the later card goes first
    // Stable, so that the reversal above decides between equal ranks.
    std::ranges::stable_sort(cards, std::greater(), &HsCardId::Rank);
    return HsPassCards::FirstThreeOf(cards);
}

FlatAi HsSortAi::Deflate() const
{
    return {.Kind = HsAiKind::Sort};
}

}  // namespace lumidor::hearts
