#include "games/logic/sudoku/making/hole_generator.h"

#include "foundation/random_pick.h"

namespace lumidor::sudoku {
namespace {

constexpr int last = size - 1, mostQuads = 5, mostPairs = 5;

}  // namespace

bool HoleGenerator::IsSafe(const Grid& grid, Vec2i at, int value)
{
    Vec2i box = BoxOrigin(at);
    for (int i = 0; i < size; ++i)
        if (grid[{i, at.y}] == value || grid[{at.x, i}] == value ||
            grid[{box.x + i / boxSize, box.y + i % boxSize}] == value)
            return false;
    return true;
}

int HoleGenerator::CountSolutions(Grid& cells, int i, int j, int count)
{
    for (;; ++i) {
        if (i == size) {
            i = 0;
            if (++j == size) return count + 1;
        }
        if (cells[{i, j}] == 0) break;
    }
    for (int digit = 1; digit <= size && count < 2; ++digit) {
        if (!IsSafe(cells, {i, j}, digit)) continue;
        cells[{i, j}] = digit;
        count = CountSolutions(cells, i + 1, j, count);
    }
    cells[{i, j}] = 0;
    return count;
}

bool HoleGenerator::TryClear(Grid& grid, std::span<const Vec2i> positions)
{
    Grid before = grid;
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
    for (auto at = positions.rbegin(); at != positions.rend() && pairs < mostPairs; ++at)
        if (grid[*at] != 0 && TryClearPair(grid, *at)) ++pairs, holes += 2;
    for (Vec2i at : positions) {
        if (grid[at] == 0) continue;
        if (TryClearSingle(grid, at)) ++holes;
        if (holes >= desiredHoles) break;
    }
}

}  // namespace lumidor::sudoku
