// Clouds and hills below a camera's rig. The farther away they are, the slower they pass.
#pragma once
#include <vector>

#include "games/arcade/shared/hoops/parts.h"

namespace lumidor::hoops {

// One strip with a copy on either side, which starts over after each width.
class HoopFlyerBackground : public Component {
public:
    HoopFlyerBackground(const SceneObject::Builder& strip, float width, float parallaxFactor);
    void OnLateFrame() override;

private:
    float width_, parallaxFactor_;
};

// Several strips of one width. Each takes turns with a copy of itself.
class HoopFlyerParallax : public Component {
public:
    explicit HoopFlyerParallax(float stripWidth) : offset_(stripWidth) {}

    SceneObject& AddLevel(const SceneObject::Builder& strip, float factor);  // gives the parent of both
    void OnLateFrame() override;

private:
    struct HoopFlyerParallaxLevel {
        Ref<SceneObject> transform, Copy;
        float factor;
    };
    std::vector<HoopFlyerParallaxLevel> parallaxLevels_;
    float offset_;
};

// Both together, in shades of the sky's colour. It belongs on the rig itself.
class Countryside : public Component {
public:
    Countryside(Tint sky, float groundY, float cloudsY);
    void FadeTo(Tint sky, float seconds);

private:
    struct Layer {
        Ref<SceneObject> object;
        float shade;
    };
    std::vector<Layer> layers_;
};

}  // namespace lumidor::hoops
