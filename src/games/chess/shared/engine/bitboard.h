// Sets of squares as 64-bit numbers, and the squares that each kind of piece attacks.
#pragma once
#include <array>
#include <bit>
#include <cstdint>

namespace lumidor::chess {

using Bitboard = std::uint64_t;

constexpr Bitboard ClearFileAMask = 0xFEFEFEFEFEFEFEFE, ClearFileBMask = 0xFDFDFDFDFDFDFDFD;
constexpr Bitboard ClearFileGMask = 0xBFBFBFBFBFBFBFBF, ClearFileHMask = 0x7F7F7F7F7F7F7F7F;

constexpr Bitboard Bit(int square)
{
    return Bitboard(1) << square;
}
constexpr Bitboard RankMask(int rank)
{
    return Bitboard(0xFF) << 8 * rank;
}

// The squares of a set in ascending order:  for (int square : Squares(set))
class Squares {
public:
    constexpr explicit Squares(Bitboard set) : rest_(set) {}
    constexpr Squares begin() const { return *this; }
    constexpr Squares end() const { return Squares(0); }
    constexpr int operator*() const { return std::countr_zero(rest_); }
    constexpr void operator++() { rest_ &= rest_ - 1; }
    friend constexpr bool operator==(Squares, Squares) = default;

private:
    Bitboard rest_;
};

// The first four run towards higher square numbers.
enum RayDirection { East, NorthEast, North, NorthWest, West, SouthWest, South, SouthEast };

constexpr auto GenerateRayAttacks()
{
    constexpr int fileSteps[] = {1, 1, 0, -1, -1, -1, 0, 1}, rankSteps[] = {0, 1, 1, 1, 0, -1, -1, -1};
    std::array<std::array<Bitboard, 64>, 8> rays{};
    for (int direction = 0; direction < 8; ++direction) {
        for (int square = 0; square < 64; ++square) {
            int file = square % 8 + fileSteps[direction], rank = square / 8 + rankSteps[direction];
            for (; file >= 0 && file < 8 && rank >= 0 && rank < 8;
                 file += fileSteps[direction], rank += rankSteps[direction])
                rays[direction][square] |= Bit(file + 8 * rank);
        }
    }
    return rays;
}
// From a square to the edge of an empty board, the square itself excluded.
inline constexpr auto rayAttacks = GenerateRayAttacks();

// Up to and including the first occupied square. The corner stands in where nothing blocks: its rays in these
// directions are empty, which saves a branch.
constexpr Bitboard GetPositiveRayAttacks(Bitboard occupied, RayDirection direction, int square)
{
    Bitboard ray = rayAttacks[direction][square];
    return ray ^ rayAttacks[direction][std::countr_zero((ray & occupied) | Bit(63))];
}
constexpr Bitboard GetNegativeRayAttacks(Bitboard occupied, RayDirection direction, int square)
{
    Bitboard ray = rayAttacks[direction][square];
    return ray ^ rayAttacks[direction][63 - std::countl_zero((ray & occupied) | Bit(0))];
}

constexpr Bitboard GetRookAttacks(Bitboard occupied, int square)
{
    return GetPositiveRayAttacks(occupied, North, square) | GetNegativeRayAttacks(occupied, South, square) |
           GetPositiveRayAttacks(occupied, East, square) | GetNegativeRayAttacks(occupied, West, square);
}

constexpr Bitboard GetBishopAttacks(Bitboard occupied, int square)
{
    return GetPositiveRayAttacks(occupied, NorthEast, square) |
           GetNegativeRayAttacks(occupied, SouthWest, square) |
           GetPositiveRayAttacks(occupied, NorthWest, square) |
           GetNegativeRayAttacks(occupied, SouthEast, square);
}

constexpr Bitboard GetKnightAttacks(int square)
{
    Bitboard at = Bit(square);
    Bitboard oneAside = (at & ClearFileAMask) >> 1 | (at & ClearFileHMask) << 1;
    Bitboard twoAside = (at & ClearFileAMask & ClearFileBMask) >> 2;
    twoAside |= (at & ClearFileGMask & ClearFileHMask) << 2;
    return oneAside << 16 | oneAside >> 16 | twoAside << 8 | twoAside >> 8;
}

constexpr Bitboard GetKingAttacks(int square)
{
    Bitboard at = Bit(square), aside = (at & ClearFileAMask) >> 1 | (at & ClearFileHMask) << 1;
    return aside | (aside | at) << 8 | (aside | at) >> 8;
}

// One rank towards the opponent of that side.
constexpr Bitboard Advanced(Bitboard set, int side)
{
    return side > 0 ? set << 8 : set >> 8;
}

constexpr Bitboard GetPawnAttacks(Bitboard pawns, int side)
{
    return Advanced((pawns & ClearFileAMask) >> 1 | (pawns & ClearFileHMask) << 1, side);
}

}  // namespace lumidor::chess
