// A game of 2048 in progress: the board, the points, and the last move, which can be taken back.
#pragma once
#include <optional>

#include "foundation/save/record.h"
#include "games/numbers/merge_2048/game_logic.h"

namespace lumidor::merge_2048 {

// How a game is saved.
struct BlockInf {
    int value = 0, x = 0, y = 0;
    LUMIDOR_RECORD(value, x, y)
};
struct StateForDiff {
    std::int64_t score = 0;
    std::vector<BlockInf> blocks;
    bool gameIsFinished = true;
    int previousHigh = 2, numUndosRemaining = 0;
    LUMIDOR_RECORD(score, blocks, gameIsFinished, previousHigh, numUndosRemaining)
};

// A move and all that came of it, for the views to play.
struct Turn {
    Board previousBoardState;
    std::vector<TileMove> moves;  // none when the tiles couldn't move that way
    int gained = 0;
    NewTileInf newTile;
    std::optional<Vec2i> newHigh;  // the cell of a tile that is higher than all before; none in a lost game
};

struct Round {
    Board board;
    std::int64_t score = 0;
    int previousHigh = 2;  // the highest tile so far
    int numUndosRemaining = 0;
    bool hasMoved = false;
    std::optional<Turn> lastTurn;  // as long as it can be taken back

    static Round Start(Z048GameLogic& logic, int numUndos);
    Turn Move(Vec2i direction, Z048GameLogic& logic);
    bool canUndo() const { return lastTurn.has_value(); }
    void Undo();
    bool IsLost() const { return !board.IsAnyMovePossible(); }

    StateForDiff Save() const;
    static std::optional<Round> Load(const StateForDiff& state);  // nothing when it is finished or damaged
};

}  // namespace lumidor::merge_2048
