// The 41 shapes, in groups of the same form. A shape's index is its id in saved games.
#pragma once
#include <array>
#include <vector>

#include "games/blocks/block_burst/search/board.h"
#include "platform/base/math.h"

namespace lumidor::block_burst {

// By form and number of squares: rectangle, straight, diagonal, and the letters they look like.
enum ShapeName { R1, S2, D2, L3, S3, D3, R4, S4, T4, L4, Z4, S5, L5, R6, R9, numShapeGroups };

// One shape in one rotation. Its place on a board is the bit of the top left corner of its bounding box.
class Block {
public:
    int index;
    ShapeName name;
    int w = 0, h = 0;
    std::vector<Vec2i> points;  // from the top left, y downward

    Block(int index, ShapeName name, std::string_view rows);  // "x./xx"

    bool IsStraightHorizontal() const { return h == 1 && w > 1; }
    bool IsStraightVertical() const { return w == 1 && h > 1; }
    std::uint64_t PlacesOn(Board board) const;  // a bit for each place where it fits
    std::uint64_t SquaresAt(int place) const { return squares_ << place; }
    std::uint64_t SurroundingsAt(int place) const { return surroundings_[place]; }  // around its bounding box

private:
    std::uint64_t squares_ = 0, places_ = 0;
    std::array<std::uint64_t, 64> surroundings_{};
};

struct ShapeGroup {
    float prob;  // its weight when a shape is drawn
    std::vector<const Block*> blocks;
};

const std::vector<Block>& AllBlocks();
const std::array<ShapeGroup, numShapeGroups>& BlockGroups();
const Block& GetBlockForIndex(int index);  // throws when there is none

}  // namespace lumidor::block_burst
