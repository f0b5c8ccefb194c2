// A cell of the board or a slot of the hand, with the pieces on it.
#pragma once
#include <string>
#include <vector>

#include "foundation/enum_names.h"

namespace lumidor::hexagon_sort {

// The numbers of both are stored.
LUMIDOR_ENUM(HexaPieceType, Red, Green, Blue, Yellow, Cyan, Pink, White, Black);
LUMIDOR_ENUM(TileState,
             Hidden,       // no cell at all
             Placeble,     // can be played on
             LockedScore,  // opens at a score
             LockedRv,     // opens for a token or a video
             Hand, GrabHand);

using Pieces = std::vector<HexaPieceType>;  // from the bottom up

int GetTopSequence(const Pieces& pieces);  // the length of the top run of one colour

struct HexagonSortStack {
    TileState Status = TileState::Placeble;
    int AmountToUnlock = 0;  // the score that opens it
    Pieces Stack;

    friend bool operator==(const HexagonSortStack&, const HexagonSortStack&) = default;

    bool HasPieces() const { return !Stack.empty(); }
    bool IsFree() const { return Status == TileState::Placeble && !HasPieces(); }
    HexaPieceType TopPiece() const { return Stack.back(); }
    int GetTopSequence() const { return hexagon_sort::GetTopSequence(Stack); }
    bool HasMultipleTypes() const { return GetTopSequence() < int(Stack.size()); }

    // Takes the other's whole top run and tells its length.
    int TransferFromStack(HexagonSortStack& other);
    bool TryToRemoveScoreLock(int score);

    // The colours' numbers from the bottom up, such as "0022"; "." when free, "$" or "#150" when locked.
    std::string ToString() const;
};

}  // namespace lumidor::hexagon_sort
