// The blocks that pieces are made of, in the hand as on the board.
#pragma once
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::blocks {

constexpr float blockCornerShare = 0.2f;  // of its size

// With a darker lower edge, which is part of its size.
Shape& AddBlock(SceneObject& parent, Vec2 at, float size, Tint tint);

}  // namespace lumidor::blocks
