// How the computer, always BLUE, chooses its column: fixed-depth minimax over wins and losses.
#pragma once
#include "games/board/four_in_a_row/board.h"
#include "games/board/four_in_a_row/variants.h"
#include "platform/base/random.h"

namespace lumidor::four_in_a_row {

struct Strength {
    int depth = 0;                   // plies after its own move
    float shallowerProbability = 0;  // of looking one ply less
    float nextBestProbability = 0;   // of passing over the best columns

    // `high` is the upper end of the difficulty's interval.
    static Strength Of(Difficulty difficulty, float high, const Variants& variants = {});
};

namespace Ai {

// The position's worth for BLUE. A decided one is worth the depth that is left; before that, the side to
// move is never taken to lose by more than 1.
int MinMax(int depth, Connect4Board board, bool maximizingPlayer);

}  // namespace Ai

// None when the game is over.
std::optional<int> PlayMinMaxAi(Connect4Board board, const Strength& strength, Random& random);

}  // namespace lumidor::four_in_a_row
