// Decides which pieces come. This sets the difficulty: Easy fills an empty holder at once, while elsewhere
// all three pieces must be used up first; Hard also blocks some slots.
#pragma once
#include "foundation/difficulty.h"
#include "games/blocks/block_puzzle/board.h"
#include "platform/base/random.h"

namespace lumidor::block_puzzle {

using Hand = std::array<Cells, 3>;  // the waiting pieces by their holders, from the left; empty where none is

class PieceSupply {
public:
    // `mediumVariant`: the player's variant of how often medium pieces come.
    PieceSupply(Difficulty difficulty, std::optional<int> mediumVariant, Random& random);

    SlotSet DrawBlockedSlots();
    // What is due after a drop, or at the start. Each few clearing moves make easy pieces a little rarer.
    void Refill(Hand& hand, int numClearingMoves);
    // Three new pieces of which each has a place on the board, and rather easy ones.
    Hand DealAfterLife(const Board& board, int numClearingMoves);

private:
    struct Odds {
        float easy, medium;  // the rest are hard pieces
    };
    Odds OddsAfter(int numClearingMoves, Odds base) const;
    Cells Draw(const Odds& odds);
    // With `ensureCanPlace` each piece has a place on that board.
    Hand CreatePieces(const Odds& odds, const Board* ensureCanPlace = nullptr);
    Cells CreatePiece(Odds odds, const Board* ensureCanPlace = nullptr);

    Difficulty difficulty_;
    float mediumShift_;
    Random& random_;
};

}  // namespace lumidor::block_puzzle
