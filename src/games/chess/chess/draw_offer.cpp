/*
 * Judges from the piece counts and the move record whether a draw is near or certain. Both public
 * functions share the test for pawns, rooks and queens; the offer also weighs repetitions and idle
 * moves, while a dead position is read from the board alone.
 */
#include "games/chess/chess/draw_offer.h"

#include <algorithm>
#include <array>

#include "foundation/log/timed_log.h"

namespace lumidor::chess {
namespace {

bool HasOnlyMinorPieces(const Board& board)
{
    return std::ranges::none_of(std::array{Pawn, Rook, Queen}, [&](Kind kind) {
        return board.Pieces(White, kind) | board.Pieces(Black, kind);
    });
}

// Only White's chances count, since the person plays White.
bool HasFewPieces(const Board& board)
{
    if (!HasOnlyMinorPieces(board)) return false;
    bool blackHasLoneKnight = board.CountOf(Black, Knight) == 1 && board.CountOf(Black, Bishop) == 0;
    return board.CountOf(White, Knight) + board.CountOf(White, Bishop) < 2 || blackHasLoneKnight;
}

}  // namespace

bool ShouldOfferDraw(const Board& board, const MoveRecord& record, const Variants& variants)
{
    DisposableTimer timer("ShouldOfferDraw()");
    auto& history = record.stateHistory;
    // The last position counts itself, so 3 means that it stood twice before. The check of the
    // length comes first and keeps back() from being called on an empty history.
    if (history.Count() >= 4 && std::ranges::count(history, history.back()) >= 3) return true;
    int idleMoves = record.movesSinceCapturedOrMovedPawn;
    return idleMoves > variants.DrawMovesThreshold() ||
           (HasFewPieces(board) && idleMoves > variants.DrawFewPiecesMovesThreshold());
}

bool IsDeadPosition(const Board& board)
{
    // Three are the two kings and a single knight or bishop.
    return HasOnlyMinorPieces(board) && board.CountOf(White) + board.CountOf(Black) <= 3;
}

}  // namespace lumidor::chess
