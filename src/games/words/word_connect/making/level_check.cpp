/*
 * Judges a level from its printed grid, where a dot is an empty cell. The grid is cut into rows,
 * and the runs of letters read from rows and columns must be exactly the level's words. After that
 * come the connection, the letters of the circle and the size; FindFault returns the first fault
 * it meets.
 */
#include "games/words/word_connect/making/level_check.h"

#include <algorithm>

#include "foundation/text/texts.h"

namespace lumidor::word_connect {
namespace {

// On a 9:16 screen the tiles of such a board are still 84 pixels large.
constexpr int mostColumns = 11, mostRows = 9;

using Lines = std::vector<std::string>;

Lines RowsOf(const std::string& printedGrid)
{
    Lines rows;
    for (auto& line : Split(Trimmed(printedGrid), '\n')) rows.push_back(Trimmed(line));
    return rows;
}

// Every run of two or more letters, across and down, sorted.
Lines RunsOf(const Lines& rows)
{
    // Columns are added as further lines, so both directions are split alike: "TEA.MAT" gives two
    // runs, while a single letter between dots is dropped. All rows must be equally long.
    Lines lines = rows, runs;
    for (int x = 0; x < int(rows[0].size()); ++x) {
        auto& column = lines.emplace_back();
        for (auto& row : rows) column += row[x];
    }
    for (auto& line : lines)
        for (auto& run : Split(line, '.'))
            if (run.size() >= 2) runs.push_back(run);
    std::ranges::sort(runs);
    return runs;
}

void EraseIsland(Lines& rows, int x, int y)
{
    if (y < 0 || y >= int(rows.size()) || x < 0 || x >= int(rows[y].size()) || rows[y][x] == '.') return;
    // Marks the cell as visited too, without which the recursion would run back and forth for
    // ever.
    rows[y][x] = '.';
    for (auto [dx, dy] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) EraseIsland(rows, x + dx, y + dy);
}

// Takes a copy, since the search erases what it reaches. It starts from a letter in the top row,
// and whatever is left afterwards was not connected to it.
bool IsConnected(Lines rows)
{
    EraseIsland(rows, int(rows[0].find_first_not_of('.')), 0);
    return std::ranges::all_of(rows, [](auto& row) { return row.find_first_not_of('.') == row.npos; });
}

}  // namespace

std::string FindFault(std::vector<std::string> words, const std::string& printedGrid, std::string circle)
{
    Lines rows = RowsOf(printedGrid);
    std::ranges::sort(words);
    if (std::ranges::adjacent_find(words) != words.end()) return "a word occurs twice";
    // Both sides are sorted, so this also catches a missing word and a chance run between
    // neighbouring words.
    if (RunsOf(rows) != words) return "the runs of letters are not the words";
    if (!IsConnected(rows)) return "the letters don't connect";

    std::ranges::sort(circle);
    for (auto& word : words) {
        // Sorts the letters inside each word, so it has to follow the comparison with the runs. On
        // sorted letters `includes` counts repeats: "TOOT" needs two of T and two of O.
        std::ranges::sort(word);
        if (!std::ranges::includes(circle, word)) return "a word is not on the circle";
    }
    if (rows.size() > mostRows || rows[0].size() > mostColumns) return "the grid is too large";
    return {};
}

}  // namespace lumidor::word_connect
