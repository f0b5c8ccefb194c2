// Turns touches into the events of widgets, once a frame.
#pragma once
#include <vector>

#include "platform/input/pointer.h"
#include "platform/input/touch.h"

namespace lumidor {

class PointerEvents {
public:
    PointerEvents();
    void Dispatch();

private:
    // A finger from press to lift.
    struct Press {
        PointerEvent event;
        Ref<SceneObject> pressed;  // has the press handlers
        Ref<SceneObject> dragged;  // has the drag handlers
        bool inside = true;        // still over `pressed`
    };
    void Begin(const Touch& touch);
    void Move(Press& press, const Touch& touch);
    void End(Press& press, const Touch& touch);
    std::vector<Press> presses_;
};

}  // namespace lumidor
