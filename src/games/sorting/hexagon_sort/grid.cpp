/*
 * Turns boards written as text into grids, and holds the geometry of their hexagonal cells.
 * CreateGrid cuts each row into words, makes a cell of each word and fills the grid from the top
 * row down. Neighbours and CoordToPosition both rely on odd columns lying half a cell higher, so
 * they must change together.
 */
#include "games/sorting/hexagon_sort/grid.h"

namespace lumidor::hexagon_sort {
namespace {

// The word must not be empty, which ParseRow ensures. "#200" is a cell locked until score 200, "."
// an empty one, and "001" a stack of two pieces of type 0 with one of type 1 on top.
HexagonSortStack ParseCell(std::string_view word)
{
    if (word == "-") return {TileState::Hidden};
    if (word == "$") return {TileState::LockedRv};
    if (word[0] == '#') return {TileState::LockedScore, std::stoi(std::string(word.substr(1)))};
    HexagonSortStack cell;
    if (word != ".")
        for (char digit : word) cell.Stack.push_back(HexaPieceType(digit - '0'));
    return cell;
}

std::vector<HexagonSortStack> ParseRow(std::string_view row)
{
    std::vector<HexagonSortStack> cells;
    for (auto start = row.find_first_not_of(' '); start != row.npos;
         start = row.find_first_not_of(' ', start)) {
        // For the last word `find` returns npos, and substr cuts the huge length down to what is
        // left. Runs of spaces are skipped, so rows can be padded into columns.
        auto word = row.substr(start, row.find(' ', start) - start);
        cells.push_back(ParseCell(word));
        start += word.size();
    }
    return cells;
}

}  // namespace

// Needs at least one row, and the first one sets the width: no other may be longer.
Grid CreateGrid(std::initializer_list<std::string_view> rows)
{
    Grid grid(int(ParseRow(*rows.begin()).size()), int(rows.size()));
    // With five rows the first lands at y 4 and the last at y 0.
    for (int y = grid.height; auto row : rows) {
        --y;
        for (int x = 0; auto& cell : ParseRow(row)) grid.Set(x++, y, cell);
    }
    return grid;
}

Grid CreateGridEasy()
{
    return CreateGrid({
        "$ - . - $",
        ". . . . .",
        ". . . . .",
        ". . . . .",
        "$ . . . $",
    });
}

Grid CreateGridMedium()
{
    return CreateGrid({
        "$ -    .    -    $",
        ". .    .    .    .",
        ". .    #200 .    .",
        ". #150 #350 #250 .",
        ". #100 #50  #300 .",
        ". .    .    .    .",
        "$ .    .    .    $",
    });
}

Grid CreateGridHard()
{
    return CreateGrid({
        "-    -    #140 -    -",
        "#240 #180 .    #100 #65",
        "#280 .    .    .    #35",
        "$    #325 -    #10  $",
        "#50  #20  .    #350 #300",
        "#80  .    .    .    #260",
        "-    #120 #160 #200 -",
    });
}

Grid CreateGridVerySmall()
{
    return CreateGrid({". .", ". ."});
}

Grid CreateGridFor(Difficulty difficulty)
{
    if (difficulty == Difficulty::Medium) return CreateGridMedium();
    return difficulty == Difficulty::Hard ? CreateGridHard() : CreateGridEasy();
}

std::vector<Vec2i> AllCoords(const Grid& grid)
{
    std::vector<Vec2i> coords;
    for (int x = 0; x < grid.width; ++x)
        for (int y = 0; y < grid.height; ++y) coords.push_back({x, y});
    return coords;
}

// The columns to the left and right each touch the cell at two heights: its own y and `beside`.
// For {2, 3} these are 3 and 2, for {1, 3} they are 3 and 4.
std::array<Vec2i, 6> Neighbours(Vec2i cell)
{
    auto [x, y] = cell;
    int beside = x % 2 ? y + 1 : y - 1;
    return {{{x - 1, beside}, {x + 1, beside}, {x - 1, y}, {x, y - 1}, {x, y + 1}, {x + 1, y}}};
}

// 0.86 is about half the root of 3. A step to the next column is then 0.86 across and 0.5 up or
// down, about 0.995 long, close to the 1 between cells of a column.
Vec2 CoordToPosition(Vec2i cell)
{
    return {0.86f * cell.x, cell.y + (cell.x % 2 ? 0.5f : 0)};
}

}  // namespace lumidor::hexagon_sort
