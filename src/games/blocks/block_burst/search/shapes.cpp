/*
 * Turns the texts of the table into the catalogue of shapes, each with bit masks that tell where
 * it fits without trying place after place. AllBlocks builds the blocks once, in table order, and
 * BlockGroups sorts pointers into that list by group. A square is bit x + 8 * y, so moving a shape
 * to another place is one shift.
 */
#include "games/blocks/block_burst/search/shapes.h"

#include <algorithm>

namespace lumidor::block_burst {
namespace {

// The order of the texts sets the ids: R1 is 0, S2 has 1 and 2. A shape put in ahead of others
// would shift the ids in saved games.
constexpr struct {
    ShapeName name;
    float prob;
    const char* rotations[8];
} table[numShapeGroups] = {
    {R1, 0, {"x"}},
    {S2, 0.5f, {"xx", "x/x"}},
    {D2, 0, {"x./.x", ".x/x."}},
    {L3, 1.5f, {"x./xx", ".x/xx", "xx/.x", "xx/x."}},
    {S3, 1.5f, {"x/x/x", "xxx"}},
    {D3, 2, {"..x/.x./x..", "x../.x./..x"}},
    {R4, 8, {"xx/xx"}},
    {S4, 12, {"xxxx", "x/x/x/x"}},
    {T4, 8, {".x./xxx", "x./xx/x.", ".x/xx/.x", "xxx/.x."}},
    {L4, 19, {"x../xxx", "xx/x./x.", "xxx/..x", ".x/.x/xx", "xxx/x..", "xx/.x/.x", "..x/xxx", "x./x./xx"}},
    {Z4, 8, {".x/xx/x.", "xx./.xx", "x./xx/.x", ".xx/xx."}},
    {S5, 11, {"xxxxx", "x/x/x/x/x"}},
    {L5, 11.5f, {"xxx/..x/..x", "..x/..x/xxx", "x../x../xxx", "xxx/x../x.."}},
    {R6, 7, {"xxx/xxx", "xx/xx/xx"}},
    {R9, 9, {"xxx/xxx/xxx"}},
};

// As much of the rectangle as lies on the board.
std::uint64_t Box(int left, int top, int width, int height)
{
    Board box;
    for (int y = std::max(top, 0); y < std::min(top + height, boardSize); ++y)
        for (int x = std::max(left, 0); x < std::min(left + width, boardSize); ++x) box.Set(x, y);
    return box.value;
}

}  // namespace

Block::Block(int index, ShapeName name, std::string_view rows) : index(index), name(name)
{
    Vec2i at;
    for (char letter : rows) {
        if (letter == 'x') points.push_back(at);
        at = letter == '/' ? Vec2i{0, at.y + 1} : Vec2i{at.x + 1, at.y};
    }
    // The width comes from the last row alone, so the rows of a text must be equally long.
    w = at.x;
    h = at.y + 1;
    for (Vec2i point : points) squares_ |= Board::Bit(point.x, point.y);
    places_ = Box(0, 0, boardSize + 1 - w, boardSize + 1 - h);
    for (int place = 0; place < int(surroundings_.size()); ++place) {
        int x = place % boardSize, y = place / boardSize;
        surroundings_[place] = Box(x - 1, y - 1, w + 2, h + 2) & ~Box(x, y, w, h);
    }
}

std::uint64_t Block::PlacesOn(Board board) const
{
    std::uint64_t places = places_;
    // Place p is open when square p + b is free for each bit b of the shape, hence the shift of
    // the free squares. Starting from places_ keeps out places where the shape would wrap into the
    // next row.
    for (std::uint64_t rest = squares_; rest != 0; rest &= rest - 1)
        places &= ~board.value >> std::countr_zero(rest);
    return places;
}

const std::vector<Block>& AllBlocks()
{
    static const auto all = [] {
        std::vector<Block> blocks;
        for (auto& group : table)
            for (const char* rows : group.rotations)
                if (rows) blocks.emplace_back(int(blocks.size()), group.name, rows);
        return blocks;
    }();
    return all;
}

const std::array<ShapeGroup, numShapeGroups>& BlockGroups()
{
    static const auto all = [] {
        std::array<ShapeGroup, numShapeGroups> groups{};
        for (auto& group : table) groups[group.name].prob = group.prob;
        for (auto& block : AllBlocks()) groups[block.name].blocks.push_back(&block);
        return groups;
    }();
    return all;
}

const Block& GetBlockForIndex(int index)
{
    return AllBlocks().at(index);
}

}  // namespace lumidor::block_burst
