// The computer against itself, for tests and the benchmark.
#pragma once
#include "games/board/dots_and_boxes/autoplay.h"
#include "games/board/dots_and_boxes/computer_player.h"

namespace lumidor::dots_and_boxes {

inline Player Duel(Difficulty red, Difficulty blue, Random& random)
{
    Board board;
    for (Player player = Player::RED; !board.IsFull();) {
        int line = DotsBoxesCPU::Of(player == Player::RED ? red : blue).ExecuteTurnSequence(board, random);
        DotsBoxesAutoplay autoplay({line, board.Draw(line, player)}, player, true);
        if (autoplay.IsDone()) player = PlayerMethods::Invert(player);
        while (!autoplay.IsDone()) autoplay.ExecuteAutoplay(board);
    }
    return board.NumberOfBoxes(Player::RED) > numBoxes / 2 ? Player::RED : Player::BLUE;
}

}  // namespace lumidor::dots_and_boxes
