// A part of a board, or of the screen beside it, that reports taps and drags.
#pragma once
#include <functional>

#include "platform/input/pointer.h"

namespace lumidor::board {

class TouchArea : public Component, public PressHandler, public DragHandler {
public:
    std::function<void()> onTap;
    // Of a finger that went down here, wherever it goes. A touch that the system takes away is cancelled.
    std::function<void(Vec2)> onHold, onLift;
    std::function<void()> onCancel;
    Ref<SceneObject> board;  // in whose coordinates they come

    explicit TouchArea(std::function<void()> onTap = {}) : onTap(std::move(onTap)) {}

    void OnPointerDown(const PointerEvent& event) override { OnDrag(event); }
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
};

}  // namespace lumidor::board
