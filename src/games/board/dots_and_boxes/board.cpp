/*
 * Turns line and box numbers into dots, sides and neighbours by arithmetic alone, and keeps a
 * game's two arrays in step. Draw is what changes them: BoxesOf finds the boxes beside the new
 * line, and LinesOf tells which sides to count in each.
 */
#include "games/board/dots_and_boxes/board.h"

#include <algorithm>

namespace lumidor::dots_and_boxes {

Vec2i FirstDot(int line)
{
    if (IsHorizontal(line)) return {line % boxesPerSide, line / boxesPerSide};
    return {(line - numLines / 2) % dotsPerSide, (line - numLines / 2) / dotsPerSide};
}

// Top, bottom, left, right.
std::array<int, 4> LinesOf(int box)
{
    // For box 7 this is 30 + 1 * 6 + 2 = 38, so its sides are 7, 12, 38 and 39.
    int left = numLines / 2 + box / boxesPerSide * dotsPerSide + box % boxesPerSide;
    return {box, box + boxesPerSide, left, left + 1};
}

std::vector<int> BoxesOf(int line)
{
    Vec2i after = FirstDot(line), before = after - (IsHorizontal(line) ? Vec2i{0, 1} : Vec2i{1, 0});
    std::vector<int> boxes;
    for (auto [column, row] : {before, after})
        if (std::min(column, row) >= 0 && std::max(column, row) < boxesPerSide)
            boxes.push_back(row * boxesPerSide + column);
    return boxes;
}

int Board::NumberOfLinesCompleted(int box) const
{
    return int(std::ranges::count_if(LinesOf(box), [this](int line) { return IsDrawn(line); }));
}

int Board::NumberOfBoxes(Player player) const
{
    return int(std::count(owners_.begin(), owners_.end(), player));
}

std::vector<int> Board::Draw(int line, Player player)
{
    if (IsDrawn(line)) return {};
    // Set before the sides are counted, or the box that this line closes would still show three.
    drawn_[line] = true;
    auto closed = BoxesOf(line);
    std::erase_if(closed, [this](int box) { return NumberOfLinesCompleted(box) < 4; });
    for (int box : closed) owners_[box] = player;
    return closed;
}

std::string Board::ToString() const
{
    constexpr int side = 2 * dotsPerSide - 1;
    std::vector<std::string> rows(side, std::string(side, ' '));
    for (int y = 0; y < side; y += 2)
        for (int x = 0; x < side; x += 2) rows[y][x] = '+';
    for (int line = 0; line < numLines; ++line) {
        // Dots stand on even places of the 11 by 11 text, so a line falls one place after its
        // first dot and a box on odd row and column.
        auto [x, y] = FirstDot(line) * 2 + (IsHorizontal(line) ? Vec2i{1, 0} : Vec2i{0, 1});
        rows[y][x] = !IsDrawn(line) ? '.' : IsHorizontal(line) ? '-' : '|';
    }
    for (int box = 0; box < numBoxes; ++box)
        if (owners_[box])
            rows[box / boxesPerSide * 2 + 1][box % boxesPerSide * 2 + 1] = EnumName(*owners_[box])[0];

    std::string text;
    for (auto& row : rows) text += row + '\n';
    return text;
}

}  // namespace lumidor::dots_and_boxes
