#include "games/board/dots_and_boxes/input.h"

#include "foundation/text/format.h"
#include "games/board/dots_and_boxes/board_view.h"
#include "games/board/shared/touch_area.h"
#include "platform/scene/object.h"

namespace lumidor::dots_and_boxes {

// What counts is where the finger is lifted, so it may also go down inside a box, or beside the board.
DotsBoxesInput::DotsBoxesInput(SceneObject& screen)
{
    TakeTouches(screen);
    TakeTouches(object.Add("Inside", {.size = object.Size()}));
    for (int line = 0; line < numLines; ++line) {
        Rect area = BoardView::AreaOf(line);
        TakeTouches(object.Add(Format("Line{0}", line), {.at = area.Centre(), .size = area.Size()}));
    }
}

void DotsBoxesInput::TakeTouches(SceneObject& area)
{
    auto& touch = area.With<board::TouchArea>(object);
    touch.onLift = [this](Vec2 finger) { OnTouchEnd(finger); };
}

void DotsBoxesInput::OnTouchEnd(Vec2 finger)
{
    if (auto line = BoardView::LineAt(finger)) OnLineTouched(*line);
}

}  // namespace lumidor::dots_and_boxes
