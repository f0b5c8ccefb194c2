// Whether a game that was read is one that the rules could have reached.
#include "games/cards/card_party/core/saved_game.h"

#include "collections/list_extensions.h"
#include "foundation/text/format.h"

namespace lumidor::card_party {
namespace {

bool IsSameCard(CpCard a, CpCard b)
{
    return a.Id == b.Id && a.Suit == b.Suit && a.Rank == b.Rank;
}

bool HasSeatsOfTheTable(const CpPlayerList& players)
{
    // The person must sit at index 0 and nowhere else, so four computer players are refused, and
    // so is a second person.
    return players.Count() == numSeats && std::ranges::all_of(players, [](auto& player) {
               return player.IsUser() == (player.Id.Index == 0);
           });
}

bool HasEveryCardOnce(const CpGame& game)
{
    // Piles and hands together must make up the whole deck. Sorting by id lines the cards up with
    // DefaultDeck, which has to be in ascending order of id for this. A missing, doubled or
    // altered card breaks the match. The card from DiscardOrKeepCard is not added, since it
    // already lies in a hand.
    CpCards cards = game.DrawPile();
    cards.insert(cards.end(), game.DiscardPile().begin(), game.DiscardPile().end());
    for (auto& player : game.Players()) cards.insert(cards.end(), player.Hand.begin(), player.Hand.end());
    std::ranges::sort(cards, {}, &CpCard::Id);
    return std::ranges::equal(cards, CpGame::DefaultDeck(), IsSameCard);
}

bool IsBeforeTheDeal(const CpGame& game, std::size_t handSize)
{
    return !game.TopDiscard() && !game.DiscardOrKeepCard() &&
           std::ranges::all_of(game.Players(), [&](auto& player) { return player.Hand.size() == handSize; });
}

bool IsUnderWay(const CpGame& game)
{
    if (!game.CurrentPlayer() || !game.TopDiscard() || game.CurrentSuit() == CpSuit::Wild) return false;
    if (std::ranges::any_of(game.Players(), [](auto& player) { return player.Hand.empty(); })) return false;
    // Exactly one of the two must hold: a suit is in force, or it has yet to be named.
    if (game.IsSelectingSuit() == game.CurrentSuit().has_value()) return false;
    auto drawn = game.DiscardOrKeepCard();
    // A drawn card belongs to this one state. There it must be the last card in the current
    // player's hand, and one that can be played.
    if (game.State() != CpGameState::PlayerTurnDiscardOrKeep) return !drawn;
    return drawn && IsSameCard(*drawn, game.CurrentPlayer()->Hand.back()) && game.CanDiscard(*drawn);
}

bool CardsFitTheState(const CpGame& game)
{
    // Hands are empty until the dealer is selected, and then hold one card each until the deal.
    if (game.State() == CpGameState::SelectDealer) return IsBeforeTheDeal(game, 0);
    if (game.State() == CpGameState::DealerSelected) return game.CurrentPlayer() && IsBeforeTheDeal(game, 1);
    return game.State() != CpGameState::GameOver && IsUnderWay(game);
}

// A computer player moves when the event comes up that asks for the move. Without it the game would stand
// still.
bool LogLeadsToTheState(const CpEventLog& log, const CpGame& game)
{
    bool hasDrawn = game.State() == CpGameState::PlayerTurnDiscardOrKeep;
    if (!hasDrawn && game.State() != CpGameState::PlayerTurnDiscardOrDraw) return true;
    // With no event left to come up, only the person can move the game on.
    if (log.empty()) return game.IsUsersTurn();
    // Dereferencing the drawn card relies on CardsFitTheState having passed, which demands one in
    // this state.
    if (auto* drew = log.back().As<CpDrewEvent>())
        return hasDrawn && drew->Player == game.CurrentPlayer() && drew->CanDiscard &&
               IsSameCard(drew->Card, *game.DiscardOrKeepCard());
    auto* turn = log.back().As<CpPlayerTurnStarted>();
    return !hasDrawn && turn && turn->CurrentPlayer == game.CurrentPlayer();
}

}  // namespace

Result<SavedGame> SavedGame::Read(BinaryReader& reader)
{
    return Catching([&] {
        auto game = ValueOrThrow(CpGame::Read(reader));
        // The events point to players of this very game, so it is read first and handed out
        // together with them.
        auto log = ValueOrThrow(CpEvent::ReadLog(*game, reader));
        RefuseUnless(HasSeatsOfTheTable(game->Players()), "The players don't fit the table");
        RefuseUnless(HasEveryCardOnce(*game), "The cards are not those of the deck");
        RefuseUnless(CardsFitTheState(*game), "The position doesn't fit the game state");
        RefuseUnless(LogLeadsToTheState(log, *game), "The events don't fit the game state");
        return SavedGame{game, log};
    });
}

void RefuseUnless(bool isValid, const char* message, int value)
{
    if (!isValid) throw CpSaveException(Format(message, value));
}

}  // namespace lumidor::card_party
