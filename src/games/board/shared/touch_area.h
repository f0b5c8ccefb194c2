// A part of a board, or of the screen beside it, that reports the taps and drags of the finger that plays.
#pragma once
#include <functional>

#include "games/board/shared/playing_finger.h"
#include "platform/input/pointer.h"

namespace lumidor::board {

class TouchArea : public Component, public PressHandler, public DragHandler {
public:
    std::function<void()> onTap;
    // Of a finger that went down here, wherever it goes. A touch that the system takes away is cancelled.
    std::function<void(Vec2)> onHold, onLift;  // in the board's coordinates
    std::function<void()> onCancel;

    explicit TouchArea(SceneObject& board, std::function<void()> onTap = {});

    void OnPointerDown(const PointerEvent& event) override { OnDrag(event); }
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    bool Plays(const PointerEvent& event);

    SceneObject& board_;
    PlayingFinger& playing_;
};

}  // namespace lumidor::board
