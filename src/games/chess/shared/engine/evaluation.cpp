/*
 * Scores a position for one side in units of a hundredth of a pawn. The material half weighs the
 * piece counts of both sides against each other; the placement half takes the side's own
 * bitboards, walks their squares and adds up table entries. The tables are written once, for
 * White, and SumOver flips the squares so that both colours share them. Nothing is kept between
 * calls, so a score depends on the board alone.
 */
#include "games/chess/shared/engine/evaluation.h"

namespace lumidor::chess::Evaluation2 {
namespace {

// As White sees the board, the eighth rank on top. Black reads them upside down.
using SquareTable = std::array<std::int8_t, 64>;

// clang-format off
constexpr SquareTable WhitePawnSquareTable = {
      0,   0,   0,   0,   0,   0,   0,   0,
     50,  50,  50,  50,  50,  50,  50,  50,
     10,  10,  20,  30,  30,  20,  10,  10,
      5,   5,  10,  25,  25,  10,   5,   5,
      0,   0,   0,  20,  20,   0,   0,   0,
      5,  -5, -10,   0,   0, -10,  -5,   5,
      5,  10,  10, -20, -20,  10,  10,   5,
      0,   0,   0,   0,   0,   0,   0,   0,
};
constexpr SquareTable WhiteKnightSquareTable = {
    -50, -40, -30, -30, -30, -30, -40, -50,
    -40, -20,   0,   0,   0,   0, -20, -40,
    -30,   0,  10,  15,  15,  10,   0, -30,
    -30,   5,  15,  20,  20,  15,   5, -30,
    -30,   0,  15,  20,  20,  15,   0, -30,
    -30,   5,  10,  15,  15,  10,   5, -30,
    -40, -20,   0,   5,   5,   0, -20, -40,
    -50, -40, -30, -30, -30, -30, -40, -50,
};
constexpr SquareTable WhiteBishopSquareTable = {
    -20, -10, -10, -10, -10, -10, -10, -20,
    -10,   0,   0,   0,   0,   0,   0, -10,
    -10,   0,   5,  10,  10,   5,   0, -10,
    -10,   5,   5,  10,  10,   5,   5, -10,
    -10,   0,  10,  10,  10,  10,   0, -10,
    -10,  10,  10,  10,  10,  10,  10, -10,
    -10,   5,   0,   0,   0,   0,   5, -10,
    -20, -10, -10, -10, -10, -10, -10, -20,
};
constexpr SquareTable WhiteRookSquareTable = {
      0,   0,   0,   0,   0,   0,   0,   0,
      5,  10,  10,  10,  10,  10,  10,   5,
     -5,   0,   0,   0,   0,   0,   0,  -5,
     -5,   0,   0,   0,   0,   0,   0,  -5,
     -5,   0,   0,   0,   0,   0,   0,  -5,
     -5,   0,   0,   0,   0,   0,   0,  -5,
     -5,   0,   0,   0,   0,   0,   0,  -5,
      0,   0,   0,   5,   5,   0,   0,   0,
};
// The only table whose left and right halves differ: c2 earns 5 but f2 earns 0. Mirroring the
// files would therefore change a queen's score.
constexpr SquareTable WhiteQueenSquareTable = {
    -20, -10, -10,  -5,  -5, -10, -10, -20,
    -10,   0,   0,   0,   0,   0,   0, -10,
    -10,   0,   5,   5,   5,   5,   0, -10,
     -5,   0,   5,   5,   5,   5,   0,  -5,
      0,   0,   5,   5,   5,   5,   0,  -5,
    -10,   5,   5,   5,   5,   5,   0, -10,
    -10,   0,   5,   0,   0,   0,   0, -10,
    -20, -10, -10,  -5,  -5, -10, -10, -20,
};
// Castling pays here: a king on e1 gets 0 and one on g1 gets 30, while e4 costs 40.
constexpr SquareTable WhiteKingMiddleGameSquareTable = {
    -30, -40, -40, -50, -50, -40, -40, -30,
    -30, -40, -40, -50, -50, -40, -40, -30,
    -30, -40, -40, -50, -50, -40, -40, -30,
    -30, -40, -40, -50, -50, -40, -40, -30,
    -20, -30, -30, -40, -40, -30, -30, -20,
    -10, -20, -20, -20, -20, -20, -20, -10,
     20,  20,   0,   0,   0,   0,  20,  20,
     20,  30,  10,   0,   0,  10,  30,  20,
};
// The centre turns from a danger into a goal: e4 now earns 40, and the corners cost 50.
constexpr SquareTable WhiteKingEndGameSquareTable = {
    -50, -40, -30, -20, -20, -30, -40, -50,
    -30, -20, -10,   0,   0, -10, -20, -30,
    -30, -10,  20,  30,  30,  20, -10, -30,
    -30, -10,  30,  40,  40,  30, -10, -30,
    -30, -10,  30,  40,  40,  30, -10, -30,
    -30, -10,  20,  30,  30,  20, -10, -30,
    -30, -30,   0,   0,   0,   0, -30, -30,
    -50, -30, -30, -30, -30, -30, -30, -50,
};
// clang-format on

int SumOver(Bitboard pieces, int side, const SquareTable& table)
{
    int sum = 0;
    // The tables begin at a8 but squares begin at a1, so it is White's squares that need their
    // rank flipped, hence the minus. A white pawn on e2 is square 12 and reads entry 52, which is
    // -20; a black pawn on e7 is square 52 and reads that same entry.
    for (int square : Squares(pieces)) sum += table[SeenBy(-side, square)];
    return sum;
}

}  // namespace

// Equal trades cancel out, and so do the kings while each side has one. A side that is a rook up
// and a bishop down gets 500 - 330 = 170, and the other side gets -170.
int MaterialBalance(const Board& board, int side)
{
    int balance = 0;
    for (Kind kind : allKinds)
        balance += ValueOf(kind) * (board.CountOf(side, kind) - board.CountOf(-side, kind));
    return balance;
}

int PlacementBonus(const Board& board, int side)
{
    auto sum = [&](Kind kind, const SquareTable& table) {
        return SumOver(board.Pieces(side, kind), side, table);
    };
    // Every stage other than the middle game uses the king's end game table.
    bool isMiddleGame = board.GetGameStage() == GameStage_Middle;
    return sum(Pawn, WhitePawnSquareTable) + sum(Knight, WhiteKnightSquareTable) +
           sum(Bishop, WhiteBishopSquareTable) + sum(Rook, WhiteRookSquareTable) +
           sum(Queen, WhiteQueenSquareTable) +
           sum(King, isMiddleGame ? WhiteKingMiddleGameSquareTable : WhiteKingEndGameSquareTable);
}

// In the starting position material cancels and, with the middle game table, either side gets -95:
// pawns 10, knights -80, bishops -20, queen -5, rooks and king 0.
int EvaluateFromPerspectiveOf(const Board& board, int side)
{
    return MaterialBalance(board, side) + PlacementBonus(board, side);
}

}  // namespace lumidor::chess::Evaluation2
