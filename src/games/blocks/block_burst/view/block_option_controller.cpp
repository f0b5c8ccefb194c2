/*
 * Keeps one slot of the hand: its tray and the block resting on it at half size.
 * SetBlockController replaces the block, Lift lets a drag take it away, and
 * ResetCurrentBlockPosition sends it back. These steps also switch the tray between its full and
 * empty look. isHidden_ is kept apart from the block, so one dealt while the slot is hidden waits
 * for Show.
 */
#include "games/blocks/block_burst/view/block_option_controller.h"

#include "foundation/text/format.h"
#include "games/blocks/block_burst/view/look.h"

namespace lumidor::block_burst {
namespace {

constexpr float traySize = 312, trayPitch = 336, trayLine = -694;  // canvas pixels
constexpr float scaleAdjustmentFactor = 0.5f;
constexpr Tint emptyTray{Color{1, 1, 1, 0.16f}, Color{1, 1, 1, 0.06f}};

}  // namespace

BlockOptionController::BlockOptionController(int slot)
    : position_(PositionOf(slot)),
      tray_(object.Add(Format("Slot{0}", slot), {.at = position_ * pitch, .size = {traySize, traySize}})
                .With<Shape>(emptyTray, 44.f))
{
    tray_.edgeTint = ground.Shaded(0.18f);
}

Vec2 BlockOptionController::PositionOf(int slot)
{
    // Slots 0, 1 and 2 lie at -336, 0 and 336 pixels across; the division turns that into squares.
    return Vec2{float(slot - 1) * trayPitch, trayLine} / pitch;
}

bool BlockOptionController::ContainsPoint(Vec2 point) const
{
    // The touch area is as wide as the tray pitch, 12 pixels beyond the tray on each side, so
    // neighbouring slots meet without a gap.
    return Rect::Around(position_, Vec2{trayPitch, trayPitch} / pitch).Contains(point);
}

void BlockOptionController::SetBlockController(const BlockBurstBlock& block)
{
    ClearBlockController();
    // Starts inactive, so that in a hidden slot it stays out of sight until Show.
    currentBlock_ = object.Add("Piece", {.active = false}).With<BlockController>(block);
    currentBlock_->CenterAt(position_, false, scaleAdjustmentFactor);
    if (!isHidden_) Show();
}

void BlockOptionController::ClearBlockController()
{
    if (currentBlock_) currentBlock_->object.Destroy();
    ShowTray(false);
}

void BlockOptionController::Lift()
{
    currentBlock_->AdjustSortingOrder(true);
    ShowTray(false);
}

void BlockOptionController::ResetCurrentBlockPosition()
{
    if (!currentBlock_) return;
    currentBlock_->CenterAt(position_, true, scaleAdjustmentFactor);
    currentBlock_->AdjustSortingOrder(false);
    ShowTray(true);
}

void BlockOptionController::Hide()
{
    isHidden_ = true;
    if (currentBlock_) currentBlock_->object.SetActive(false);
    ShowTray(false);
}

void BlockOptionController::Show()
{
    isHidden_ = false;
    if (!currentBlock_) return;
    currentBlock_->object.SetActive(true);
    currentBlock_->Appear();
    ShowTray(true);
}

void BlockOptionController::ShowTray(bool isFull)
{
    tray_.tint = isFull ? Palette::card : emptyTray;
    tray_.edge = isFull ? 10 : 0;
}

}  // namespace lumidor::block_burst
