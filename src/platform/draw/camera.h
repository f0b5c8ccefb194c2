// A view of the world, drawn into the screen or a part of it.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "platform/base/color.h"
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class Camera : public Component {
public:
    // The near and far plane: between them solids hide each other. In world units.
    static constexpr float nearest = 1, farthest = 200;

    float size = 5;         // half the height of what it shows, in world units
    float fieldOfView = 0;  // degrees; above 0 the view is in perspective
    Tint background;
    bool clears = true;             // paints the background first
    int order = 0;                  // lower ones are drawn first
    Rect viewport{{0, 0}, {1, 1}};  // share of the screen
    unsigned layers = ~0u;          // bits of the object layers that it shows
    float minAspect = 0;            // where the screen is narrower than this width to height, `size` grows

    bool overlay = false;  // never the main one
    // Where the window is wider than the screen, the world goes on beside it. Widgets don't.
    bool fillsWindow = false;

    explicit Camera(float size = 5);
    ~Camera() override;

    // The enabled camera that games mean when they say "the camera": the last one made that is not an
    // overlay.
    static Camera* Main();

    float Aspect() const;
    float ShownSize() const;  // `size`, enlarged for narrow screens
    Vec2 WorldToScreen(Vec3 world) const;
    Rect OnScreen(std::span<const Vec3> points) const;       // the upright rectangle that holds them all
    Vec3 ScreenToWorld(Vec2 screen, float depth = 0) const;  // on the plane z = depth
    struct Ray {
        Vec3 origin, direction;
    };
    Ray RayThrough(Vec2 screen) const;
    Rect Shown(float depth = 0) const;  // of the plane z = depth

    // World space to -1..1 across the viewport, as the GPU takes it.
    std::array<float, 16> Projection() const;  // column-major
    float PixelSize() const;                   // of a screen pixel in the world, at the plane z = 0
    // Every camera that is switched on, the lowest order first.
    static void CollectActive(std::vector<Camera*>& cameras);

private:
    Transform View() const;  // from the camera's space to the world, without its scale
};

}  // namespace lumidor
