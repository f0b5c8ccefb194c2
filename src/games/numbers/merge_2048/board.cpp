/*
 * Holds the sliding rule and a heuristic rating of positions. DoMove changes the board in place
 * and can report the path of each tile that moves; GenBoardForMove runs it on a copy, for callers
 * that only compare outcomes. CalcGridQuality adds a bonus for free cells to the quality of the
 * rows and columns, each read from both ends. ToString and Of share one text layout, upper row
 * first.
 */
#include "games/numbers/merge_2048/board.h"

#include <algorithm>
#include <sstream>

namespace lumidor::merge_2048 {
namespace {

constexpr int worthOfEmptyCell = 38;

// A line read in one direction. Each of the three scores rises with the tiles and falls wherever a tile is
// smaller than the one before; they differ in what an empty cell does.
struct LineScores {
    int strict = 0;   // an empty cell counts as a tile of 0
    int lenient = 0;  // a fall to an empty cell counts, but the line goes on from the tile before it
    int compact = 0;  // empty cells don't count at all, equal neighbours do

    // The scores have to be taken before the two remembered tiles change, since they compare
    // `value` with the tile before it.
    void Read(int value)
    {
        strict += ScoreCell2(value);
        lenient += ScoreCell3(value);
        compact += ScoreCell4(value);
        beforeStrict = value;
        if (value != 0) beforeLenient = value;
    }

private:
    // 4 then 2 gives 2 - 4 = -2; 2 then 4 gives 4, and so does 4 then 4.
    static int Rise(int before, int value) { return before > value ? value - before : value; }
    int ScoreCell2(int value) const { return Rise(beforeStrict, value); }
    int ScoreCell3(int value) const { return Rise(beforeLenient, value); }
    int ScoreCell4(int value) const
    {
        return value == 0 ? 0 : ScoreCell3(value) + 1 + (beforeLenient == value);
    }

    // -1 is below any cell value, so the first cell is neither a fall nor an equal neighbour.
    int beforeStrict = -1, beforeLenient = -1;
};

// For 2 4 0 0, reading up gives strict 2, lenient -2 and compact 8; reading down gives 2, 2 and 4.
// The result is 0 + 6 for the two averages and 2 + 2 + 8 for the better directions, 18 in all.
int LineQuality(const int (&line)[Board::size])
{
    LineScores up, down;
    for (int i = 0; i < Board::size; ++i) {
        up.Read(line[i]);
        down.Read(line[Board::size - 1 - i]);
    }
    return (up.lenient + down.lenient) / 2 + (up.compact + down.compact) / 2 +
           std::max(up.strict, down.strict) + std::max(up.lenient, down.lenient) +
           std::max(up.compact, down.compact);
}

}  // namespace

// Each line is read from the wall that the tiles move towards.
MoveResult Board::DoMove(Vec2i direction, std::vector<TileMove>* tileMoves)
{
    MoveResult result;
    if (direction == Vec2i{}) return result;
    Vec2i alongWall{direction.y != 0, direction.x != 0};
    Vec2i corner{direction.x > 0 ? size - 1 : 0, direction.y > 0 ? size - 1 : 0};

    for (int line = 0; line < size; ++line) {
        // Starts one cell outside the board. The first tile of a line can't merge, so `rest` steps
        // onto the board before anything is written there.
        Vec2i rest = corner + alongWall * line + direction;  // where the last tile came to rest
        int canMergeWith = 0;
        for (int step = 0; step < size; ++step) {
            Vec2i from = corner + alongWall * line - direction * step;
            int value = (*this)[from];
            if (value == 0) continue;
            bool merges = value == canMergeWith;
            (*this)[from] = 0;
            if (merges) {
                value *= 2;
                result.gained += value;
                // A merged tile can't merge again in the same move: 2 2 2 2 becomes 4 4, not 8.
                canMergeWith = 0;
            } else {
                rest += -direction;
                canMergeWith = value;
            }
            (*this)[rest] = value;
            // Tiles that stay put are not reported, not even when a later tile merges into them.
            if (rest == from) continue;
            result.moved = true;
            if (tileMoves) tileMoves->push_back({from, rest, merges});
        }
    }
    return result;
}

Board Board::GenBoardForMove(Vec2i direction) const
{
    Board moved = *this;
    moved.DoMove(direction);
    return moved;
}

bool Board::IsAnyMovePossible() const
{
    return std::any_of(allCells.begin(), allCells.end(), [this](Vec2i cell) {
        int value = (*this)[cell];
        // Right and above are enough, as each pair of neighbours is met from its left or lower
        // cell. IsInside has to come before the lookup, which doesn't check its index.
        Vec2i right{cell.x + 1, cell.y}, above{cell.x, cell.y + 1};
        return value == 0 || (IsInside(right) && (*this)[right] == value) ||
               (IsInside(above) && (*this)[above] == value);
    });
}

int Board::CountEmpty() const
{
    return int(
        std::count_if(allCells.begin(), allCells.end(), [this](Vec2i cell) { return (*this)[cell] == 0; }));
}

int Board::HighestTile() const
{
    int highest = 0;
    for (auto& row : rows) highest = std::max(highest, *std::max_element(row.begin(), row.end()));
    return highest;
}

int Board::CalcGridQuality() const
{
    int empty = CountEmpty(), quality = empty * worthOfEmptyCell;
    for (std::size_t i = 0; i < size; ++i) {
        quality += LineQuality({rows[i][0], rows[i][1], rows[i][2], rows[i][3]});
        quality += LineQuality({rows[0][i], rows[1][i], rows[2][i], rows[3][i]});
    }
    // A full board without equal neighbours is stuck, so it counts only half.
    return empty == 0 && !IsAnyMovePossible() ? quality / 2 : quality;
}

Board Board::FlipArrXY() const
{
    Board flipped;
    for (Vec2i cell : allCells) flipped[{cell.y, cell.x}] = (*this)[cell];
    return flipped;
}

Board Board::ReverseArrX() const
{
    Board reversed = *this;
    for (auto& row : reversed.rows) std::ranges::reverse(row);
    return reversed;
}

Board Board::ReverseArrY() const
{
    Board reversed = *this;
    std::ranges::reverse(reversed.rows);
    return reversed;
}

std::string Board::ArrToString() const
{
    std::string text;
    for (auto& row : rows) {
        text += text.empty() ? "{" : ",{";
        for (int value : row) text += std::to_string(value) + ',';
        // The comma after the last number becomes the closing brace.
        text.back() = '}';
    }
    return text;
}

std::string Board::ToString() const
{
    std::string text;
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
        for (int value : *row) text += (value ? std::to_string(value) : ".") + ' ';
        text.back() = '\n';
    }
    text.pop_back();
    return text;
}

Board Board::Of(const std::string& text)
{
    Board board;
    std::istringstream tiles(text);
    for (auto row = board.rows.rbegin(); row != board.rows.rend(); ++row)
        for (int& value : *row) {
            std::string tile;
            tiles >> tile;
            // With fewer than 16 tiles in the text, `tile` stays empty and std::stoi throws.
            value = tile == "." ? 0 : std::stoi(tile);
        }
    return board;
}

}  // namespace lumidor::merge_2048
