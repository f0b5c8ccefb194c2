// How touches aim and release the block in flight, and how it falls.
#include <cmath>

#include "gameframework/widgets/power_button.h"
#include "games/numbers/number_drop/controller.h"
#include "games/numbers/number_drop/saved_game.h"
#include "platform/draw/camera.h"
#include "platform/scene/time.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::number_drop {
namespace {

// At an animation factor of 1 this makes 16 / 0.875, or about 18.3 rows a second.
constexpr float dropSpeed = 16;  // units a second
constexpr float waitBeforeDropStart = 0.5f, longestFrame = 0.2f;
constexpr float moveThreshold = 0.4f;  // columns
constexpr double preTouchLasts = 0.22, leastBetweenDrops = 0.4, restAfterButton = 0.25;

Vec3 WorldOf(const Touch& touch)
{
    return Camera::Main()->ScreenToWorld(touch.position);
}

// A hand that holds the device, or a gesture of the system, rather than a move.
bool IsAtScreenEdge(Vec3 world, Rect frame)
{
    Rect screen = Camera::Main()->Shown();
    // The size of one unit in the world, taken from the frame's width so that the margins below
    // scale with the board.
    float unit = (frame.max.x - frame.min.x) / (columns * unitsPerCell);
    // True more than a quarter unit outside the frame, nearer to the screen's edge than to the
    // frame, and within 0.65 units of that edge. With a unit of 1, a touch 0.5 beyond the frame
    // counts at 0.4 from the edge but not at 0.6.
    auto isAt = [unit](float beyondFrame, float toEdge) {
        return beyondFrame > 0.25f * unit && beyondFrame > toEdge && toEdge < 0.65f * unit;
    };
    return isAt(frame.min.y - world.y, world.y - screen.min.y) ||
           isAt(frame.min.x - world.x, world.x - screen.min.x) ||
           isAt(world.x - frame.max.x, screen.max.x - world.x);
}

}  // namespace

// While the block can be steered, touches go to Steer. In other phases HandlePreTouch keeps them
// for the next block.
void NumberDropController::CheckTouches()
{
    if (!dragManager_.AlreadyDragging()) view->HideGhost();
    if (round_.state != Phase::Dropping)
        return preTouchDragManager_.CheckForTouch(
            [this](const Touch& touch) { return HandlePreTouch(touch); });

    // Taking the early touch out clears it, so it releases one block at most. It counts if the
    // finger was lifted less than 0.22 seconds ago; sinceEnded starts at the lift, so a finger
    // still down drops nothing here.
    PreTouch early = std::exchange(preTouch_, {});
    preTouchDragManager_.EndAnyDrag();
    if (early.isValid && early.sinceEnded.IsStartedAndTimeSinceLessThan(preTouchLasts) &&
        lastDropTimer_.IsNotStartedOrTimeSince(leastBetweenDrops) && round_.CanDropInto(early.column)) {
        UpdateCurrentBlockPos(early.column);
        return StartDrop();
    }
    dragManager_.CheckForTouch([this](const Touch& touch) { return Steer(touch); },
                               startedWithUndoTimer_.IsNotStartedOrTimeSince(restAfterButton));
}

void NumberDropController::EndDrags()
{
    dragManager_.EndAnyDrag();
    preTouchDragManager_.EndAnyDrag();
    preTouch_ = {};
}

bool NumberDropController::TouchIsOk(const Touch& touch)
{
    Vec3 world = WorldOf(touch);
    // A drag under way may pass over the buttons. A touch that begins there is refused and
    // restarts the rest of 0.25 seconds that CheckTouches looks at.
    bool isUnderWay = touch.phase != TouchPhase::Began && dragManager_.AlreadyDragging();
    bool isAtButtons =
        TouchExtensions::IsOver(touch, undoButton->object) || world.y > CloseButtonWorldPosBottomY();
    if (isAtButtons && !isUnderWay) {
        startedWithUndoTimer_.Reset();
        return false;
    }
    return touch.phase != TouchPhase::Canceled && !IsAtScreenEdge(world, view->FrameInWorld());
}

bool NumberDropController::HandlePreTouch(const Touch& touch)
{
    if (!TouchIsOk(touch)) return false;
    int column = view->ClosestColumn(WorldOf(touch));
    // A negative column means that none is chosen yet. Sliding to another column spoils the touch
    // until preTouch_ is replaced.
    if (preTouch_.column < 0) preTouch_.column = column;
    if (column != preTouch_.column) preTouch_.isValid = false;
    if (touch.IsOver()) preTouch_.sinceEnded.Reset();
    return true;
}

bool NumberDropController::Steer(const Touch& touch)
{
    if (!TouchIsOk(touch)) return false;
    bool isNewDrag = !dragManager_.AlreadyDragging();
    int column = GetClosestCol(WorldOf(touch), isNewDrag);
    // Asked of the column under the finger, not of the block's own, so lifting over a column out
    // of reach flashes the frame and drops nothing.
    bool canMove = round_.CanMoveTo(column);
    // Lifting the finger doesn't move the block.
    bool stays = !canMove || (touch.IsOver() && !isNewDrag);
    // A touch whose first call is also its last still moves the block; otherwise a quick tap would
    // drop it in the old column.
    UpdateCurrentBlockPos(stays ? round_.lastDropCol : column);
    if (!touch.IsOver()) {
        if (!round_.settings.autoFall) view->ShowGhost(round_);
        return true;
    }
    startedWithUndoTimer_.SetNull();
    if (canMove && round_.CanDropInto(round_.lastDropCol))
        StartDrop();
    else
        view->FlashFrame();
    return true;
}

// Keeps a finger near the border of two columns from flickering between them. The first column
// holds until the finger is in another one and 0.4 columns from its start; from then on the
// nearest column counts, even the first again.
int NumberDropController::GetClosestCol(Vec3 world, bool isNewDrag)
{
    int column = view->ClosestColumn(world);
    float x = view->object.ToLocal(world).x / BoardView::pitch;
    if (isNewDrag) aim_ = {column, x};
    if (column != aim_.firstColumn && std::abs(x - aim_.startX) >= moveThreshold) aim_.hasSwitched = true;
    return aim_.hasSwitched ? column : aim_.firstColumn;
}

void NumberDropController::UpdateCurrentBlockPos(int column)
{
    round_.lastDropCol = column;
    view->ShowFlight(round_);
}

// The phase changes before the save, so that the saved round is one whose block is already
// released.
void NumberDropController::StartDrop()
{
    round_.state = Phase::Dropped;
    view->EnableTrail();
    lastDropTimer_.Reset();
    Save();
}

void NumberDropController::MoveBlock()
{
    float speed = timeSinceDropStart_.IsNotStartedOrTimeSince(waitBeforeDropStart) ? tuning_.fallSpeed : 0;
    if (round_.state == Phase::Dropped) speed = dropSpeed * tuning_.animationSpeedFactor;
    if (speed == 0) return;
    // The cap on the frame's time limits the jump after a stall: at 18.3 rows a second, 0.2
    // seconds move the block about 3.7 rows.
    round_.flightRow += speed / unitsPerCell * std::min(Time::Delta(), longestFrame);
    view->ShowFlight(round_);
}

}  // namespace lumidor::number_drop
