// Squares, 16-bit move codes, and their names in long algebraic notation ("e2e4").
//
// A square is file + 8 * rank: a1 is 0, h1 is 7, h8 is 63.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "platform/base/math.h"

namespace lumidor::chess {

enum NamedSquare : int { A1, B1, C1, D1, E1, F1, G1, H1, A8 = 56, B8, C8, D8, E8, F8, G8, H8 };

constexpr int FileOf(int square)
{
    return square & 7;
}
constexpr int RankOf(int square)
{
    return square >> 3;
}
// A square of White's half of the board, or its mirror image for Black.
constexpr int SeenBy(int side, int square)
{
    return side > 0 ? square : square ^ 56;
}
constexpr bool IsCoordinateOutsideBoard(Vec2i coordinate)
{
    return coordinate.x < 0 || coordinate.x > 7 || coordinate.y < 0 || coordinate.y > 7;
}
constexpr int ConvertXYToSquare(Vec2i coordinate)
{
    return coordinate.x + 8 * coordinate.y;
}
constexpr Vec2i ConvertSquareToXY(int square)
{
    return {FileOf(square), RankOf(square)};
}

// From-square in bits 10 to 15, to-square in bits 4 to 9, and these flags below. 0 is no move.
using MoveCode = std::uint16_t;
enum MoveFlags : int {
    KingSideCastle = 2,
    QueenSideCastle = 3,
    Capture = 4,
    EnPassantCapture = 5,
    Promotion = 8,  // always to a queen
};
constexpr MoveCode InvalidMove = 0;
constexpr int ToSquareAndMoveFlagsLength = 10, MoveFlagsLegth = 4, LS6BMask = 63, LS4BMask = 15;

constexpr MoveCode ComposeMove(int from, int to, int flags)
{
    return MoveCode(from << ToSquareAndMoveFlagsLength | to << MoveFlagsLegth | flags);
}
constexpr int GetFromSquare(MoveCode move)
{
    return move >> ToSquareAndMoveFlagsLength;
}
constexpr int GetToSquare(MoveCode move)
{
    return move >> MoveFlagsLegth & LS6BMask;
}
constexpr bool IsCapture(MoveCode move)
{
    return move & Capture;
}
constexpr bool IsPromo(MoveCode move)
{
    return move & Promotion;
}
constexpr bool IsEnPassant(MoveCode move)
{
    return (move & EnPassantCapture) == EnPassantCapture;
}
constexpr bool IsKingSideCastle(MoveCode move)
{
    return (move & LS4BMask) == KingSideCastle;
}
constexpr bool IsQueenSideCastle(MoveCode move)
{
    return (move & LS4BMask) == QueenSideCastle;
}

std::string ConvertSquareToAlgebraic(int square);
std::optional<int> AlgebraicToIntegerIndex(std::string_view name);
std::string ConvertMoveToAlgebraicNotation(int from, int to);
std::string ConvertMoveToAlgebraicNotation(MoveCode move);  // with a "q" behind a promotion
// Reads the first four characters. Throws std::invalid_argument when they aren't two squares.
std::pair<int, int> ConvertAlgebraicNotationToFromAndToSquares(std::string_view text);

}  // namespace lumidor::chess
