// The computer against itself, for tests and the benchmark.
#pragma once
#include <algorithm>

#include "games/board/mancala/computer_player.h"

namespace lumidor::mancala {

// The board at the end. RED thinks on a board that is turned around.
inline Board Duel(Difficulty red, Difficulty blue, Player first, Random& random)
{
    auto board = Board::Dealt(4, first);
    while (!board.IsGameOver()) {
        int turn = board.currentPlayer == Player::RED ? numHoles / 2 : 0;
        Board seen = board;
        std::ranges::rotate(seen.holes, seen.holes.begin() + turn);
        board.Move(Bot::ChoosePit(seen, turn ? red : blue, random) - turn);
    }
    return board;
}

}  // namespace lumidor::mancala
