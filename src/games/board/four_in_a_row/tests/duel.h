// The computer against itself, for tests and the benchmark.
#pragma once
#include "games/board/four_in_a_row/computer_player.h"

namespace lumidor::four_in_a_row {

inline const Strength easy = Strength::Of(Difficulty::Easy, 0.4f), hard = Strength::Of(Difficulty::Hard, 1);

// Each sees itself as BLUE on a board of its own.
inline bool Beats(const Strength& one, const Strength& other, bool oneBegins, Random& random)
{
    Connect4Board boards[2];
    for (int side = !oneBegins; auto column = PlayMinMaxAi(boards[side], side ? other : one, random);
         side = !side) {
        boards[side].DropCoin(Player::BLUE, *column);
        boards[!side].DropCoin(Player::RED, *column);
    }
    return boards[0].Winner() == Player::BLUE;
}

}  // namespace lumidor::four_in_a_row
