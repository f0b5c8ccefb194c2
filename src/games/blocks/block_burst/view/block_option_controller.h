// One of the three slots of the hand: a tray, and the block that rests on it.
#pragma once
#include "games/blocks/block_burst/view/block_controller.h"
#include "platform/draw/shape.h"

namespace lumidor::block_burst {

class BlockOptionController : public Component {
public:
    explicit BlockOptionController(int slot);  // on an object at the centre of the board

    static Vec2 PositionOf(int slot);
    BlockController* CurrentBlock() const { return currentBlock_.get(); }
    bool ContainsPoint(Vec2 point) const;

    void SetBlockController(const BlockBurstBlock& block);
    void ClearBlockController();
    void Lift();  // the block leaves the tray
    void ResetCurrentBlockPosition();
    void Hide();
    void Show();

private:
    void ShowTray(bool isFull);

    Vec2 position_;
    Shape& tray_;
    Ref<BlockController> currentBlock_;
    bool isHidden_ = false;
};

}  // namespace lumidor::block_burst
