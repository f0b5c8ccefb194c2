// The two sides and the twelve pieces of the bitboard engine.
#pragma once
#include <cstdint>
#include <string>

namespace lumidor::chess {

// Plain numbers, because the search flips the side with a minus sign.
enum Side : int { White = 1, Black = -1 };

// A piece without its colour. The values are the numbers of White's pieces.
enum Kind : int { NoKind, King, Queen, Rook, Bishop, Knight, Pawn };

struct Piece {
    std::int8_t Number = 0;  // the kind, negative for Black

    static const Piece None;
    static const Piece BlackPawn, BlackKnight, BlackBishop, BlackRook, BlackQueen, BlackKing;
    static const Piece WhitePawn, WhiteKnight, WhiteBishop, WhiteRook, WhiteQueen, WhiteKing;

    static constexpr Piece Of(int side, Kind kind) { return {std::int8_t(side * kind)}; }
    static Piece FromLetter(char letter);  // as in FEN; None for any other letter

    constexpr Kind GetKind() const { return Kind(Number < 0 ? -Number : Number); }
    constexpr int GetSide() const { return Number < 0 ? Black : White; }
    constexpr int Index() const { return Number + 6; }  // of its bitboard
    // The first of its 64 position keys.
    constexpr int ZobristStartingIndex() const { return 64 * (Number < 0 ? Number + 6 : 12 - Number); }
    char Letter() const { return letters[Index()]; }
    std::string ToString() const { return std::to_string(Number); }

    friend constexpr bool operator==(Piece, Piece) = default;

private:
    static constexpr std::string_view letters = "pnbrqk KQRBNP";
};

constexpr Piece Piece::None{0};
constexpr Piece Piece::BlackPawn{-6}, Piece::BlackKnight{-5}, Piece::BlackBishop{-4};
constexpr Piece Piece::BlackRook{-3}, Piece::BlackQueen{-2}, Piece::BlackKing{-1};
constexpr Piece Piece::WhitePawn{6}, Piece::WhiteKnight{5}, Piece::WhiteBishop{4};
constexpr Piece Piece::WhiteRook{3}, Piece::WhiteQueen{2}, Piece::WhiteKing{1};

inline Piece Piece::FromLetter(char letter)
{
    auto index = letters.find(letter);
    return index == letters.npos ? None : Piece{std::int8_t(int(index) - 6)};
}

// In the order in which their moves are generated.
constexpr Kind allKinds[] = {Pawn, Knight, Bishop, Rook, Queen, King};

constexpr bool IsSameSide(Piece piece, int side)
{
    return side * piece.Number > 0;
}

}  // namespace lumidor::chess
