// Tells on which line a finger was lifted. It sits on the board's object, after the view.
#pragma once
#include "platform/base/event.h"
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor::dots_and_boxes {

class DotsBoxesInput : public Component {
public:
    Event<int> OnLineTouched;  // drawn or not

    explicit DotsBoxesInput(SceneObject& screen);

private:
    void TakeTouches(SceneObject& area);
    void OnTouchEnd(Vec2 finger);
};

}  // namespace lumidor::dots_and_boxes
