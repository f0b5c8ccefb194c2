#include "games/board/shared/touch_area.h"

#include "platform/input/touch.h"
#include "platform/scene/object.h"
#include "platform/widgets/local_point.h"

namespace lumidor::board {

TouchArea::TouchArea(SceneObject& board, std::function<void()> onTap)
    : onTap(std::move(onTap)), board_(board), playing_(PlayingFinger::Of(board))
{}

// A finger that went down beside the board may come onto it later.
bool TouchArea::Plays(const PointerEvent& event)
{
    auto hits = Pointer::Under(event.position);
    if (!hits.empty() && hits[0].object->IsBelow(board_)) playing_.Land(event.finger);
    return playing_.Is(event.finger);
}

void TouchArea::OnDrag(const PointerEvent& event)
{
    if (Plays(event) && onHold) onHold(LocalPoint(board_, event));
}

void TouchArea::OnPointerUp(const PointerEvent& event)
{
    if (!Plays(event)) return;
    auto* touch = Input::Find(event.finger);
    bool wasLifted = touch && touch->phase == TouchPhase::Ended;
    if (wasLifted && onLift) onLift(LocalPoint(board_, event));
    if (!wasLifted && onCancel) onCancel();
}

void TouchArea::OnPointerClick(const PointerEvent& event)
{
    if (Plays(event) && onTap) onTap();
}

}  // namespace lumidor::board
