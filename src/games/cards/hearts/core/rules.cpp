/*
 * Carries a game through deal, pass, tricks and scoring, one call at a time. The turn in
 * currentPlayerId_ links the steps: the two of clubs sets it for the first trick, StartPlayerTurn
 * moves it on, and StartTrick hands it to the last winner. PlayCard neither checks the card nor
 * advances the turn, so callers ask IsValidPlay first and keep to the order of calls. Computer
 * players are told of each trick once its points are booked.
 */
#include "games/cards/hearts/core/rules.h"

#include <stdexcept>

#include "foundation/text/format.h"

namespace lumidor::hearts {
namespace {

// No card stays in its place, since j is below i. Seeded deals depend on that.
void Shuffle(HsCards& cards, SeededRandom& random)
{
    // This is Sattolo's algorithm. Another loop direction or bound would deal other cards for the
    // same seed.
    for (int i = int(cards.size()) - 1; i > 0; --i) std::swap(cards[i], cards[random.Next(i)]);
}

bool HasChosenThreeOfItsOwn(const HsPlayerState& player)
{
    // Counts cards of the hand, not of the choice, so a card chosen twice counts once and the
    // choice is refused.
    return player.PassCards && std::ranges::count_if(player.Hand, [&](HsCardId card) {
                                   return player.PassCards->Contains(card);
                               }) == HsPassCards::NCards;
}

}  // namespace

HsCardId HsPlayerState::AiPickAndPlayCard(HsGame& game)
{
    HsCardId card = Ai->PickCard(game, *this);
    // Plays for the seat whose turn it is, so this player must be the current one.
    game.PlayCard(card);
    return card;
}

HsGame::HsGame(std::vector<HsPlayerState> players, int targetScore, Seed seed)
    : TargetScore(targetScore),
      Players(std::move(players)),
      rng_(seed ? SeededRandom(*seed) : SeededRandom()),
      currentPlayerId_(Players.at(0).Id)
{}

void HsGame::StartNextRound(HsPassRule passRule, std::string_view context)
{
    CheckDeal(context);
    // A round still being played is left alone instead of dealt over.
    if (CurrentRound && !CurrentRound->IsComplete()) return;
    HsCards deck = HsCardId::AllCardIdsList();
    Shuffle(deck, rng_);
    // Deals one card at a time: seat 0 gets cards 0, 4, 8 and so on up to 48. Cards are added to
    // the hand, so hands must be empty by now.
    for (int i = 0; HsCardId card : deck) Players[i++ % HsLib::PlayerCount].GiveCard(card);
    currentPlayerId_ = {};
    for (auto& player : Players) player.PassCards.reset();
    CurrentRound.emplace(NRoundsPlayed, passRule);
    // With passing, the two of clubs may still change hands, so PassCards settles the turn later.
    if (!CurrentRound->HasPassing()) GiveTurnToTwoOfClubs();
}

void HsGame::AiPickPassCards()
{
    if (!CurrentRound->HasPassing()) return;
    for (auto& player : Players)
        if (player.Ai) player.AiPickPassCards(CurrentRound->PassRule);
}

void HsGame::PassCards()
{
    if (CurrentRound->HasPassing()) {
        // All seats are checked before any card moves, so a throw leaves the hands intact. A
        // second call in a passing round throws too, as the chosen cards have left their hands.
        for (auto& player : Players)
            if (!HasChosenThreeOfItsOwn(player))
                throw std::logic_error(Format("{0} has not chosen three cards to pass", player.Id));
        for (auto& player : Players)
            for (HsCardId card : player.PassCards->Cards()) player.TakeCard(card);
        for (auto& player : Players)
            for (HsCardId card : player.PassCards->Cards())
                Players[player.Id.NextByPassRule(CurrentRound->PassRule)].GiveCard(card);
        GiveTurnToTwoOfClubs();
    }
    CurrentRound->PassPhaseComplete = true;
}

void HsGame::GiveTurnToTwoOfClubs()
{
    for (auto& player : Players)
        if (player.HasCard(HsCardId::TwoOfClubs)) currentPlayerId_ = player.Id;
}

void HsGame::StartTrick()
{
    // Must read the winner before StartNextTrick replaces the trick. In a round's first trick
    // there is none yet, and the holder of the two of clubs keeps the turn.
    if (auto* trick = CurrentTrick()) currentPlayerId_ = trick->Winner().value();
    CurrentRound->StartNextTrick();
}

void HsGame::StartPlayerTurn()
{
    // The leader already has the turn, so it moves only once a card lies on the table.
    if (CurrentTrick()->LeadCard()) currentPlayerId_ = currentPlayerId_.NextClockwise();
}

bool HsGame::IsValidPlay(HsCardId card) const
{
    auto& player = CurrentPlayer();
    auto* trick = CurrentTrick();
    if (!trick || !player.HasCard(card)) return false;
    // Comes before the suit rules: in the first trick a heart or the queen of spades is allowed
    // just when the hand holds nothing else.
    if (trick->IsFirstTrick() && card.PointValue() > 0 && player.HasAnyZeroPointCardsInHand()) return false;
    // A seat that cannot follow suit may throw a heart even while hearts are unbroken; the last
    // line limits leading them.
    if (auto lead = trick->LeadCard()) return card.Suit == lead->Suit || !player.HasInHand(lead->Suit);
    if (trick->IsFirstTrick()) return card == HsCardId::TwoOfClubs;
    return !card.IsHeart() || CurrentRound->AreHeartsBroken || player.HasOnlyInHand(HsSuit::Hearts);
}

void HsGame::PlayCard(HsCardId card)
{
    CurrentPlayer().TakeCard(card);
    CurrentRound->CurrentTrick->PlayCard({currentPlayerId_, card});
}

void HsGame::ResolveCurrentTrick()
{
    auto* trick = CurrentTrick();
    // Guards against a repeated call, which would also teach the computer players the same trick
    // twice.
    if (!trick || !trick->IsComplete() || trick->IsResolved) return;
    CurrentRound->ResolveCurrentTrick();
    for (auto& player : Players)
        if (player.Ai) player.Ai->TrickCompleted(*this, player);
}

void HsGame::ResolveCurrentRound()
{
    // Has to come before the totals, because a moon shot changes the points of all four seats.
    CurrentRound->Resolve();
    for (auto& player : Players) {
        player.Points += CurrentRound->PlayerStats[player.Id].Points();
        IsComplete |= player.Points >= TargetScore;
    }
    // Makes IsCurrentRoundResolved true. Nothing here stops a second call from adding the points
    // again, so callers with doubts ask that first.
    ++NRoundsPlayed;
}

const HsTrick* HsGame::CurrentTrick() const
{
    return CurrentRound && CurrentRound->CurrentTrick ? &*CurrentRound->CurrentTrick : nullptr;
}

std::optional<int> HsGame::FindCurrentRank(HsPlayerId player) const
{
    auto asked = std::ranges::find(Players, player, &HsPlayerState::Id);
    if (asked == Players.end()) return {};
    // Totals of 10, 20, 20 and 30 give ranks 1, 2, 2 and 4.
    return 1 + int(std::ranges::count_if(Players, [&](auto& other) { return other.Points < asked->Points; }));
}

std::optional<int> HsGame::FindFinalRank(HsPlayerId player) const
{
    if (!CurrentRound) return {};
    // Plays the ending out on a copy, so the real game can still resolve its trick and round
    // afterwards. A game that would not be over gives no rank.
    HsGame end = *this;
    for (auto& each : end.Players) each.Ai.reset();  // they learn from the trick when it is resolved
    end.ResolveCurrentTrick();
    if (end.CurrentRound->IsComplete() && !end.IsCurrentRoundResolved()) end.ResolveCurrentRound();
    return end.IsComplete ? end.FindCurrentRank(player) : std::nullopt;
}

}  // namespace lumidor::hearts
