#include "platform/widgets/scroll_view.h"

#include "platform/scene/object.h"

namespace lumidor {

void ScrollView::OnPossibleDrag(const PointerEvent&)
{
    StopMoving();
}

void ScrollView::OnBeginDrag(const PointerEvent&) {}

void ScrollView::OnDrag(const PointerEvent&) {}

void ScrollView::OnEndDrag(const PointerEvent&) {}

void ScrollView::OnFrame() {}

}  // namespace lumidor
