/*
 * Connects a game's model to the board and the hand: after Follow, the model's events fill and
 * empty the block options. Input takes the other way, from FromScreen, which yields squares from
 * the board's centre, to IsPositionOverBlockOption, which finds the slot under that point.
 */
#include "games/blocks/block_burst/view/table_view.h"

#include "games/blocks/block_burst/view/look.h"
#include "platform/draw/camera.h"

namespace lumidor::block_burst {

// The board is made in the initializer list because a reference member must be bound before the
// body runs.
TableView::TableView() : gridController(object.Add("Board").With<GridController>())
{
    object.With<SortingGroup>();
    for (int slot = 0; slot < handSize; ++slot)
        currentBlockOptions[slot] = object.Add("BlockOption").With<BlockOptionController>(slot);
}

void TableView::Follow(BlockBurst& model)
{
    gridController.Initialize(model.grid);
    model.OnBlockOptionsCreated.Add(*this, [this](auto& blocks) { HandleBlockOptionsCreated(blocks); });
    model.OnBlockOptionUsed.Add(*this, [this](int slot) { HandleBlockOptionUsed(slot); });
    model.OnClearAllBlockOptions.Add(*this, [this] { HandleClearAllBlockOptions(); });
}

void TableView::HandleBlockOptionsCreated(const Hand& blocks)
{
    // A slot without a block is passed over, and its option stays as it was.
    for (int slot = 0; slot < handSize; ++slot)
        if (blocks[slot]) currentBlockOptions[slot]->SetBlockController(*blocks[slot]);
}

void TableView::HandleBlockOptionUsed(int slot)
{
    currentBlockOptions[slot]->ClearBlockController();
    gridController.CancelAllFX();
}

void TableView::HandleClearAllBlockOptions()
{
    for (auto& option : currentBlockOptions) option->ClearBlockController();
}

Vec2 TableView::FromScreen(Vec2 screen) const
{
    // Dividing by pitch turns canvas pixels into squares: 236 to the right of the centre becomes x
    // = 2.
    return object.ToLocal(Camera::Main()->ScreenToWorld(screen)).xy() / pitch;
}

std::optional<int> TableView::IsPositionOverBlockOption(Vec2 position) const
{
    // An empty option is skipped even when the point lies on it, and the lowest matching slot
    // wins.
    for (int slot = 0; slot < handSize; ++slot)
        if (auto& option = *currentBlockOptions[slot];
            option.ContainsPoint(position) && option.CurrentBlock())
            return slot;
    return {};
}

void TableView::HideAllBlockOptions()
{
    for (auto& option : currentBlockOptions) option->Hide();
}

void TableView::ShowAllBlockOptions()
{
    for (auto& option : currentBlockOptions) option->Show();
}

void TableView::FlyBlock(int slot, Vec2i gridPosition, float seconds)
{
    // The slot must hold a block, as CurrentBlock is used without a test.
    auto& option = *currentBlockOptions[slot];
    option.Lift();
    option.CurrentBlock()->FlyTo(GridController::CenterOf(gridPosition), seconds);
}

}  // namespace lumidor::block_burst
