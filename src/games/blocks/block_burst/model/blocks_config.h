// The blocks as the player gets them: the catalogue of shapes in board coordinates, and their colours.
#pragma once
#include <array>
#include <vector>

#include "platform/base/color.h"
#include "platform/base/math.h"

namespace lumidor::block_burst {

enum class BlockGroup { Light, Regular, Heavy };

// Its place on the board is that of its anchor square. Offsets count from there, y upward.
struct BlockBurstBlock {
    int Id = 0;  // the index of its shape
    int ColorIndex = 0;
    std::vector<Vec2i> ExtraPositionsDelta;  // the squares besides the anchor
    Vec2i TopLeftDelta;                      // to the corner of its bounding box
    Vec2 CenterDelta;
    BlockGroup group = BlockGroup::Light;  // these two for the basic generator
    bool earlyGameBlock = false;

    std::vector<Vec2i> SquaresAt(Vec2i anchor) const;  // the anchor first
    int GetBlockHeight() const;
};

namespace BlocksConfigData {

constexpr int numColors = 7;
constexpr int singleSquare = 0;  // the id of the block that fits on any board

const std::vector<BlockBurstBlock>& AllBlockOptions();  // by id
BlockBurstBlock MakeBlock(int id, int colorIndex);      // throws for an unknown id
Tint GetColorForIndex(int colorIndex);
const char* GetSignForIndex(int colorIndex);  // a picture that tells the colours apart
std::array<int, 3> Get3UniqueRandomColorIndex();

}  // namespace BlocksConfigData

}  // namespace lumidor::block_burst
