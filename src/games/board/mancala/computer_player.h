// How the computer, always BLUE, plays mancala: minimax ranks its moves, and the difficulty picks a rank.
#pragma once
#include "foundation/difficulty.h"
#include "games/board/mancala/board.h"
#include "platform/base/random.h"

namespace lumidor::mancala {

class Bot {
public:
    static constexpr int usualDepth = 6;

    struct RankedMove {
        int pit = 0, score = 0;
        bool givesExtraTurn = false;
    };

    // BLUE's moves, the worst first; of equals, those with an extra turn rank higher. An extra move counts
    // towards the depth like any other.
    static std::vector<RankedMove> MiniMax(Board board, int maxDepth);
    static std::vector<int> MiniMaxIndexes(const Board& board);  // the pits alone, at depth 5
    static int Score(const Board& board);                        // BLUE's lead

    static int ChoosePit(const Board& board, Difficulty difficulty, Random& random);

private:
    int Search(const Board& board, int depth);

    int recursiveCalls_ = 0;
};

}  // namespace lumidor::mancala
