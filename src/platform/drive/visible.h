// What a player could see and touch at this moment, in words.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/base/math.h"
#include "platform/base/ref.h"

namespace lumidor {

class Camera;
class SceneObject;

struct VisibleThing {
    std::string kind;   // button, handle, slider, switch, choice, text, picture; shape, place
    std::string name;   // of the object
    std::string text;   // what is written on it, without tags
    Vec2 centre, size;  // canvas pixels from the top left
    bool touchable = false;
    bool enabled = true;     // false while greyed out
    bool covered = false;    // something above it takes the touches
    bool dimmed = false;     // it lies behind the veil of a popup
    bool cramped = false;    // a text that leaves its box, or had to become too small
    bool offScreen = false;  // partly outside the screen
    SceneObject* object = nullptr;
    Camera* camera = nullptr;

    std::string Line() const;  // as `tree` prints it
};

// In reading order of the scene tree, without what a screen above it hides. What stands on a button belongs
// to the button and has no line of its own.
std::vector<VisibleThing> WhatIsVisible();

// Looks closer: also at what stands on buttons, at every other object that shows something or has a child
// that does ("shape"), and at those that only have a size ("place"). The filter is asked before `covered`,
// `dimmed` and `cramped` are known.
using ThingFilter = std::function<bool(const VisibleThing&)>;
std::vector<VisibleThing> FindThings(const ThingFilter& filter);

// Canvas pixels from the top left to screen pixels from the lower left, and back.
Vec2 CanvasToScreen(Vec2 canvas);
Vec2 ScreenToCanvas(Vec2 screen);

}  // namespace lumidor
