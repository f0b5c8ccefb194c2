// The measures of the hoop games' world, and what its things are made of.
#pragma once
#include "framework/tween/tween.h"
#include "platform/draw/image.h"
#include "platform/scene/object.h"

namespace lumidor::hoops {

constexpr float pixel = 1 / 130.f;  // of a picture, in world units

// What is drawn over what. The ball flies between the two halves of a ring.
enum Depth {
    Backdrop,
    Landscape,
    PathBehindRing,
    RingBack,
    PathThroughRing,
    Wake,
    Ball,
    RingFront,
    Sparks,
    Walls
};

inline Image& AddPicture(SceneObject& parent, const char* picture, Depth depth, Tint tint = {}, Vec2 at = {})
{
    auto& image = parent.Add(picture, {.at = at, .scale = pixel}).With<Image>(picture, tint);
    image.order = depth;
    return image;
}

}  // namespace lumidor::hoops
