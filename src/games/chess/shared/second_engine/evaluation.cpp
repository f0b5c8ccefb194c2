/*
 * Turns a board into numbers in two independent ways. Score blends the two sums that the board
 * keeps, while the mobility functions walk the attacked squares afresh on each call, so the caller
 * decides when that cost is worth paying.
 */
#include "games/chess/shared/second_engine/evaluation.h"

#include <algorithm>

#include "games/chess/shared/second_engine/board.h"

namespace lumidor::chess::second::Evaluation {
namespace {

// clang-format off
constexpr std::int16_t MobilityValues[6][13] = {
    // empty   enemy P   N   B   R    Q   K   own P   N   B   R    Q   K
    {  0,            0, 28, 36, 17,  31, 89,     10,  9, 11,  3,  -1, -5},  // pawn
    {  1,           -4,  0, 20, 19,  18, 34,      1,  3,  0,  2,   4,  3},  // knight
    {  2,           -1, 22,  0, 15,  30, 67,     -8,  3, 54,  4,  -1, -3},  // bishop
    {  2,           -1,  6, 15,  0,  31, 36,    -11,  3, -2,  4,   2, -1},  // rook
    {  3,           -3, -3,  4,  1,   0, 75,     -3,  5,  6,  1, -99, -4},  // queen
    {  0,           30,  3, 12,  5, -99,  0,      6,  4,  7, -8,   6,  0},  // king
};
// clang-format on

double Linstep(double edge0, double edge1, double value)
{
    // The edges may fall, as they do in Score: a phase of 5255 gives 0, 2845 gives 0.5 and 435
    // gives 1. The full set of pieces adds up to 5560, which the clamp holds at 0.
    return std::clamp((value - edge0) / (edge1 - edge0), 0.0, 1.0);
}

}  // namespace

int Eval::Score() const
{
    return int(MidgameScore + Linstep(Midgame, Endgame, Phase) * (EndgameScore - MidgameScore));
}

int GetMobility(const Board& board, int square)
{
    Piece piece = board[square];
    if (piece == Piece::None) return 0;
    int sum = 0;
    board.ForEachAttacked(square, [&](int target) {
        Piece other = board[target];
        // A white knight that attacks a black queen reads row 1, column 5, and gets 18; defending
        // its own queen it reads column 11 and gets 4. An empty square has order 0 and no colour,
        // hence column 0.
        sum += MobilityValues[PieceIndex(piece)]
                             [Order(other) + (ColorOf(other) == ColorOf(piece) ? MaxOrder : 0)];
    });
    return int(ColorOf(piece)) * sum;
}

int ComputeMobility(const Board& board)
{
    int sum = 0;
    for (int square = 0; square < 64; ++square) sum += GetMobility(board, square);
    return sum;
}

}  // namespace lumidor::chess::second::Evaluation
