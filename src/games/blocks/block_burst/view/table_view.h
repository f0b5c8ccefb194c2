// The board with the hand below it, following a game. Its object stands at the centre of the board.
#pragma once
#include "games/blocks/block_burst/model/block_burst.h"
#include "games/blocks/block_burst/view/block_option_controller.h"
#include "games/blocks/block_burst/view/grid_controller.h"

namespace lumidor::block_burst {

class TableView : public Component {
public:
    GridController& gridController;
    std::array<Ref<BlockOptionController>, handSize> currentBlockOptions;

    TableView();
    void Follow(BlockBurst& model);

    Vec2 FromScreen(Vec2 screen) const;
    std::optional<int> IsPositionOverBlockOption(Vec2 position) const;  // the slot, if it holds a block
    void HideAllBlockOptions();
    void ShowAllBlockOptions();
    void FlyBlock(int slot, Vec2i gridPosition, float seconds);

private:
    void HandleBlockOptionsCreated(const Hand& blocks);
    void HandleBlockOptionUsed(int slot);
    void HandleClearAllBlockOptions();
};

}  // namespace lumidor::block_burst
