// The board of dots and boxes: which lines are drawn, and who has closed which box.
//
// Boxes are numbered row by row from the upper left; so are the 30 horizontal lines, and after them the 30
// vertical ones.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "gameframework/player.h"
#include "platform/base/math.h"

namespace lumidor::dots_and_boxes {

constexpr int boxesPerSide = 5, dotsPerSide = boxesPerSide + 1;
constexpr int numBoxes = boxesPerSide * boxesPerSide, numLines = 2 * boxesPerSide * dotsPerSide;

constexpr bool IsHorizontal(int line)
{
    return line < numLines / 2;
}
Vec2i FirstDot(int line);  // its left or upper end, as column and row
std::array<int, 4> LinesOf(int box);
std::vector<int> BoxesOf(int line);  // one or two

class Board {
public:
    bool IsDrawn(int line) const { return drawn_[line]; }
    bool IsEmpty() const { return drawn_ == decltype(drawn_){}; }
    int NumberOfLinesCompleted(int box) const;
    std::optional<Player> OwnerOf(int box) const { return owners_[box]; }
    int NumberOfBoxes(Player player) const;
    bool IsFull() const { return NumberOfBoxes(Player::RED) + NumberOfBoxes(Player::BLUE) == numBoxes; }

    // The boxes that it closes: none when the line was there already.
    std::vector<int> Draw(int line, Player player);

    std::string ToString() const;  // as it looks, with R and B in the boxes

private:
    std::array<bool, numLines> drawn_{};
    std::array<std::optional<Player>, numBoxes> owners_{};
};

}  // namespace lumidor::dots_and_boxes
