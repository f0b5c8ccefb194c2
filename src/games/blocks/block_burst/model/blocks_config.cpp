/*
 * Turns the search's shapes into blocks for the board and gives them colours. The shapes count y
 * downward from a corner, the blocks count it upward from an anchor square, and CatalogueEntry
 * converts between the two. The catalogue is built once on first use; MakeBlock hands out coloured
 * copies of its entries.
 */
#include "games/blocks/block_burst/model/blocks_config.h"

#include <numeric>

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"
#include "games/blocks/block_burst/search/shapes.h"
#include "platform/base/palette.h"

namespace lumidor::block_burst {
namespace {

constexpr struct BlockColorsConfig {
    Tint color;
    const char* sign;
} blockColorsConfig[BlocksConfigData::numColors] = {
    {Palette::coral, "signs/heart"},        {Palette::honey, "signs/star"},
    {Palette::leaf, "signs/triangle"},      {Palette::azure, "signs/drop"},
    {Palette::plum, "signs/moon"},          {Color::Hex(0x56BFE3), "signs/diamond"},
    {Color::Hex(0xF28FB0), "signs/flower"},
};

// An index out of range gets the first entry instead of reading past the table.
const BlockColorsConfig& ColorsOf(int colorIndex)
{
    return blockColorsConfig[colorIndex >= 0 && colorIndex < BlocksConfigData::numColors ? colorIndex : 0];
}

// D2 and D3 are placed by name, whatever their size. Of the others, five squares or more are
// heavy, four are regular and fewer are light.
BlockGroup GroupOf(const Block& shape)
{
    if (shape.name == D3 || shape.points.size() > 4) return BlockGroup::Heavy;
    return shape.name == D2 || shape.points.size() == 4 ? BlockGroup::Regular : BlockGroup::Light;
}

// The anchor lies in the lowest row, so that it tells when a dragged block is still below the board.
BlockBurstBlock CatalogueEntry(const Block& shape)
{
    Vec2i anchor = shape.points.back();
    BlockBurstBlock block{.Id = shape.index, .TopLeftDelta = {-anchor.x, anchor.y}, .group = GroupOf(shape)};
    // The y difference is turned round: with the anchor at {1, 1}, the point {0, 0} becomes {-1,
    // 1}.
    for (Vec2i point : shape.points)
        if (point != anchor) block.ExtraPositionsDelta.push_back({point.x - anchor.x, anchor.y - point.y});
    // Half the box from the corner: a block 3 wide and 2 high with its corner at {-1, 1} has its
    // centre at {0, 0.5}.
    block.CenterDelta = Vec2(block.TopLeftDelta) + Vec2i{shape.w - 1, 1 - shape.h} * 0.5f;
    block.earlyGameBlock = Contains(std::array{S3, R4, S4, L4, S5, R6}, shape.name);
    return block;
}

}  // namespace

std::vector<Vec2i> BlockBurstBlock::SquaresAt(Vec2i anchor) const
{
    std::vector<Vec2i> squares{anchor};
    for (Vec2i delta : ExtraPositionsDelta) squares.push_back(anchor + delta);
    return squares;
}

int BlockBurstBlock::GetBlockHeight() const
{
    return GetBlockForIndex(Id).h;
}

const std::vector<BlockBurstBlock>& BlocksConfigData::AllBlockOptions()
{
    static const auto all = Map(AllBlocks(), [](const Block& shape, int) { return CatalogueEntry(shape); });
    return all;
}

BlockBurstBlock BlocksConfigData::MakeBlock(int id, int colorIndex)
{
    // The id is used as the position in the list, so the shapes must be listed in the order of
    // their index.
    auto block = AllBlockOptions().at(id);
    block.ColorIndex = colorIndex;
    return block;
}

Tint BlocksConfigData::GetColorForIndex(int colorIndex)
{
    return ColorsOf(colorIndex).color;
}

const char* BlocksConfigData::GetSignForIndex(int colorIndex)
{
    return ColorsOf(colorIndex).sign;
}

std::array<int, 3> BlocksConfigData::Get3UniqueRandomColorIndex()
{
    std::vector<int> colors(numColors);
    std::iota(colors.begin(), colors.end(), 0);
    // Each pick is removed from the list, so the three colours differ.
    return {RemoveRandomItem(colors), RemoveRandomItem(colors), RemoveRandomItem(colors)};
}

}  // namespace lumidor::block_burst
