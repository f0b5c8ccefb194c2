// The measures of the jar, in world units of 60 canvas pixels.
#pragma once
#include "platform/base/math.h"

namespace lumidor::fruit_merge::jar {

constexpr float cameraSize = 16;
constexpr float minX = -8.35f, maxX = 8.35f, bottomY = -13.6f, width = maxX - minX;
constexpr Vec2 modelGameArea{731, 903};  // in which the sizes of the kinds are given
constexpr float previewY = 10.9f, previewPlateHeight = 2.2f, previewFruitSpacing = 2.6f;
constexpr float evolutionBarY = bottomY - 1.37f, evolutionBarHeight = 1.03f;

// The nearest place where a fruit reaches into neither a wall nor the floor.
constexpr Vec2 GetClampedPos(Vec2 pos, Vec2 extents)
{
    return {std::clamp(pos.x, minX + extents.x, maxX - extents.x), std::max(bottomY + extents.y, pos.y)};
}

}  // namespace lumidor::fruit_merge::jar
