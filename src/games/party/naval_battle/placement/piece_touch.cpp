/*
 * Turns one finger's touch into press, hold, release and cancel calls on the piece. A finger is
 * followed only once OnPress has accepted it, and is then looked up in each frame; when it can't
 * be found any more, the hold is cancelled.
 */
#include "games/party/naval_battle/placement/piece_touch.h"

#include "platform/draw/camera.h"
#include "platform/draw/screen.h"
#include "platform/input/touch.h"

namespace lumidor::naval_battle {

void PieceTouch::OnPointerDown(const PointerEvent& event)
{
    if (!piece_.OnPress()) return;
    currentTouch_ = event;
    travelled_ = 0;
    Hold(event.position);
}

void PieceTouch::OnFrame()
{
    if (!currentTouch_) return;
    if (auto* touch = Input::Find(currentTouch_->finger)) return Hold(touch->position);
    currentTouch_.reset();
    piece_.CancelDrag();
}

void PieceTouch::OnPointerUp(const PointerEvent& event)
{
    if (!currentTouch_ || currentTouch_->finger != event.finger) return;
    Hold(event.position);
    currentTouch_.reset();
    auto* touch = Input::Find(event.finger);
    if (touch && touch->phase == TouchPhase::Ended)
        piece_.OnRelease();
    else
        piece_.CancelDrag();
}

void PieceTouch::Hold(Vec2 screen)
{
    // Each axis is divided by the screen's size before the length is taken: 20 pixels across a
    // screen 1000 wide add 0.02.
    travelled_ += ((screen - std::exchange(currentTouch_->position, screen)) / Screen::Size()).Length();
    piece_.OnHold(board_.PointAt(currentTouch_->camera->ScreenToWorld(screen)), travelled_);
}

}  // namespace lumidor::naval_battle
