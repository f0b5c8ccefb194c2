#include "games/blocks/block_burst/view/table_view.h"

#include "games/blocks/block_burst/view/look.h"
#include "platform/draw/camera.h"

namespace lumidor::block_burst {

TableView::TableView() : gridController(object.Add("Board").With<GridController>())
{
    object.With<SortingGroup>();
    for (int slot = 0; slot < handSize; ++slot)
        currentBlockOptions[slot] = object.Add("BlockOption").With<BlockOptionController>(slot);
}

void TableView::Follow(BlockBurst& model)
{
    gridController.Initialize(model.grid);
    model.OnBlockOptionsCreated.Add(*this, [this](const Hand& blocks) {
        for (int slot = 0; slot < handSize; ++slot)
            if (blocks[slot]) currentBlockOptions[slot]->SetBlock(*blocks[slot]);
    });
    model.OnBlockOptionUsed.Add(*this, [this](int slot) {
        currentBlockOptions[slot]->ClearBlockController();
        gridController.CancelAllFX();
    });
    model.OnClearAllBlockOptions.Add(*this, [this] {
        for (auto& option : currentBlockOptions) option->ClearBlockController();
    });
}

Vec2 TableView::FromScreen(Vec2 screen) const
{
    return object.ToLocal(Camera::Main()->ScreenToWorld(screen)).xy() / pitch;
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
    auto& option = *currentBlockOptions[slot];
    option.Lift();
    option.CurrentBlock()->FlyTo(GridController::CenterOf(gridPosition), seconds);
}

}  // namespace lumidor::block_burst
