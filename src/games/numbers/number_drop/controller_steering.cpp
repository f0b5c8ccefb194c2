// How touches aim and release the block in flight, and how it falls.
#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "gameframework/widgets/power_button.h"
#include "games/numbers/number_drop/controller.h"
#include "games/numbers/number_drop/saved_game.h"
#include "platform/draw/camera.h"
#include "platform/scene/time.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::number_drop {
namespace {

constexpr float dropSpeed = 16;  // units a second
// The first holds a block still at the start of a drop, before it sinks by itself. The second caps
// what one frame may add to a fall, so that after a stall the block doesn't skip far down the
// board.
constexpr float waitBeforeDropStart = 0.5f, longestFrame = 0.2f;
constexpr float moveThreshold = 0.4f;  // columns
constexpr double preTouchLasts = 0.22, leastBetweenDrops = 0.4, restAfterButton = 0.25;

Vec3 WorldOf(const Touch& touch)
{
    return Camera::Main()->ScreenToWorld(touch.position);
}

// Such a touch is rather the hand that holds the device, or a system gesture.
bool IsAtScreenEdge(Vec3 world, Rect frame)
{
    Rect screen = Camera::Main()->Shown();
    float unit = (frame.max.x - frame.min.x) / (columns * unitsPerCell);
    auto isAt = [unit](float beyondFrame, float toEdge) {
        // All three must hold on one side, measured in board units. A touch 0.5 beyond the frame
        // and 0.4 from the screen's edge counts; with 0.6 to the edge it doesn't, being nearer to
        // the board. The top side isn't tested.
        return beyondFrame > 0.25f * unit && beyondFrame > toEdge && toEdge < 0.65f * unit;
    };
    return isAt(frame.min.y - world.y, world.y - screen.min.y) ||
           isAt(frame.min.x - world.x, world.x - screen.min.x) ||
           isAt(world.x - frame.max.x, screen.max.x - world.x);
}

}  // namespace

void NumberDropController::CheckTouches()
{
    if (!dragManager_.AlreadyDragging()) view->HideGhost();
    if (round_.state != GameState::Dropping) {
        dragManager_.EndAnyDrag();  // a finger that is still down takes up the next block
        return preTouchDragManager_.CheckForTouch(
            [this](const Touch& touch) { return HandlePreTouch(touch); });
    }

    // Copied before the reset wipes it, so an early tap is used or discarded in the first call
    // that finds the state Dropping, and can't release a later block. Its timer starts when the
    // finger lifts, so one still held down doesn't count here.
    PreTouch early = preTouch_;
    ResetPreTouch();
    if (early.preTouchValid && early.preTouchTimeSinceEnded.IsStartedAndTimeSinceLessThan(preTouchLasts) &&
        lastDropTimer_.IsNotStartedOrTimeSince(leastBetweenDrops) && round_.CanDropInto(early.preTouchCol)) {
        UpdateCurrentBlockPos(early.preTouchCol);
        return StartDrop();
    }
    dragManager_.CheckForTouch([this](const Touch& touch) { return Steer(touch); },
                               startedWithUndoTimer_.IsNotStartedOrTimeSince(restAfterButton));
}

void NumberDropController::EndDrags()
{
    dragManager_.EndAnyDrag();
    ResetPreTouch();
}

void NumberDropController::ResetPreTouch()
{
    preTouchDragManager_.EndAnyDrag();
    preTouch_ = {};
}

bool NumberDropController::TouchIsOk(const Touch& touch)
{
    Vec3 world = WorldOf(touch);
    bool isUnderWay = touch.phase != TouchPhase::Began && dragManager_.AlreadyDragging();
    bool isAtButtons =
        TouchExtensions::IsOver(touch, undoButton->object) || world.y > CloseButtonWorldPosBottomY();
    // A drag that began on the board may pass over the buttons; a touch that begins there is
    // refused and starts the short rest that CheckTouches waits for.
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
    if (preTouch_.preTouchCol < 0) preTouch_.preTouchCol = column;
    // Once the finger has strayed into another column the tap stays invalid, even if it returns,
    // until ResetPreTouch.
    if (column != preTouch_.preTouchCol) preTouch_.preTouchValid = false;
    if (touch.IsOver()) preTouch_.preTouchTimeSinceEnded.Reset();
    return true;
}

