/*
 * Plays a turn in two stages: the blackboard turns the hand, the pass and the current trick into
 * estimates, then CardChoice picks by one of two sets of rules, for avoiding points or for taking
 * them all. The blackboard lives on between turns and is emptied in the first trick of a round.
 */
#include "games/cards/hearts/ai/advanced_player.h"

#include <ranges>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "games/cards/hearts/ai/card_choice.h"
#include "games/cards/hearts/ai/simple_players.h"
#include "games/cards/hearts/core/saved_game.h"

namespace lumidor::hearts {

HsCardId HsAdvancedAi::PickCard(const HsGame& game, HsPlayerState& player)
{
    if (game.CurrentTrick()->IsFirstTrick()) blackboard_ = {};  // what was played in earlier rounds is back
    // EvaluateHand may reset the distribution, so the current trick is entered after it.
    // CardChoice ranks the hand on construction, so it comes last.
    blackboard_.EvaluateHand(player.Hand, player.Id, player.PassCards, game.CurrentRound->PassRule);
    blackboard_.UpdateCardDistribution(game);
    CardChoice choice(blackboard_, game, player);
    HsCardId card =
        ShouldAvoidMoonShot(player.Id) ? choice.PickCardAvoidingPoints() : choice.PickCardTryForMoonShot();
    if (game.IsValidPlay(card)) return card;
    Log::Error(Format("{0}({1}, {2}) picked {3}, but it was not a valid play.", "HsAdvancedAi", player.Id,
                      player.Name, card));
    return HsAi::PickFirstValidPlay(game, player.Hand).value();
}

bool HsAdvancedAi::ShouldAvoidMoonShot(HsPlayerId me) const
{
    constexpr int fullTrick = HsLib::PlayerCount;
    return HasTakenPointsBesidesMe(me) || blackboard_.NumberOfPointCardsTakenBy(me) < fullTrick;
}

bool HsAdvancedAi::HasTakenPointsBesidesMe(HsPlayerId me) const
{
    return std::ranges::any_of(HsPlayerId::AllPlayerIds, [&](HsPlayerId other) {
        return other != me && blackboard_.NumberOfPointCardsTakenBy(other) > 0;
    });
}

HsPassCards HsAdvancedAi::PickPassCards(const HsPlayerState& player, HsPassRule)
{
    constexpr int spadesThatGuardTheQueen = 5;
    blackboard_.EvaluateHand(player.Hand, player.Id);
    // The queen is one of the five: with Q 9 7 5 2 four other spades can be played before her, and
    // they also assure three cards to pass.
    if (blackboard_.HasQueenOfSpades &&
        player.CardsOfSuitInHandCount(HsSuit::Spades) >= spadesThatGuardTheQueen)
        return HsPassCards::FirstThreeOf(PassFromBehindTheQueen());

    HsCards picks;
    for (HsCardId card : {HsCardId::QueenOfSpades, HsCardId::AceOfSpades, HsCardId::KingOfSpades})
        if (player.HasCard(card)) picks.push_back(card);
    bool keepsClub = blackboard_.NumberOfCardsPerSuit[HsSuit::Clubs] < 2;  // for the first trick
    for (HsRank rank : HsLib::AllRanks | std::views::reverse)
        for (HsSuit suit : HsLib::HeartsDiamondsClubs)
            if (player.HasCard({suit, rank}) && !(suit == HsSuit::Clubs && keepsClub))
                picks.push_back({suit, rank});
    // Spades below the queen are not picked here, so J to 2 of spades with one club and two
    // diamonds yields only two picks, and the hand as it lies is used instead.
    return HsPassCards::FirstThreeOf(picks.size() >= HsPassCards::NCards ? picks : player.Hand);
}

// The shortest suit, so that the queen can soon be dropped on it, and then high spades. One club stays.
HsCards HsAdvancedAi::PassFromBehindTheQueen() const
{
    HsSuit shortest = blackboard_.HeartsDiamondsClubsSortedByNCards.front();
    HsCards picks = blackboard_.SortedHand[shortest];
    if (shortest == HsSuit::Clubs && !picks.empty()) picks.pop_back();
    for (HsCardId spade : blackboard_.SortedHand[HsSuit::Spades])
        if (spade != HsCardId::QueenOfSpades) picks.push_back(spade);
    return picks;
}

void HsAdvancedAi::TrickCompleted(const HsGame& game, const HsPlayerState& player)
{
    // Also marks the cards that fell after my own turn; these flags outlast a reset of the
    // distribution by EvaluateHand.
    blackboard_.UpdateCardDistribution(game);
    blackboard_.EvaluateHand(player.Hand, player.Id, player.PassCards, game.CurrentRound->PassRule);
    blackboard_.TrickCompleted(*game.CurrentTrick());
}

FlatAi HsAdvancedAi::Deflate() const
{
    return {HsAiKind::Advanced, HsAiBlackboard::FlatBlackboard::Deflate(blackboard_)};
}

}  // namespace lumidor::hearts
