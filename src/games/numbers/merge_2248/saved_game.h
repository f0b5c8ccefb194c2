// What is kept of a game, for each difficulty.
#pragma once
#include "foundation/save/record.h"
#include "games/numbers/merge_2248/board.h"

namespace lumidor::merge_2248 {

struct BlockInf {
    double value = 0;
    int x = 0, y = 0;
    LUMIDOR_RECORD(value, x, y)
};

struct StateForDiff {
    double score = 0;
    std::vector<BlockInf> blocks;
    double minBlockNumber = 2;
    bool gameIsFinished = true;
    std::optional<std::string> prev;  // the record before the last merge, as JSON
    std::optional<int> numUndosRemaining;
    LUMIDOR_RECORD(score, blocks, minBlockNumber, gameIsFinished, prev, numUndosRemaining)

    static StateForDiff Of(Board board, int numUndosRemaining);
    Board ToBoard(Settings settings) const;  // throws when damaged
};

}  // namespace lumidor::merge_2248
