// A block on its way from the hand to the board. It hovers above the finger and moves a little faster, and a
// ghost marks where it would land.
#pragma once
#include "games/blocks/block_burst/view/table_view.h"

namespace lumidor::block_burst {

class BlockDrag {
public:
    static constexpr float extraTouchDeltaYPosition = 1.5f, extraTouchDeltaAcceleration = 1.25f;

    const int slot;

    // `bottomLeniency`: farther below the centre of the board a block shows no ghost.
    BlockDrag(TableView& table, int slot, Vec2 finger, float bottomLeniency);
    BlockDrag(const BlockDrag&) = delete;
    ~BlockDrag();

    void PerformRegulardModeDrag(Vec2 finger);
    bool TryDrop(BlockBurst& model);  // on the square under it, or else on its ghost
    void Cancel();                    // it goes back to its slot

private:
    void AdjustDraggingBlock(Vec2 finger);
    void CreateGhostForBlock();
    void ShowGhostAt(std::optional<Vec2i> square);
    void Reset();

    TableView& table_;
    float bottomLeniency_;
    Ref<BlockController> block_, ghostBlockCtrl_;
    Vec2 dragStartPositionDelta_;
    std::optional<Vec2i> lastGridPosition_, lastValidPosition_;
};

}  // namespace lumidor::block_burst
