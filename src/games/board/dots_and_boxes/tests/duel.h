// The computer against itself, for tests and the benchmark.
#pragma once
#include "games/board/dots_and_boxes/autoplay.h"
#include "games/board/dots_and_boxes/computer_player.h"

namespace lumidor::dots_and_boxes {

// Plays one whole game, with RED to begin, and returns the winner. Both sides finish their chains
// by autoplay, and a side that closed a box stays to move. The loop ends on a full board, where 13
// of the 25 boxes or more win.
inline Player Duel(Difficulty red, Difficulty blue, Random& random)
{
    Board board;
    DotsBoxesAutoplay autoplay;
    for (Player player = Player::RED; !board.IsFull();) {
        int line = DotsBoxesCPU::Of(player == Player::RED ? red : blue).ExecuteTurnSequence(board, random);
        DrawnLine drawn{line, board.Draw(line, player)};
        if (drawn.closedBoxes.empty())
            player = PlayerMethods::Invert(player);
        else
            autoplay.StartAutoplay(drawn, player, true);
        while (autoplay.IsExecuting()) autoplay.ExecuteAutoplay(board);
    }
    return board.NumberOfBoxes(Player::RED) > numBoxes / 2 ? Player::RED : Player::BLUE;
}

}  // namespace lumidor::dots_and_boxes
