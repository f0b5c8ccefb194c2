#include "ui/touch/drag_manager.h"

#include <algorithm>
#include <utility>

namespace lumidor {

void DragManager::CheckForTouch(const GotTouch& gotTouch, bool allowStartWithNonTouchDown)
{
    Check(gotTouch, allowStartWithNonTouchDown, LastTouch::Seen);
}

void DragManager::CheckForTouch2(const GotTouch& gotTouch, bool allowStartWithNonTouchDown)
{
    Check(gotTouch, allowStartWithNonTouchDown, LastTouch::Current);
}

void DragManager::Check(const GotTouch& gotTouch, bool allowStartWithNonTouchDown, LastTouch last)
{
    if (!dragTracker) return OfferTouches(gotTouch, allowStartWithNonTouchDown);
    Touch touch;
    bool goesOn = dragTracker->IsStillDragging(touch);
    if (!goesOn && last == LastTouch::Seen) touch = dragTracker->LastTouch();
    gotTouch(touch);  // which may end the drag itself
    if (!goesOn) dragTracker.reset();
}

void DragManager::OfferTouches(const GotTouch& gotTouch, bool allowStartWithNonTouchDown)
{
    for (auto& touch : DragTracker::GetBeganTouches(allowStartWithNonTouchDown)) {
        if (std::exchange(IgnoreNextTouch, false)) return;
        if (!gotTouch(touch)) continue;
        dragTracker.emplace(touch, true, allowStartWithNonTouchDown);
        return;
    }
    // The touch that was to be ignored is over.
    auto& touches = Input::Touches();
    if (std::any_of(touches.begin(), touches.end(), [](auto& touch) { return touch.IsOver(); }))
        IgnoreNextTouch = false;
}

bool DragManager::GetTouch(Touch& touch, const GotTouch& touchIsOk)
{
    touch = {};
    bool got = false;
    CheckForTouch([&](const Touch& each) {
        if (!AlreadyDragging() && touchIsOk && !touchIsOk(each)) return false;
        touch = each;
        return got = true;
    });
    return got;
}

void DragManager::GameIsAboutToPause()
{
    if (dragTracker) dragTracker->GameIsAboutToPause();
}

}  // namespace lumidor
