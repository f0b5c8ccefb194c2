// One drag at a time, for games in which one finger moves one thing.
//
//     void OnFrame() override { drags.CheckForTouch([this](const Touch& touch) { return Handle(touch); }); }
//
// Call it once in every frame. While nothing is dragged, `gotTouch` is offered each touch that begins; the
// first one that it accepts is dragged. From then on it gets that touch in every frame, the last time with
// `AlreadyDragging` still true and a touch that is over.
#pragma once
#include <functional>
#include <optional>

#include "ui/touch/drag_tracker.h"

namespace lumidor {

class DragManager {
public:
    using GotTouch = std::function<bool(const Touch&)>;

    bool IgnoreNextTouch = false;  // the next touch that could start a drag is swallowed

    bool AlreadyDragging() const { return dragTracker.has_value(); }

    // With the flag, a finger that is already down can start a drag too, as after an undo. After a pause the
    // last touch is the one seen before it, in whatever phase it was.
    void CheckForTouch(const GotTouch& gotTouch, bool allowStartWithNonTouchDown = false);
    // The same, but after a pause or a lost finger the last touch is an empty one in phase Canceled.
    void CheckForTouch2(const GotTouch& gotTouch, bool allowStartWithNonTouchDown = false);
    // Without a callback: whether there is a touch that begins, is dragged or ends.
    bool GetTouch(Touch& touch, const GotTouch& touchIsOk = {});

    void EndAnyDrag() { dragTracker.reset(); }  // without a last call
    void GameIsAboutToPause();                  // the drag ends with the next check

private:
    enum class LastTouch { Seen, Current };
    void Check(const GotTouch& gotTouch, bool allowStartWithNonTouchDown, LastTouch last);
    void OfferTouches(const GotTouch& gotTouch, bool allowStartWithNonTouchDown);

    std::optional<DragTracker> dragTracker;
};

}  // namespace lumidor
