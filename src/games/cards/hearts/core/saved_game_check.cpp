// Whether a restored game is one that the rules could have reached.
#include <bitset>

#include "foundation/log/enforce.h"
#include "games/cards/hearts/core/saved_game.h"

namespace lumidor::hearts {
namespace {

// Both ends count as valid. The default limit caps points, target score and round index far below
// the range of an int, so adding to them later cannot overflow.
bool IsUpTo(int value, int max = 100'000)
{
    return value >= 0 && value <= max;
}

// The comparison also covers the lengths, so a list with fewer or more than four players fails, as
// does one out of seat order. Seat 0 is the user and must have no AI; the other seats must have
// one.
bool SeatsFit(const HsGame& game)
{
    return std::ranges::equal(game.Players, HsPlayerId::AllPlayerIds, [](auto& player, HsPlayerId id) {
        return player.Id == id && bool(player.Ai) == (id != 0) && IsUpTo(player.Points);
    });
}

bool CountersFit(const HsGame& game, const HsRound& round)
{
    // With round.Index 2, NRoundsPlayed must be 2, or 3 once the round is complete. A complete
    // round with 2 also passes: its last trick is over but the round is not resolved yet. The pass
    // rule is compared as an int, because a stored number need not be one of the enum's values.
    return IsUpTo(game.TargetScore) && IsUpTo(round.Index) &&
           IsUpTo(round.NTricksPlayed, HsLib::TricksPerRound) &&
           IsUpTo(int(round.PassRule), int(HsPassRule::NoPassing)) &&
           (game.NRoundsPlayed == round.Index ||
            (game.NRoundsPlayed == round.Index + 1 && round.IsComplete())) &&
           std::ranges::all_of(round.PlayerStats,
                               [](auto& taken) { return IsUpTo(taken.HeartsTaken, HsLib::NHearts); });
}

bool CardsFit(const HsGame& game, const HsRound& round)
{
    // Cards on an unresolved trick still count as held, because NTricksPlayed rises only when the
    // trick is resolved. After 4 tricks each seat must account for 9 cards: 9 in hand, or 8 and
    // the one just played.
    auto* trick = game.CurrentTrick();
    bool isOpen = trick && !trick->IsResolved;
    HsCards cards = isOpen ? trick->Cards() : HsCards();
    for (auto& player : game.Players) {
        int held = int(player.Hand.size()) + (isOpen && trick->HasPlayed(player.Id));
        if (held != HsLib::TricksPerRound - round.NTricksPlayed) return false;
        cards.insert(cards.end(), player.Hand.begin(), player.Hand.end());
    }
    for (HsCardId card : round.Discards.value_or(HsCards())) cards.push_back(card);
    // A repeated card sets the same bit again, so 52 cards with one duplicate give a count of 51
    // and fail.
    std::bitset<HsCardId::NCards> seen;
    for (HsCardId card : cards) seen.set(card.Index());
    return seen.count() == cards.size();
}

bool TrickFits(const HsTrick& trick, const HsRound& round, HsPlayerId current)
{
    if (trick.PlayedCards.size() > HsLib::PlayerCount || (trick.IsResolved && !trick.IsComplete()))
        return false;
    // Resolving a trick counts it as played. The fifth trick has index 4, with NTricksPlayed 4
    // while it is open and 5 afterwards.
    if (trick.Index != round.NTricksPlayed - trick.IsResolved ||
        !IsUpTo(trick.Index, HsLib::TricksPerRound - 1))
        return false;
    // Playing the cards again derives the winner, the hearts and the queen afresh, to be compared
    // with the stored values. Anyone may lead; after that the seats must follow clockwise.
    // Starting from the current player lets an empty trick pass the last test.
    HsTrick replay;
    HsPlayerId last = current;
    for (auto play : trick.PlayedCards) {
        if (replay.LeadCard() && play.PlayerId != last.NextClockwise()) return false;
        replay.PlayCard(play);
        last = play.PlayerId;
    }
    // The turn may still be with whoever played last, or have moved on to the next seat.
    return replay.WinningPlay == trick.WinningPlay && replay.Hearts == trick.Hearts &&
           replay.QueenOfSpadesPlayed == trick.QueenOfSpadesPlayed &&
           (current == last || current == last.NextClockwise());
}

bool TurnFits(const HsGame& game, const HsRound& round)
{
    auto* trick = game.CurrentTrick();
    if (round.HasPassing() && round.PassPhaseComplete != game.Players[0].PassCards.has_value()) return false;
    // Until the pass is made there can be no trick, open or played.
    if (round.HasPassing() && !round.PassPhaseComplete) return !trick && round.NTricksPlayed == 0;
    if (trick && !TrickFits(*trick, round, game.CurrentPlayer().Id)) return false;
    // Before the first card of the round, the turn must lie with the holder of the two of clubs.
    bool hasBegun = round.NTricksPlayed > 0 || (trick && trick->LeadCard());
    return hasBegun || game.CurrentPlayer().HasCard(HsCardId::TwoOfClubs);
}

}  // namespace

bool IsPlayable(const HsGame& game)
{
    // Throws std::bad_optional_access for a game without a round. The order of the checks matters:
    // the first failure stops the rest, and TurnFits reads Players[0], which exists only once
    // SeatsFit has passed.
    auto& round = game.CurrentRound.value();
    return Enforce::True(SeatsFit(game), "The players don't fit the table") &&
           Enforce::True(CountersFit(game, round), "A counter is out of range") &&
           Enforce::True(CardsFit(game, round), "The cards are not those of the deck") &&
           Enforce::True(TurnFits(game, round), "The turn doesn't fit the cards played");
}

}  // namespace lumidor::hearts
