/*
 * Carries out the rules of a drop: check, score, change the board, refill the hand. The supply is
 * passed in by the caller and not kept.
 */
#include "games/blocks/block_puzzle/round.h"

#include <algorithm>

namespace lumidor::block_puzzle {

int PointsFor(int numCleared)
{
    // Whole division: a row and a box that share three cells clear 15, which gives 56 + 15 = 71.
    return numCleared * numCleared / 4 + numCleared;
}

Round Round::Start(PieceSupply& supply)
{
    Round round;
    round.board.blocked = supply.DrawBlockedSlots();
    supply.Refill(round.alivePieces, 0);
    return round;
}

std::optional<DropResult> Round::Place(std::size_t holder, Vec2i slot, PieceSupply& supply)
{
    Cells& piece = alivePieces[holder];
    auto placement = piece.empty() ? std::nullopt : board.CheckPiece(slot, piece);
    if (!placement) return {};

    DropResult drop{*placement};
    if (drop.HasCleared()) {
        ++streak;
        ++numClearingMoves;
    } else {
        streak = 0;
    }
    auto& [covered, cleared] = drop.placement;
    int nonHighlightedTilesCount = int((covered & ~cleared).count());
    // The streak is already raised: on the second clearing drop in a row, a full row with one cell
    // left over gives 1 + 2 * 29 = 59.
    drop.gained = nonHighlightedTilesCount + streak * PointsFor(int(cleared.count()));
    score += std::uint32_t(drop.gained);

    board.Apply(drop.placement);
    // Must come before Refill, which only fills empty holders.
    piece.clear();
    supply.Refill(alivePieces, numClearingMoves);
    return drop;
}

bool Round::IsLost() const
{
    return std::none_of(alivePieces.begin(), alivePieces.end(),
                        [this](auto& piece) { return !piece.empty() && board.CanPlaceAnywhere(piece); });
}

void Round::TakeExtraLife(PieceSupply& supply)
{
    ++extraLivesUsed;
    alivePieces = supply.DealAfterLife(board, numClearingMoves);
}

}  // namespace lumidor::block_puzzle
