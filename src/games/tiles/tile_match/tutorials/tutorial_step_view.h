// What a lesson within a level shows: a veil over all but its subject, a speech bubble and a pointing finger.
#pragma once
#include "platform/draw/canvas.h"
#include "platform/draw/text.h"

namespace lumidor::tile_match {

class TutorialStepView : public Component {
public:
    enum PointerState {
        POINTER_POINT,
        POINTER_DRAG_UP,
        POINTER_DRAG_DOWN,
        POINTER_DRAG_LEFT,
        POINTER_DRAG_RIGHT
    };
    static constexpr Vec2 wholeScreen{4000, 6000};  // covers one of any shape

    TutorialStepView();  // on an object that is switched off, in the sorting group of what it points at

    static void Raise(SceneObject& subject, bool aboveVeil);
    void SetBubble(const char* text, float bubbleY);
    Routine FadeInCo();
    Routine FadeOutCo();
    void PointTo(const SceneObject& target);  // until then it shows no finger
    void SetPointerAnimation(PointerState state);
    SceneObject& speechBubble() const { return bubble_; }

private:
    Group& group_;
    SceneObject &bubble_, &pointerHolder_, &pointer_;
    Ref<Text> text_;
};

}  // namespace lumidor::tile_match
