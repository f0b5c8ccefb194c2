/*
 * Takes digits out of a grid and checks by counting that one solution is left. FastClearance
 * chooses the squares, and its three kinds of attempt all end in TryClear, which empties them,
 * counts, and puts the grid back unless the answer is 1. Each count works on a fresh
 * SolutionCounter, so no state passes from one attempt to the next.
 */
#include "games/logic/sudoku/making/hole_generator.h"

#include <algorithm>
#include <vector>

#include "foundation/random_pick.h"

namespace lumidor::sudoku {
namespace {

constexpr int last = size - 1, mostQuads = 5, mostPairs = 5;

// Backtracking, always on the square where the fewest digits are possible.
class SolutionCounter {
public:
    explicit SolutionCounter(const Grid& grid)
    {
        // Flipping marks a digit as used only if it was free before. The givens must therefore not
        // repeat a digit within a house, or the second one would free it again.
        for (Vec2i at : allSquares) {
            if (grid[at] == 0)
                empty_.push_back(at);
            else
                PlaceOrTake(at, grid[at]);
        }
    }

    // With those found so far; it stops at two.
    int Count(int found = 0)
    {
        if (empty_.empty()) return found + 1;
        auto next = std::min_element(empty_.begin(), empty_.end(), [this](Vec2i a, Vec2i b) {
            return Possible(a).count() < Possible(b).count();
        });
        // The last square fills the gap, so nothing has to be shifted. The chosen one must be
        // copied before it is overwritten.
        Vec2i at = *next;
        *next = empty_.back();
        empty_.pop_back();
        // Computed once, as each digit is taken back before the next is tried. With nothing
        // possible the loop places nothing and `found` returns unchanged: a dead end.
        Digits possible = Possible(at);
        for (std::size_t digit = 1; digit <= size && found < 2; ++digit) {
            if (!possible[digit]) continue;
            PlaceOrTake(at, digit);
            found = Count(found);
            PlaceOrTake(at, digit);
        }
        // It may return to another slot than it had. The order is free, but the caller needs the
        // same set of squares back.
        empty_.push_back(at);
        return found;
    }

private:
    Digits& Column(Vec2i at) { return used_[0][at.x]; }
    Digits& Row(Vec2i at) { return used_[1][at.y]; }
    // Boxes are numbered column by column: {4, 7} gives 3 + 2 = 5.
    Digits& Box(Vec2i at) { return used_[2][at.x / boxSize * boxSize + at.y / boxSize]; }
    Digits Possible(Vec2i at) { return allDigits & ~(Column(at) | Row(at) | Box(at)); }
    void PlaceOrTake(Vec2i at, std::size_t digit)
    {
        Column(at).flip(digit);
        Row(at).flip(digit);
        Box(at).flip(digit);
    }

    std::array<Digits, size> used_[3];
    std::vector<Vec2i> empty_;
};

bool UsedIn(const Grid& grid, const House& house, int value)
{
    return std::ranges::any_of(house, [&](Vec2i at) { return grid[at] == value; });
}

}  // namespace

int HoleGenerator::CountSolutions(const Grid& cells)
{
    return SolutionCounter(cells).Count();
}

bool HoleGenerator::IsSafe(const Grid& grid, Vec2i at, int value)
{
    return !UsedInRow(grid, at.x, value) && !UsedInCol(grid, at.y, value) &&
           !UsedInBox(grid, origin3x3(at), value);
}

bool HoleGenerator::UsedInRow(const Grid& grid, int row, int value)
{
    return UsedIn(grid, GetColumn({row, 0}), value);
}

bool HoleGenerator::UsedInCol(const Grid& grid, int col, int value)
{
    return UsedIn(grid, GetRow({0, col}), value);
}

bool HoleGenerator::UsedInBox(const Grid& grid, Vec2i boxStart, int value)
{
    return UsedIn(grid, Get3x3(boxStart), value);
}

bool HoleGenerator::TryClear(Grid& grid, std::span<const Vec2i> positions)
{
    Grid before = grid;
    // A square can be listed twice, as when a quad starts on a middle line; it is then just
    // emptied again.
    for (Vec2i position : positions) grid[position] = 0;
    if (CountSolutions(grid) == 1) return true;
    grid = before;
    return false;
}

bool HoleGenerator::TryClearSingle(Grid& grid, Vec2i position)
{
    return TryClear(grid, {{position}});
}

bool HoleGenerator::TryClearPair(Grid& grid, Vec2i position)
{
    return TryClear(grid, {{position, {last - position.x, last - position.y}}});
}

bool HoleGenerator::TryClearQuad(Grid& grid, Vec2i position)
{
    auto [x, y] = position;
    return TryClear(grid, {{position, {x, last - y}, {last - x, y}, {last - x, last - y}}});
}

void HoleGenerator::FastClearance(Grid& grid, int desiredHoles)
{
    auto positions = Shuffled(allSquares);
    int holes = 0, quads = 0, pairs = 0;
    for (auto at = positions.begin(); at != positions.end() && quads < mostQuads; ++at)
        if (grid[*at] != 0 && TryClearQuad(grid, *at)) ++quads, holes += 4;
    // This walks the same shuffled order from its other end, so it begins with squares that the
    // quads reached last or not at all.
    for (auto at = positions.rbegin(); at != positions.rend() && pairs < mostPairs; ++at)
        if (grid[*at] != 0 && TryClearPair(grid, *at)) ++pairs, holes += 2;
    // Quads and pairs add at most 20 + 10 to the count. One pass is enough for the rest: a square
    // that failed would fail again, since fewer givens never mean fewer solutions.
    for (Vec2i at : positions) {
        if (grid[at] == 0) continue;
        if (TryClearSingle(grid, at)) ++holes;
        if (holes >= desiredHoles) break;
    }
}

}  // namespace lumidor::sudoku
