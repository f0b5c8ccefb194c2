/*
 * Translates between cards and their short names, prints a game as text, and builds a game from a
 * written position. Names pass through cards::CardInfo in both directions, with InfoOf as the one
 * place that maps a card. WrittenGame::ToGame sets up the round by hand and then plays the given
 * cards through HsGame, so the trick's winner and points are worked out as in a normal game.
 */
#include "games/cards/hearts/core/notation.h"

#include "collections/list_extensions.h"
#include "foundation/text/text_forms.h"

namespace lumidor::hearts {

cards::CardInfo InfoOf(HsCardId card)
{
    // Ranks count from zero, so the queen is 10 + 2 = 12; the ace has a value of its own. The cast
    // needs both suit enums to share one order.
    return {card.Rank == HsRank::Ace ? cards::ace : int(card.Rank) + 2, cards::Suit(card.Suit)};
}

HsCards CardsNamed(std::string_view names)
{
    return Map(cards::ParseCards(names), [](cards::CardInfo info, int) {
        // Searches the deck through InfoOf instead of converting back, so the two directions
        // cannot drift apart.
        return *std::ranges::find(HsCardId::AllCardIds, info, InfoOf);
    });
}

std::string NamesOf(const HsCards& cards)
{
    return Join(
        cards, [](HsCardId card) { return InfoOf(card).Name(); }, " ");
}

std::string Describe(const HsGame& game)
{
    auto& round = game.CurrentRound.value();
    std::string text =
        Format("Round {0} {1}, {2} tricks played, hearts {3}, turn {4}\n", round.Index + 1, round.PassRule,
               round.NTricksPlayed, round.AreHeartsBroken ? "broken" : "whole", game.CurrentPlayer().Id);
    for (auto& player : game.Players) {
        text += Format("{0} {1} total {2} round {3}: {4}\n", player.Id, player.Name, player.Points,
                       round.PlayerStats[player.Id].Points(), NamesOf(player.Hand));
        if (player.PassCards)
            text += Format("{0} passes: {1}\n", player.Id, NamesOf(player.PassCards->Cards()));
    }
    // Unknown discards print the same as an empty pile.
    text += Format("Discards: {0}\n", NamesOf(round.Discards.value_or(HsCards())));
    return text + "Trick: " + (round.CurrentTrick ? NamesOf(round.CurrentTrick->Cards()) : "");
}

HsGame WrittenGame::ToGame() const
{
    auto game = HsGame::CreateEasyInteractive(HsGame::DefaultTargetScore);
    auto& round = game.CurrentRound.emplace(0, HsPassRule::NoPassing);
    round.Discards = HsCardId::AllCardIdsList();
    for (auto& player : game.Players) {
        player.Hand = CardsNamed(hands[player.Id]);
        for (HsCardId card : player.Hand) std::erase(*round.Discards, card);
    }
    round.PassPhaseComplete = true;
    round.AreHeartsBroken = heartsBroken;
    // Hands of five cards mean 13 - 5 = 8 tricks played, which fits the 52 - 20 = 32 discards.
    round.NTricksPlayed = HsLib::TricksPerRound - int(game.Players[0].Hand.size());
    round.CurrentTrick = HsTrick{.WinningPlay = HsPlayedCard{HsPlayerId::FromIndex(leader), {}}};
    game.StartTrick();
    for (HsCardId card : CardsNamed(played)) {
        game.PlayCard(card);
        // The turn moves on after each card, so the game returned is already waiting for the next
        // seat's card. After a fourth card it stays put, with the trick unresolved.
        if (!game.CurrentTrick()->IsComplete()) game.StartPlayerTurn();
    }
    return game;
}

}  // namespace lumidor::hearts
