/*
 * Keeps the chance that each seat holds each card and derives all estimates from it. EvaluateHand
 * sets the chances for a full hand or a known pass, UpdateCardDistribution corrects them by what
 * the current trick shows, and the estimates only read them. These build on each other: single
 * chances give the chance to follow suit and the expected length of a suit, those give the chance
 * that a card is played, and sums of that give the expected hearts. Cards are treated as
 * independent of one another, so the results are approximations.
 */
#include "games/cards/hearts/ai/blackboard.h"

#include <cmath>

#include "games/cards/hearts/ai/advanced_player.h"

namespace lumidor::hearts {
namespace {

constexpr float threshold = HsAdvancedAi::ProbabilityThreshold;
constexpr int nOthers = HsLib::PlayerCount - 1;

// Meant for my own turn: with one card on the table two players still follow, with three none. A
// full trick gives -1, for which the loops below do not run.
int PlayersAfterMe(const HsTrick& trick)
{
    return nOthers - int(trick.PlayedCards.size());
}

}  // namespace

void PlayerCardDistribution::SetHolder(HsCardId card, std::optional<HsPlayerId> holder)
{
    // An empty holder equals no player, so a played card gets 0 at every seat.
    for (HsPlayerId player : HsPlayerId::AllPlayerIds) (*this)(player, card) = holder == player;
}

std::optional<PlayerCardDistribution> PlayerCardDistribution::FromFlatArray(std::span<const float> values)
{
    // One NaN would spread through the sums and products and spoil the order that the sorts rely
    // on, so the array is refused as a whole.
    if (values.size() != NValues || !std::ranges::all_of(values, [](float p) { return std::isfinite(p); }))
        return {};
    PlayerCardDistribution distribution;
    std::ranges::copy(values, distribution.values_.begin());
    return distribution;
}

HsAiBlackboard::FlatBlackboard HsAiBlackboard::FlatBlackboard::Deflate(const HsAiBlackboard& blackboard)
{
    // The fields about the hand are not saved: after Inflate, EvaluateHand has to run before they
    // are read.
    auto& flags = blackboard.cardPlayedFlags_;
    auto& counts = blackboard.numberOfPointCardsTaken_;
    return {std::vector(flags.begin(), flags.end()), blackboard.cardDist_.ToFlatArray(),
            std::vector(counts.begin(), counts.end())};
}

std::optional<HsAiBlackboard> HsAiBlackboard::FlatBlackboard::Inflate() const
{
    auto distribution = PlayerCardDistribution::FromFlatArray(PlayerCards);
    // The targets are arrays of fixed size, so a longer list would be copied past their end.
    if (!distribution || CardPlayedFlags.size() != HsCardId::NCards ||
        NPointCardsTaken.size() != HsLib::PlayerCount)
        return {};
    HsAiBlackboard blackboard;
    blackboard.cardDist_ = *distribution;
    std::ranges::copy(CardPlayedFlags, blackboard.cardPlayedFlags_.begin());
    std::ranges::copy(NPointCardsTaken, blackboard.numberOfPointCardsTaken_.begin());
    return blackboard;
}

// --- learning -----------------------------------------------------------------------------------------

void HsAiBlackboard::EvaluateHand(const HsCards& hand, HsPlayerId me, std::optional<HsPassCards> passed,
                                  std::optional<HsPassRule> rule)
{
    HasQueenOfSpades = std::ranges::count(hand, HsCardId::QueenOfSpades) > 0;
    GroupCardsBySuit(hand);
    SortSuitsOnNumberOfCards();
    bool knowsOfPass = passed && rule;
    // Without a known pass, a call in mid-round leaves the learned chances alone and renews only
    // the suits.
    if (knowsOfPass || hand.size() == HsLib::TricksPerRound) ResetDistribution(hand, me);
    if (knowsOfPass && rule != HsPassRule::NoPassing)
        for (HsCardId card : passed->Cards()) cardDist_.SetHolder(card, me.NextByPassRule(*rule));
}

void HsAiBlackboard::GroupCardsBySuit(const HsCards& hand)
{
    SortedHand = {};
    for (HsCardId card : hand) SortedHand[card.Suit].push_back(card);
    for (HsSuit suit : HsLib::AllSuits) {
        // Others rely on this order: CardChoice takes the front as the highest card, and the pass
        // drops the back as the lowest club.
        std::ranges::sort(SortedHand[suit], HsCardId::Descending);
        NumberOfCardsPerSuit[suit] = int(SortedHand[suit].size());
    }
}

void HsAiBlackboard::SortSuitsOnNumberOfCards()
{
    HeartsDiamondsClubsSortedByNCards.assign(HsLib::HeartsDiamondsClubs.begin(),
                                             HsLib::HeartsDiamondsClubs.end());
    // Stable, so suits of equal length keep the order of HeartsDiamondsClubs.
    std::ranges::stable_sort(HeartsDiamondsClubsSortedByNCards, {},
                             [&](HsSuit suit) { return NumberOfCardsPerSuit[suit]; });
}

void HsAiBlackboard::ResetDistribution(const HsCards& hand, HsPlayerId me)
{
    for (HsPlayerId player : HsPlayerId::AllPlayerIds)
        for (HsCardId card : HsCardId::AllCardIds) cardDist_(player, card) = player == me ? 0 : 1.f / nOthers;
    for (HsCardId card : hand) cardDist_.SetHolder(card, me);
}

void HsAiBlackboard::UpdateCardDistribution(const HsGame& game)
{
    auto& plays = game.CurrentTrick()->PlayedCards;
    // All cards on the table leave the distribution before any void is noted, so that NoteVoid
    // moves only shares of cards that are still held. A second call for the same trick changes
    // nothing more, as the void player's shares are 0 by then.
    for (auto play : plays) {
        cardPlayedFlags_[play.CardId.Index()] = true;
        cardDist_.SetHolder(play.CardId, std::nullopt);
    }
    for (auto play : plays)
        if (play.Suit() != plays[0].Suit()) NoteVoid(play.PlayerId, plays[0].Suit());
}

// The player's share of each card of the suit goes to the others.
void HsAiBlackboard::NoteVoid(HsPlayerId player, HsSuit suit)
{
    for (HsRank rank : HsLib::AllRanks) {
        HsCardId card{suit, rank};
        // The share is split in proportion to what the others have, which keeps the sum at 1: from
        // 1/3 each, the two others get 1/3 + 1/3 * (1/3) / (2/3) = 1/2. A seat at 0, such as mine,
        // stays at 0.
        float share = std::exchange(cardDist_(player, card), 0);
        // With a share of 1 nobody else has a claim, and the division below would be by zero.
        if (std::abs(1 - share) < 1e-6f) continue;  // a card that we passed, and that has been played since
        for (HsPlayerId other : HsPlayerId::AllPlayerIds)
            cardDist_(other, card) += share * (cardDist_(other, card) / (1 - share));
    }
}

void HsAiBlackboard::TrickCompleted(const HsTrick& trick)
{
    // Counts cards and not points, so the queen adds 1. The winner's former count is replaced, not
    // added to.
    if (auto winner = trick.Winner())
        numberOfPointCardsTaken_[*winner] = trick.Hearts + trick.QueenOfSpadesPlayed;
}

// --- estimates ----------------------------------------------------------------------------------------

float HsAiBlackboard::ExpectedNumberOfCardsOfSuit(HsPlayerId player, HsSuit suit) const
{
    float sum = 0;
    for (HsRank rank : HsLib::AllRanks) sum += cardDist_(player, {suit, rank});
    return sum;
}

float HsAiBlackboard::ProbabilityPlayerCanMatchSuit(HsPlayerId player, HsSuit suit) const
{
    float holdsNone = 1;
    // Three cards at 1/3 each give 1 - (2/3)^3, about 0.7.
    for (HsRank rank : HsLib::AllRanks) holdsNone *= 1 - cardDist_(player, {suit, rank});
    return 1 - holdsNone;
}

float HsAiBlackboard::ProbabilityPlayerHasHigherCard(HsPlayerId player, HsCardId card) const
{
    float higher = 0, lower = 0;
    for (HsRank rank : HsLib::AllRanks)
        (rank > card.Rank ? higher : lower) += cardDist_(player, {card.Suit, rank});
    // The part of the player's expected cards in the suit that beats this one: 0.5 higher and 1.5
    // lower give 0.25. It says nothing of whether the player has the suit at all, so callers
    // multiply it by that chance. An empty suit gives 0 instead of 0/0.
    return higher + lower == 0 ? 0 : higher / (higher + lower);
}

float HsAiBlackboard::ProbabilityToWinTrickWithCard(HsPlayerId me, const HsTrick& trick, HsCardId card) const
{
    // The best play so far is of the suit led, so a card of another suit cannot win whatever its
    // rank.
    if (auto best = trick.WinningPlay; best && (best->Suit() != card.Suit || best->CardId.Rank > card.Rank))
        return 0;
    // Each player still to come must fail to beat the card. Two players with a higher card at 0.25
    // and the suit at 0.8 leave (1 - 0.2)^2 = 0.64; for the last player the chance stays 1.
    float chance = 1;
    for (int away = 1; away <= PlayersAfterMe(trick); ++away) {
        HsPlayerId next = me.NextClockwise(away);
        chance *=
            1 - ProbabilityPlayerHasHigherCard(next, card) * ProbabilityPlayerCanMatchSuit(next, card.Suit);
    }
    return chance;
}

// A player is taken to pick evenly among the cards of the lead suit, or among all others when it has none.
float HsAiBlackboard::PlayProbability(HsPlayerId player, HsSuit lead, HsCardId card) const
{
    float holds = cardDist_(player, card);
    if (holds <= threshold) return 0;
    bool follows = card.Suit == lead;
    float canMatch = ProbabilityPlayerCanMatchSuit(player, lead);
    // Off suit, the card can fall only when the player is out of the lead. Held at 1/3, with a
    // chance of 0.75 to follow and 5 other cards expected, it falls with 1/3 * 0.25 / 5, about
    // 0.017.
    float occasion = follows ? canMatch : 1 - canMatch, choices = 0;
    for (HsSuit suit : HsLib::AllSuits)
        if ((suit == lead) == follows) choices += ExpectedNumberOfCardsOfSuit(player, suit);
    return occasion >= threshold && choices >= threshold ? holds * occasion / choices : 0;
}

float HsAiBlackboard::PlayProbabilityOfNext(int nPlayers, HsPlayerId me, HsSuit lead, HsCardId card) const
{
    float sum = 0;
    // Only one seat can hold the card, so the chances exclude each other and may be added.
    for (int away = 1; away <= nPlayers; ++away) sum += PlayProbability(me.NextClockwise(away), lead, card);
    return sum;
}

float HsAiBlackboard::PlayProbabilityOfOthers(HsPlayerId me, HsSuit lead, HsCardId card) const
{
    return PlayProbabilityOfNext(nOthers, me, lead, card);
}

float HsAiBlackboard::PlayProbability(HsPlayerId me, const HsTrick& trick, HsCardId card) const
{
    // Needs a card on the table: value() throws on an empty trick.
    return PlayProbabilityOfNext(PlayersAfterMe(trick), me, trick.LeadCard().value().Suit, card);
}

float HsAiBlackboard::ExpectedPointsOfNext(int nPlayers, HsPlayerId me, HsSuit lead) const
{
    float sum = 0;
    // The sum of the chances is the expected number of hearts and may exceed 1. The queen of
    // spades is not in it; CardChoice asks for her separately.
    for (HsRank rank : HsLib::AllRanks)
        sum += PlayProbabilityOfNext(nPlayers, me, lead, {HsSuit::Hearts, rank});
    return sum;
}

float HsAiBlackboard::ExpectedPoints(HsPlayerId me, HsSuit lead) const
{
    return ExpectedPointsOfNext(nOthers, me, lead);
}

float HsAiBlackboard::ExpectedPoints(HsPlayerId me, const HsTrick& trick) const
{
    return ExpectedPointsOfNext(PlayersAfterMe(trick), me, trick.LeadCard().value().Suit);
}

HsCards HsAiBlackboard::CreateHandSortedByProbabilityToWin(const HsPlayerState& player,
                                                           const HsTrick& trick) const
{
    constexpr float aboveEveryRank = 100;
    std::array<float, HsCardId::NCards> keys{};
    for (HsCardId card : player.Hand) {
        float chance = ProbabilityToWinTrickWithCard(player.Id, trick, card);
        // A chance of 0.3 becomes 100.3, above any rank, while a card that is taken to lose sorts
        // by its rank alone. So the front is the likeliest winner, and behind the winners the
        // losers run downward.
        keys[card.Index()] = chance > threshold ? chance + aboveEveryRank : float(card.Rank);
    }
    HsCards cards = player.Hand;
    std::ranges::stable_sort(cards, std::greater(), [&](HsCardId card) { return keys[card.Index()]; });
    return cards;
}

HsCards HsAiBlackboard::SortSuitOnConditionalPWin(const HsPlayerState& player, const HsTrick& trick,
                                                  HsSuit suit, float bound) const
{
    HsCards cards;
    // The bound itself is included. The result is empty when the suit is not held, or when each of
    // its cards is likelier to win than that.
    for (HsCardId card : player.Hand)
        if (card.Suit == suit && ProbabilityToWinTrickWithCard(player.Id, trick, card) <= bound)
            cards.push_back(card);
    std::ranges::sort(cards, HsCardId::Descending);
    return cards;
}

}  // namespace lumidor::hearts
