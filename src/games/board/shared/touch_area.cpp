#include "games/board/shared/touch_area.h"

#include "platform/input/touch.h"
#include "platform/scene/object.h"
#include "platform/widgets/local_point.h"

namespace lumidor::board {

void TouchArea::OnDrag(const PointerEvent& event)
{
    if (onHold) onHold(LocalPoint(*board, event));
}

void TouchArea::OnPointerUp(const PointerEvent& event)
{
    auto* touch = Input::Find(event.finger);
    bool wasLifted = touch && touch->phase == TouchPhase::Ended;
    if (wasLifted && onLift) onLift(LocalPoint(*board, event));
    if (!wasLifted && onCancel) onCancel();
}

void TouchArea::OnPointerClick(const PointerEvent&)
{
    if (onTap) onTap();
}

}  // namespace lumidor::board
