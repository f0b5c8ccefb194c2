// The computer against itself, for tests and the benchmark.
#pragma once
#include "games/board/reversi/computer_player.h"

namespace lumidor::reversi {

// The winner; None at a draw. Throws at a move that is not legal.
inline ReversiPlayer Duel(const Strength& black, const Strength& white, Random& random)
{
    GameState game;
    while (!game.GameOver()) {
        auto& strength = game.CurrentPlayer == ReversiPlayer::Black ? black : white;
        game.MakeMove(AIManager::ChooseMove(game, strength, random)).value();
    }
    return game.FindWinner();
}

}  // namespace lumidor::reversi
