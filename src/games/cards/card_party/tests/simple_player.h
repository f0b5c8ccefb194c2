// Whole games without a table, for tests and benchmarks.
#pragma once
#include "games/cards/card_party/core/ai_settings.h"

namespace lumidor::card_party {

// Plays the first card that fits, and names the colour of its first card.
class SimplePlayer : public ICpAi {
public:
    CpSuit PickSuit(const CpGame& game) const override
    {
        for (CpCard card : game.CurrentPlayer()->Hand)
            if (!card.IsWild()) return card.Suit;
        return CpSuit::Red;
    }
    std::optional<CpCard> PickDiscardOrDraw(const CpGame& game) const override
    {
        for (CpCard card : game.CurrentPlayer()->Hand)
            if (game.CanDiscard(card)) return card;
        return {};
    }
    bool ShouldKeep(const CpGame&, CpCard) const override { return false; }
    bool ShouldDeclareLastCard(const CpGame&) const override { return true; }
    bool ShouldChallengeLastCard(const CpGame&) const override { return true; }
};

// The next action of the game, whoever has to make it.
inline void Act(CpGame& game, const ICpAi& person, const ICpAi& others, CpEventLog& log)
{
    const ICpAi& player = game.IsUsersTurn() ? person : others;
    if (game.State() == CpGameState::SelectDealer) return game.SelectDealer(log);
    if (game.State() == CpGameState::DealerSelected) return game.DealCards(log);
    if (game.IsSelectingSuit()) return game.SelectWildSuit(player.PickSuit(game), log);
    if (auto drawn = game.DiscardOrKeepCard())
        return player.ShouldKeep(game, *drawn) ? game.Keep(*drawn, log) : game.Discard(*drawn, log);
    if (auto card = player.PickDiscardOrDraw(game)) return game.Discard(*card, log);
    game.Draw(log);
}

inline std::shared_ptr<CpGame> NewGame()
{
    return CpGame::CreateDefault({"YOU", "A", "B", "C"});
}

inline bool SimplePlayerWins(const ICpAi& others)
{
    auto game = NewGame();
    for (CpEventLog log; game->State() != CpGameState::GameOver; log.clear())
        Act(*game, SimplePlayer(), others, log);
    return game->IsUsersTurn();
}

}  // namespace lumidor::card_party
