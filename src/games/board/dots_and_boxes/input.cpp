#include "games/board/dots_and_boxes/input.h"

#include "foundation/text/format.h"
#include "games/board/dots_and_boxes/board_view.h"
#include "games/board/shared/touch_area.h"
#include "platform/scene/object.h"

namespace lumidor::dots_and_boxes {

// What counts is where the finger is lifted, so it may also go down inside a box.
DotsBoxesInput::DotsBoxesInput()
{
    AddTouchArea("Between", object.LocalRect());
    for (int line = 0; line < numLines; ++line)
        AddTouchArea(Format("Line{0}", line), BoardView::AreaOf(line));
}

void DotsBoxesInput::AddTouchArea(std::string name, Rect area)
{
    auto& touch =
        object.Add(std::move(name), {.at = area.Centre(), .size = area.Size()}).With<board::TouchArea>();
    touch.onLift = [this](Vec2 finger) { OnTouchEnd(finger); };
}

void DotsBoxesInput::OnTouchEnd(Vec2 finger)
{
    if (auto line = BoardView::LineAt(finger)) OnLineTouched(*line);
}

}  // namespace lumidor::dots_and_boxes
