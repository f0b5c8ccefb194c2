// The checks that a game runs on itself, and the report that they log.
#include "foundation/log/log.h"
#include "foundation/text/text_forms.h"
#include "games/cards/hearts/core/rules.h"

namespace lumidor::hearts {
namespace {

// Measures each seat against seat 0, counting a card on the table as still held. When two seats
// have played to the fourth trick, they have 9 + 1 cards and the others 10. A resolved trick adds
// one to all four and changes nothing.
bool AreHandsBalanced(const HsGame& game)
{
    auto cardsOf = [trick = game.CurrentTrick()](const HsPlayerState& player) {
        return player.Hand.size() + (trick && trick->HasPlayed(player.Id));
    };
    return std::ranges::all_of(game.Players,
                               [&](auto& player) { return cardsOf(player) == cardsOf(game.Players[0]); });
}

// Needs a current round with tracked discards, which Validate tests before calling.
std::size_t TotalCards(const HsGame& game)
{
    std::size_t total = game.CurrentRound->Discards->size();
    for (auto& player : game.Players) total += player.Hand.size();
    // The cards of a resolved trick are already among the discards and would count twice. After 3
    // tricks and two cards of the fourth, the sum is 12 discards, 38 in hand and 2 on the table:
    // 52.
    if (auto* trick = game.CurrentTrick(); trick && !trick->IsResolved) total += trick->PlayedCards.size();
    return total;
}

std::string TrickReport(const HsTrick& trick)
{
    auto line = [](HsPlayedCard play) { return Format("{0} played by {1}", play.CardId, play.PlayerId); };
    return Format("Current trick is complete? {0}. Resolved? {1}\n", trick.IsComplete(), trick.IsResolved) +
           Format("Cards in trick: {0}\n", trick.PlayedCards.size()) + Join(trick.PlayedCards, line, "\n") +
           "\n";
}

// The number of rounds played belongs to the game, so it is handed in. The report stops early when
// the round carries no discards.
std::string RoundReport(const HsRound& round, int nRoundsPlayed)
{
    std::string text = Format("Round complete? {0}\n", round.IsComplete());
    text += Format("Rounds played:{0}\n", nRoundsPlayed);
    text += Format("Pass rule:{0} (pass complete? {1})\n", round.PassRule, round.PassPhaseComplete);
    text += Format("Tricks played:{0}\n", round.NTricksPlayed);
    text += Format("Hearts broken? {0}\n", round.AreHeartsBroken);
    for (int seat = 0; auto& takings : round.PlayerStats)
        text += Format("Player{0} Points:{1} QoS:{2} Hearts:{3}\n", seat++, takings.Points(),
                       takings.QueenOfSpadesTaken, takings.HeartsTaken);
    if (round.CurrentTrick) text += TrickReport(*round.CurrentTrick);
    if (!round.Discards) return text + "Old version, discards are not tracked.\n";
    return text + Format("Discards({0}):\n", round.Discards->size()) + Join(*round.Discards, "\n") + "\n";
}

}  // namespace

// Logs at most one report for a game. After that it answers false without looking again, so false
// means that the state is wrong now or was found wrong before. It changes nothing in play, and
// callers may go on regardless.
bool HsGame::Validate(std::string_view context) const
{
    if (hasReportedValidationError_) return false;
    std::string faults;
    if (Players[0].Ai) faults += Format("User player has AI attached. Id={0}\n", Players[0].Id);
    if (!AreHandsBalanced(*this)) faults += "Player card counts are unbalanced.\n";
    // The sum is checked only where discards are tracked; without them the cards of past tricks
    // cannot be accounted for.
    if (CurrentRound && CurrentRound->Discards && TotalCards(*this) != HsLib::DeckCardCount)
        faults += Format("Total cards is {0}. Should be 52\n", TotalCards(*this));
    // Returning here keeps the full state report from being built for a sound game.
    if (faults.empty()) return true;
    Log::Error(faults + StateReport(context));
    hasReportedValidationError_ = true;
    return false;
}

// Has to run before the new hands are dealt, since it reports cards left in a hand. It only logs,
// once for a game, and does not stop the deal. Its flag is separate from that of Validate, so one
// report does not silence the other.
void HsGame::CheckDeal(std::string_view context)
{
    if (hasReportedStartNextRoundError_) return;
    std::string faults;
    if (CurrentRound && !CurrentRound->IsComplete())
        faults += "Starting next round, but current round is not complete\n";
    for (auto& player : Players)
        if (!player.Hand.empty())
            faults += Format("Starting round, but player {0} has {1} cards\n", player.Id, player.Hand.size());
    if (faults.empty()) return;
    Log::Error(faults + StateReport(context));
    hasReportedStartNextRoundError_ = true;
}

// Also works before the first round: the part about the round is then left out.
std::string HsGame::StateReport(std::string_view context) const
{
    std::string text = context.empty() ? "" : Format("Context: {0}\n", context);
    text += Format("Game is complete? {0}\n", IsComplete);
    text += Format("{0} rounds played\n", NRoundsPlayed);
    text += Format("Current player:{0}\n", currentPlayerId_);
    for (auto& player : Players)
        text += Format("{0} Points:{1} Hand({2}):{3} Name:{4}\n", player.Id, player.Points,
                       player.Hand.size(), Join(player.Hand), player.Name);
    return CurrentRound ? text + RoundReport(*CurrentRound, NRoundsPlayed) : text;
}

}  // namespace lumidor::hearts
