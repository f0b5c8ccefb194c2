// The blocks that pieces are made of, in the hand as on the board.
#pragma once
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::block_puzzle {

// Canvas pixels at full size.
constexpr float blockSize = 100, gridDistance = 6, pitch = blockSize + gridDistance;
constexpr float blockCorner = 20;

// With a darker lower edge, which is part of its size.
Shape& AddBlock(SceneObject& parent, Vec2 at, Tint tint);

}  // namespace lumidor::block_puzzle
