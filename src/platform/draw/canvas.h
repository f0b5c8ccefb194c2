// Widgets: a rectangle of canvas pixels that fills what a camera shows.
//
// The canvas stands in the same world as the sprites, scaled and placed so that it covers the camera's
// view; so widgets and boards can be compared by their world positions. Below it, objects are drawn in
// tree order, each over its parent.
#pragma once
#include "platform/base/ref.h"
#include "platform/draw/camera.h"

namespace lumidor {

class Canvas : public Component {
public:
    Ref<Camera> camera;        // the main camera when none is set
    int layer = 0, order = 0;  // among canvases and sprites, as in Graphic
    float distance = 0;        // from the plane z = 0, towards the camera
    bool fillsWindow = false;  // where that is wider than the screen, it is drawn as wide

    explicit Canvas(int order = 0);
    ~Canvas() override;

    Camera* View() const;
    float UnitsPerPixel() const;         // world units in a canvas pixel
    Vec2 FromScreen(Vec2 screen) const;  // to canvas pixels from the centre
    Vec2 FromWorld(Vec3 world) const;
    void Fit();  // done by the app before hooks and before drawing, and when asked
    static void FitAll();
    void OnCreate() override;
};

// What a whole subtree shares: how opaque it is and whether it can be touched.
class Group : public Component {
public:
    float alpha = 1;
    bool touchable = true;    // off: touches pass through to what lies below
    bool fadesAlone = false;  // the groups above don't make it fainter
    explicit Group(float alpha = 1) : alpha(alpha) {}
};

// Cuts off what lies below its object and outside its rectangle, for touches as well.
class Mask : public Component {};

}  // namespace lumidor
