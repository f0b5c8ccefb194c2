/*
 * Carries a block from its slot over the board and keeps a ghost on the square that would take it.
 * The constructor lifts the block and fixes its offset from the finger; each drag step then moves
 * it and asks the grid for a landing square. The last square found stays in lastValidPosition_,
 * which TryDrop falls back on. The ghost belongs to the table's object, so the destructor has to
 * remove it.
 */
#include "games/blocks/block_burst/view/block_drag.h"

namespace lumidor::block_burst {
namespace {

// A flat block needs less lift to stay clear of the finger.
float GetYOffsetForBlock(const BlockBurstBlock& block)
{
    int height = block.GetBlockHeight();
    // Heights 1, 2 and 3 give -1, -0.675 and -0.35; taller blocks get the full lift.
    return height > 3 ? 0 : -1 + 1.3f * 0.25f * float(height - 1);
}

}  // namespace

BlockDrag::BlockDrag(TableView& table, int slot, Vec2 finger, float bottomLeniency)
    : slot(slot),
      table_(table),
      bottomLeniency_(bottomLeniency),
      block_(table.currentBlockOptions[slot]->CurrentBlock())
{
    Vec2 lift{0, GetYOffsetForBlock(block_->Model) + extraTouchDeltaYPosition};
    // Subtracting the scaled finger makes the block start at its slot plus the lift, wherever it
    // was touched. After that, 1 square of finger travel moves it 1.25.
    dragStartPositionDelta_ =
        BlockOptionController::PositionOf(slot) + lift - finger * extraTouchDeltaAcceleration;
    table.currentBlockOptions[slot]->Lift();
    AdjustDraggingBlock(finger);
    CreateGhostForBlock();
}

void BlockDrag::CreateGhostForBlock()
{
    ghostBlockCtrl_ = table_.object.Add("Ghost", {.active = false}).With<BlockController>(block_->Model);
    ghostBlockCtrl_->Ghostiffy();
}

BlockDrag::~BlockDrag()
{
    if (ghostBlockCtrl_) ghostBlockCtrl_->object.Destroy();
}

void BlockDrag::AdjustDraggingBlock(Vec2 finger)
{
    block_->CenterAt(finger * extraTouchDeltaAcceleration + dragStartPositionDelta_, false, 1);
}

void BlockDrag::PerformRegulardModeDrag(Vec2 finger)
{
    AdjustDraggingBlock(finger);
    auto& grid = table_.gridController;
    Vec2 position = block_->Position();
    if (position.y < -bottomLeniency_) {
        grid.CancelAllFX();
        return Reset();
    }
    Vec2i square = GridController::GetGridPositionForWorldPosition(position);
    // Staying over the same square skips the search, unless Reset has forgotten that square.
    if (square == std::exchange(lastGridPosition_, square)) return;
    if (auto found = grid.CanDropBlockAt(position, block_->Model)) return ShowGhostAt(found);
    // Where nothing fits, the last ghost stays while the block is within reach of it, so a small
    // slip does not lose the landing square.
    bool isStillNear =
        lastValidPosition_ &&
        Distance(position, GridController::CenterOf(*lastValidPosition_)) <= grid.MaxDistanceAllowed;
    if (!isStillNear) Reset();
}

void BlockDrag::ShowGhostAt(std::optional<Vec2i> square)
{
    lastValidPosition_ = square;
    ghostBlockCtrl_->object.SetActive(square.has_value());
    if (square) ghostBlockCtrl_->MoveTo(GridController::CenterOf(*square));
}

void BlockDrag::Reset()
{
    lastGridPosition_.reset();
    ShowGhostAt({});
}

bool BlockDrag::TryDrop(BlockBurst& model)
{
    return model.TryDrop(slot, GridController::GetGridPositionForWorldPosition(block_->Position())) ||
           (lastValidPosition_ && model.TryDrop(slot, *lastValidPosition_));
}

void BlockDrag::Cancel()
{
    table_.gridController.CancelAllFX();
    table_.currentBlockOptions[slot]->ResetCurrentBlockPosition();
}

}  // namespace lumidor::block_burst
