/*
 * Builds the whole pattern once, as inactive and transparent cells, and later only fades them.
 * ShowAllAnimated goes through the rows with waits between them, whereas ShowAll and HideAll start
 * every cell at once. All three rely on ShowCell and HideCell, which find the cell in the map by
 * its position.
 */
#include "games/blocks/block_burst/view/intro_fake_grid_controller.h"

#include "framework/tween/tween.h"
#include "games/blocks/block_burst/model/saved_game.h"
#include "games/blocks/block_burst/view/grid_controller.h"
#include "games/blocks/block_burst/view/look.h"

namespace lumidor::block_burst {
namespace {

constexpr float cellIntroAnimationDuration = 0.04f, secondsShown = 0.2f;
constexpr const char* initialLayoutData =
    "43522534 "
    "35211253 "
    "52100125 "
    "21066012 "
    "21066012 "
    "52100125 "
    "35211253 "
    "43522534";

}  // namespace

IntroFakeGridController::IntroFakeGridController()
{
    for (auto [position, colorIndex] : CellsOf(initialLayoutData)) {
        auto& cell = object.Add("Cell", {.at = GridController::CenterOf(position) * pitch, .active = false});
        gridCells_[position] = cell.With<Group>(0.f);
        cell.With<GridCellController>(colorIndex);
    }
}

// The upper row comes first, but the lower row leaves first. Eight rows take 8 * 0.04 + 0.2 + 8 *
// 0.04 = 0.84 seconds.
Routine IntroFakeGridController::ShowAllAnimated()
{
    for (int y = boardSize - 1; y >= 0; --y) {
        for (int x = 0; x < boardSize; ++x) ShowCell({x, y});
        co_await Seconds(cellIntroAnimationDuration);
    }
    co_await Seconds(secondsShown);
    for (int y = 0; y < boardSize; ++y) {
        for (int x = 0; x < boardSize; ++x) HideCell({x, y});
        co_await Seconds(cellIntroAnimationDuration);
    }
}

void IntroFakeGridController::ShowAll()
{
    for (auto& [position, cell] : gridCells_) ShowCell(position);
}

void IntroFakeGridController::HideAll()
{
    for (auto& [position, cell] : gridCells_) HideCell(position);
}

void IntroFakeGridController::ShowCell(Vec2i position)
{
    // A position without a cell makes `at` throw, so the layout must supply each square that is
    // asked for.
    auto& cell = *gridCells_.at(position);
    // A fade-out still running would deactivate the cell at its end, although it has just been
    // shown.
    GameTween::Cancel(cell);
    cell.object.SetActive(true);
    GameTween::Alpha(cell, 1, cellIntroAnimationDuration);
}

void IntroFakeGridController::HideCell(Vec2i position)
{
    auto& cell = *gridCells_.at(position);
    GameTween::Cancel(cell);
    GameTween::Alpha(cell, 0, cellIntroAnimationDuration).SetOnComplete([&object = cell.object] {
        object.SetActive(false);
    });
}

}  // namespace lumidor::block_burst
