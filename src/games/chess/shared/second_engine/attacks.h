// For each square, the squares that a piece reaches from there on an empty board.
#pragma once
#include <array>
#include <cstdint>
#include <span>

#include "games/chess/shared/second_engine/piece.h"

namespace lumidor::chess::second::Attacks {

// A list of fixed capacity that can be built at compile time. Eight places suffice: a king or
// knight has at most eight targets and a ray at most seven. Iteration stops at the count, so the
// unused zeros aren't taken for a1.
struct Targets {
    std::array<std::uint8_t, 8> squares{};
    std::uint8_t count = 0;

    constexpr auto begin() const { return squares.begin(); }
    constexpr auto end() const { return squares.begin() + count; }
};

struct Step {
    int file, rank;
};
// Bishop and Rook slice the rays by position, so the four diagonals must stay first.
constexpr Step lineSteps[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1},  // diagonal
                              {-1, 0},  {0, -1}, {1, 0}, {0, 1}};  // straight
constexpr Step kingSteps[] = {{-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}};
constexpr Step knightSteps[] = {{-1, -2}, {-2, -1}, {1, -2}, {2, -1}, {-1, 2}, {-2, 1}, {1, 2}, {2, 1}};
constexpr Step whitePawnSteps[] = {{-1, 1}, {1, 1}}, blackPawnSteps[] = {{-1, -1}, {1, -1}};

// Appends squares until the reach is used up or the board ends. File and rank are tracked apart
// because a bare square number would wrap: one step right of h1, square 7, would be 8, which is
// a2.
constexpr void Walk(Targets& targets, int square, Step step, int reach)
{
    int file = square % 8 + step.file, rank = square / 8 + step.rank;
    for (; reach > 0 && file >= 0 && file < 8 && rank >= 0 && rank < 8;
         --reach, file += step.file, rank += step.rank)
        targets.squares[targets.count++] = std::uint8_t(rank * 8 + file);
}

// A reach of 1 makes each step a single leap, and those off the board add nothing. A knight on a1
// keeps only b3 and c2.
constexpr std::array<Targets, 64> Leaps(std::span<const Step> steps)
{
    std::array<Targets, 64> table;
    for (int square = 0; square < 64; ++square)
        for (Step step : steps) Walk(table[square], square, step, 1);
    return table;
}

inline constexpr auto Knight = Leaps(knightSteps), King = Leaps(kingSteps);
inline constexpr auto WhitePawn = Leaps(whitePawnSteps), BlackPawn = Leaps(blackPawnSteps);  // captures

// Eight rays, each from near to far.
inline constexpr auto Queen = [] {
    std::array<std::array<Targets, 8>, 64> table;
    for (int square = 0; square < 64; ++square)
        for (int ray = 0; ray < 8; ++ray) Walk(table[square][ray], square, lineSteps[ray], 7);
    return table;
}();

constexpr std::span<const Targets> Bishop(int square)
{
    return std::span(Queen[square]).first(4);
}
constexpr std::span<const Targets> Rook(int square)
{
    return std::span(Queen[square]).last(4);
}
// The result depends on the colour because pawns capture forwards only. A pawn on the a- or h-file
// has at most one target.
constexpr const Targets& Pawn(Color color, int square)
{
    return (color == Color::White ? WhitePawn : BlackPawn)[square];
}

}  // namespace lumidor::chess::second::Attacks
