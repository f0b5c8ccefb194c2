// Pieces, colours and moves of the second engine, which plays at Extra Hard. It shares nothing with the
// bitboard engine, so each checks the other.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace lumidor::chess::second {

enum class Color : std::int8_t { Black = -1, White = 1 };

// The colour is in bits 0 and 1, the kind in the bits above.
enum class Piece : std::uint8_t {
    // clang-format off
    None = 0, Black = 1, White = 3, ColorMask = 3, TypeMask = 124,
    Pawn = 4,      Knight = 8,       Bishop = 12,      Rook = 16,      Queen = 20,      King = 24,
    BlackPawn = 5, BlackKnight = 9,  BlackBishop = 13, BlackRook = 17, BlackQueen = 21, BlackKing = 25,
    WhitePawn = 7, WhiteKnight = 11, WhiteBishop = 15, WhiteRook = 19, WhiteQueen = 23, WhiteKing = 27,
    // clang-format on
};

constexpr int MaxOrder = 6;

constexpr Color Flip(Color color)
{
    return Color(-int(color));
}
constexpr Piece TypeOf(Piece piece)
{
    return Piece(int(piece) & int(Piece::TypeMask));
}
constexpr Piece OfColor(Piece piece, Color color)
{
    return Piece((int(color) + 2) | int(TypeOf(piece)));
}
// An empty square has neither colour.
constexpr Color ColorOf(Piece piece)
{
    return Color((int(piece) & int(Piece::ColorMask)) - 2);
}
constexpr bool IsColor(Piece piece, Color color)
{
    return ColorOf(piece) == color;
}
constexpr bool IsWhite(Piece piece)
{
    return IsColor(piece, Color::White);
}
constexpr bool IsBlack(Piece piece)
{
    return IsColor(piece, Color::Black);
}
// Pawn 1 to king 6, and 0 for an empty square.
constexpr int Order(Piece piece)
{
    return int(piece) >> 2;
}
// Black pawn 0, white pawn 1, black knight 2, and so on to 11.
constexpr int ColoredIndex(Piece piece)
{
    return (int(piece) >> 1) - 2;
}

// All zero is no move.
struct Move {
    std::uint8_t FromSquare = 0, ToSquare = 0;
    Piece Promotion = Piece::None;

    constexpr Move() = default;
    constexpr Move(int from, int to, Piece promotion = Piece::None)
        : FromSquare(std::uint8_t(from)), ToSquare(std::uint8_t(to)), Promotion(promotion)
    {}
    explicit Move(std::string_view text);  // "e2e4", "e7e8Q"; throws std::invalid_argument
    std::string ToString() const;

    friend constexpr bool operator==(Move, Move) = default;
};

// Those that read throw std::invalid_argument.
namespace Notation {
int ToSquare(std::string_view text);
std::string ToSquareName(int square);
Piece ToPiece(char letter);
char ToChar(Piece piece);
}  // namespace Notation

}  // namespace lumidor::chess::second
