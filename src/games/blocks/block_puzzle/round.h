// A game of the block puzzle in progress: the board, the waiting pieces and the points.
#pragma once
#include <cstdint>

#include "games/blocks/block_puzzle/piece_supply.h"

namespace lumidor::block_puzzle {

// The more at once, the better: one line of 9 gives 29, two that cross 89.
int PointsFor(int numCleared);

// What came of a piece that was dropped.
struct DropResult {
    Placement placement;
    int gained = 0;
    bool HasCleared() const { return placement.cleared.any(); }
};

struct Round {
    Board board;
    Hand alivePieces;
    std::uint32_t score = 0;
    int streak = 0;  // clearing drops in a row
    int numClearingMoves = 0, extraLivesUsed = 0;

    static Round Start(PieceSupply& supply);
    // Nothing where the piece of that holder doesn't fit.
    std::optional<DropResult> Place(std::size_t holder, Vec2i slot, PieceSupply& supply);
    bool IsLost() const;  // none of the waiting pieces fits anywhere
    void TakeExtraLife(PieceSupply& supply);
};

}  // namespace lumidor::block_puzzle
