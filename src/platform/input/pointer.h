// Touches on widgets.
//
// A finger meets the topmost object under it that handles touches or blocks them. The nearest object at or
// above that one which handles an event receives it, with all its handlers. On lifting: up, click, end of
// the drag, exit. There is no click on an object that has become untouchable or covered since the press.
#pragma once
#include <vector>

#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class Camera;

struct PointerEvent {
    int finger = 0;
    Vec2 position;  // screen pixels
    Vec2 delta;     // since the last event
    Vec2 pressedAt;
    Ref<Camera> camera;       // through which the object was met
    Ref<SceneObject> target;  // the object that was met, at or below the receiver
    bool dragging = false;
};

// Goes beside Component in the list of bases.
class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual const char* Kind() const { return "button"; }  // what scripts call it
    virtual bool TakesPresses() const { return true; }     // false while it is greyed out
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    virtual void OnPointerClick(const PointerEvent&) {}  // lifted over the object on which it went down
    virtual void OnPointerExit(const PointerEvent&) {}   // slid off, or was lifted
};

class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void OnPossibleDrag(const PointerEvent&) {}  // with the press, before it is known to be a drag
    virtual void OnBeginDrag(const PointerEvent&) {}     // after a few pixels
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
};

// Stops touches from reaching what lies below, without handling them: the dimmed layer behind a popup.
class TouchBlocker : public Component {};

class Pointer {
public:
    struct Hit {
        SceneObject* object;
        Camera* camera;
    };
    // Everything under the point that handles or blocks touches, topmost first.
    static std::vector<Hit> Under(Vec2 screen);
    static bool IsOverWidget(Vec2 screen);
    static float DragThreshold();  // in screen pixels
};

}  // namespace lumidor