bool NumberDropController::Steer(const Touch& touch)
{
    if (!TouchIsOk(touch)) return false;
    bool isNewDrag = !dragManager_.AlreadyDragging();
    int column = GetClosestCol(WorldOf(touch), isNewDrag);
    bool canMove = round_.CanMoveTo(column);
    // Lifting the finger doesn't move the block.
    bool stays = !canMove || (touch.IsOver() && !isNewDrag);
    // A refused move passes the old column again. A tap that begins and ends in the same call is
    // still a new drag, so it does choose its column.
    UpdateCurrentBlockPos(stays ? round_.lastDropCol : column);
    if (!touch.IsOver()) {
        if (!round_.settings.autoFall) view->ShowGhost(round_);
        return true;
    }
    startedWithUndoTimer_.SetNull();
    // Checking canMove as well keeps a release over an unreachable column from dropping the block
    // into its old one; the frame flashes instead.
    if (canMove && round_.CanDropInto(round_.lastDropCol))
        StartDrop();
    else
        view->FlashFrame();
    return true;
}

// Keeps a finger near a border from flickering between columns. If a touch starts at 0.45 and the
// next column begins at 0.5, moving to 0.6 changes nothing; at 0.9 it has moved 0.45 and the
// column switches. From then on the block follows the finger freely until a new drag sets aim_
// again.
int NumberDropController::GetClosestCol(Vec3 world, bool isNewDrag)
{
    int column = view->ClosestColumn(world);
    float x = view->object.ToLocal(world).x / BoardView::pitch;
    if (isNewDrag) aim_ = {column, x};
    if (column != aim_.firstColThisTouch && std::abs(x - aim_.startPositionThisTouch) >= moveThreshold)
        aim_.switchedColThisTouch = true;
    return aim_.switchedColThisTouch ? column : aim_.firstColThisTouch;
}

void NumberDropController::UpdateCurrentBlockPos(int column)
{
    round_.lastDropCol = column;
    view->ShowFlight(round_);
}

// Moves nothing itself: the new state makes MoveBlock use the drop speed in the frames that
// follow.
void NumberDropController::StartDrop()
{
    round_.state = GameState::Dropped;
    view->EnableTrail();
    lastDropTimer_.Reset();
    Save();
}

void NumberDropController::MoveBlock()
{
    // A released block skips this wait, as the next line replaces the speed.
    float speed = timeSinceDropStart_.IsNotStartedOrTimeSince(waitBeforeDropStart) ? variants_.fallSpeed : 0;
    if (round_.state == GameState::Dropped) speed = dropSpeed * variants_.animationSpeedFactor;
    if (speed == 0) return;
    // A frame of one second counts as 0.2, so a dropped block moves 16 * 0.2 = 3.2 units at an
    // animation factor of 1.
    round_.flightRow += speed / unitsPerCell * std::min(Time::Delta(), longestFrame);
    view->ShowFlight(round_);
}

// After a long frame. The block lands above the column all the same.
void NumberDropController::ReportFallIntoFullColumn() const
{
    int column = round_.lastDropCol;
    std::string details = Format("column:{0}!? - result:{1}, power:{2}, fallSpeed:{3}, y:{4}, state:{5}",
                                 column, int(std::ceil(round_.flightRow)), round_.currentBlockThatDropping,
                                 variants_.fallSpeed, round_.flightRow, int(round_.state));
    // A full column whose top equals the block is a permitted target, since the two can merge;
    // hence just a warning.
    if (round_.settings.onlyEndWhenNoMergePossible && round_[{column, 0}] == round_.currentBlockThatDropping)
        Log::Warning("GetCurRow() - tried to fall too far for full " + details);
    else
        Log::Error("GetCurRow() - not possible to fall on any row for " + details);
}

}  // namespace lumidor::number_drop
