/*
 * Draws a block 93 pixels high, raised by 3.5, so the lowest 7 of its 100 remain for the edge.
 */
#include "games/blocks/block_puzzle/block.h"

namespace lumidor::block_puzzle {

Shape& AddBlock(SceneObject& parent, Vec2 at, Tint tint)
{
    constexpr float edge = 7;
    Place place{.at = at + Vec2{0, edge / 2}, .size = {blockSize, blockSize - edge}};
    return parent.Add("Block", place).With<Shape>(tint, blockCorner, edge);
}

}  // namespace lumidor::block_puzzle
