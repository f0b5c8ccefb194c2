/*
 * Picks the card for one turn from the blackboard's estimates, which it reads but never changes.
 * The hand is ranked once on construction; the rules then search that ranking or a single suit,
 * from the front for high cards and likely winners, from the back for low ones. There are two
 * entries, one that avoids points and one that tries for all of them, and the second falls back on
 * the first when the trick does not suit it.
 */
#include "games/cards/hearts/ai/card_choice.h"

#include <ranges>

#include "games/cards/hearts/ai/advanced_player.h"

namespace lumidor::hearts {
namespace {

constexpr HsCardId queen = HsCardId::QueenOfSpades;

std::optional<HsCardId> First(const auto& cards, auto condition)
{
    for (HsCardId card : cards)
        if (condition(card)) return card;
    return {};
}

std::optional<HsCardId> Last(const HsCards& cards, auto condition)
{
    return First(cards | std::views::reverse, condition);
}

auto OfSuit(HsSuit suit)
{
    return [suit](HsCardId card) { return card.Suit == suit; };
}

}  // namespace

// The ranking reads trick_, and members are initialized in the order of their declaration, so
// trick_ must stay declared before ranked_. Blackboard, player and trick are held by reference and
// must outlive this object.
CardChoice::CardChoice(const HsAiBlackboard& blackboard, const HsGame& game, const HsPlayerState& player)
    : blackboard_(blackboard),
      player_(player),
      trick_(*game.CurrentTrick()),
      areHeartsBroken_(game.CurrentRound->AreHeartsBroken),
      ranked_(blackboard.CreateHandSortedByProbabilityToWin(player, trick_))
{}

// --- avoiding points ----------------------------------------------------------------------------------

HsCardId CardChoice::PickCardAvoidingPoints() const
{
    if (trick_.IsFirstTrick()) return InFirstTrick();
    auto lead = trick_.LeadCard();
    if (!lead) return blackboard_.HasQueenOfSpades ? LeadWithTheQueenInHand() : LeadToLose();
    return Holds(lead->Suit) ? Follow(lead->Suit) : Discard();
}

// No points can fall, so this is the moment to lose a high card.
HsCardId CardChoice::InFirstTrick() const
{
    using enum HsSuit;
    if (!trick_.LeadCard()) return HsCardId::TwoOfClubs;
    if (Holds(Clubs)) return Highest(Clubs);
    if (blackboard_.HasQueenOfSpades)
        return Holds(Diamonds) ? Highest(Diamonds) : LowestSpadeSparingTheQueen();
    // Without her, an ace or king of spades is a danger, since it could win the trick in which she
    // falls.
    if (auto spade = SpadeAboveTheQueen()) return *spade;
    // Highest() needs a suit that is held: with no clubs, diamonds or spades, the hand can only be
    // hearts.
    if (!Holds(Diamonds)) return Highest(Holds(Spades) ? Spades : Hearts);
    return Highest(Holds(Spades) && Highest(Spades).Rank > Highest(Diamonds).Rank ? Spades : Diamonds);
}

// Empties the shortest suit, on which the queen can then be dropped.
HsCardId CardChoice::LeadWithTheQueenInHand() const
{
    for (HsSuit suit : blackboard_.HeartsDiamondsClubsSortedByNCards)
        if (Holds(suit) && MayLead(suit)) return Highest(suit);
    // Reached when spades are all that may be led.
    return LowestSpadeSparingTheQueen();
}

HsCardId CardChoice::LeadToLose() const
{
    auto loses = [&](HsCardId card) {
        return (!card.IsHeart() || areHeartsBroken_) &&
               ChanceToWin(card) < HsAdvancedAi::ProbabilityThreshold;
    };
    // The losers in ranked_ run downward by rank, so the first match is the highest card that
    // still loses. If every card may win, the least likely winner is led.
    return First(ranked_, loses).value_or(LeastLikelyToWinAsLead());
}

HsCardId CardChoice::Discard() const
{
    if (blackboard_.HasQueenOfSpades) return queen;
    // Once the queen has been played, a high spade is no longer worth getting rid of first.
    if (auto spade = SpadeAboveTheQueen(); spade && !blackboard_.HasBeenPlayed(queen)) return *spade;
    // Off suit no card can win, so the whole ranking is by rank and its front is the highest card.
    return Holds(HsSuit::Hearts) ? Highest(HsSuit::Hearts) : ranked_.front();
}

HsCardId CardChoice::Follow(HsSuit lead) const
{
    bool isLast = trick_.PlayedCards.size() == HsLib::PlayerCount - 1;
    // A queen that wins is the worst card there is, even in a trick without points.
    auto sparesTheQueen = [lead](HsCardId card) { return card.Suit == lead && card != queen; };
    if (isLast && trick_.Points() == 0) {
        if (Highest(lead) != queen || ChanceToWin(queen) == 0) return Highest(lead);
        return First(blackboard_.SortedHand[lead], sparesTheQueen).value_or(queen);
    }
    if (!isLast && blackboard_.HasQueenOfSpades) {
        if (lead == HsSuit::Spades && ChanceToWin(queen) <= HsAdvancedAi::ProbabilityThreshold) return queen;
        return First(ranked_, sparesTheQueen).value_or(queen);
    }
    HsCards losers = Losers(lead);
    // Goes as high as it can without winning. If each card of the suit may win, the back of the
    // ranking has the smallest chance.
    return losers.empty() ? Last(ranked_, sparesTheQueen).value_or(queen) : losers.front();
}

// --- shooting the moon --------------------------------------------------------------------------------

HsCardId CardChoice::PickCardTryForMoonShot() const
{
    auto lead = trick_.LeadCard();
    return lead ? FollowForMoonShot(lead->Suit) : LeadForMoonShot();
}

// The lead that is likeliest to bring in hearts, among the suits on which the queen won't fall.
HsCardId CardChoice::LeadForMoonShot() const
{
    std::optional<HsCardId> best;
    float bestScore = 0;
    for (HsSuit suit : HsLib::AllSuits) {
        if (!Holds(suit) || !MayLead(suit) ||
            blackboard_.PlayProbabilityOfOthers(player_.Id, suit, queen) > HsAdvancedAi::ProbabilityThreshold)
            continue;
        HsCardId card = First(ranked_, OfSuit(suit)).value();
        // A chance of 0.8 with 0.5 hearts expected scores 0.4 and is led; 0.5 with 0.3 scores
        // 0.15, under the minimum of 0.2, and a likely loser is led instead. On equal scores the
        // earlier suit stays.
        float score = ChanceToWin(card) * blackboard_.ExpectedPoints(player_.Id, suit);
        if (best && score <= bestScore) continue;
        best = card;
        bestScore = score;
    }
    if (!best) return PickCardAvoidingPoints();
    return bestScore >= HsAdvancedAi::ProbabilityToWinExpectedPointsMin ? *best : LeastLikelyToWinAsLead();
}

HsCardId CardChoice::FollowForMoonShot(HsSuit lead) const
{
    HsCards losers = Losers(lead);
    if (losers.empty() || trick_.QueenOfSpadesPlayed ||
        blackboard_.PlayProbability(player_.Id, trick_, queen) >= HsAdvancedAi::ProbabilityThreshold)
        return PickCardAvoidingPoints();
    float expected = blackboard_.ExpectedPoints(player_.Id, trick_);
    bool bringsPoints = trick_.Points() > 0 || (expected >= HsAdvancedAi::ExpectedPointsMin &&
                                                expected <= HsAdvancedAi::ExpectedPointsMax);
    // Nothing to gain here, so the lowest card goes and the higher ones are kept.
    if (!bringsPoints) return losers.back();
    if (ChanceToWin(losers.front()) >= HsAdvancedAi::ProbabilityThreshold) return losers.front();
    return MayLead(lead) ? losers.back() : PickCardAvoidingPoints();
}

// --- looking at the hand ------------------------------------------------------------------------------

HsCardId CardChoice::LowestSpadeSparingTheQueen() const
{
    // Both callers hold the queen, so the fallback is a card in the hand.
    return Last(blackboard_.SortedHand[HsSuit::Spades], [](HsCardId card) { return card != queen; })
        .value_or(queen);
}

std::optional<HsCardId> CardChoice::SpadeAboveTheQueen() const
{
    return First(blackboard_.SortedHand[HsSuit::Spades],
                 [](HsCardId card) { return card.Rank > queen.Rank; });
}

HsCardId CardChoice::LeastLikelyToWinAsLead() const
{
    // The value exists for any hand that is not empty: if no other suit is left, MayLead allows
    // hearts.
    return Last(ranked_, [&](HsCardId card) { return MayLead(card.Suit); }).value();
}

HsCards CardChoice::Losers(HsSuit suit) const
{
    return blackboard_.SortSuitOnConditionalPWin(player_, trick_, suit, HsAdvancedAi::ProbabilityThreshold);
}

bool CardChoice::MayLead(HsSuit suit) const
{
    return suit != HsSuit::Hearts || areHeartsBroken_ || player_.HasOnlyInHand(HsSuit::Hearts);
}

}  // namespace lumidor::hearts
