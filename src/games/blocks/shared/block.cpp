/*
 * Adds a block whose face leaves room for the edge below it: at size 100 the face is 93 high and
 * moved up by 3.5.
 */
#include "games/blocks/shared/block.h"

namespace lumidor::blocks {

Shape& AddBlock(SceneObject& parent, Vec2 at, float size, Tint tint)
{
    float edge = 0.07f * size;
    Place place{.at = at + Vec2{0, edge / 2}, .size = {size, size - edge}};
    return parent.Add("Block", place).With<Shape>(tint, blockCornerShare * size, edge);
}

}  // namespace lumidor::blocks
