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
    for (auto& row : rows_) row = object.Add("Row", {.active = false}).With<Group>(0.f);
    for (auto [position, colorIndex] : CellsOf(initialLayoutData))
        rows_[position.y]
            ->object.Add("Cell", {.at = GridController::CenterOf(position) * pitch})
            .With<GridCellController>(colorIndex);
}

Routine IntroFakeGridController::ShowAllAnimated()
{
    for (int y = boardSize - 1; y >= 0; --y) {
        rows_[y]->object.SetActive(true);
        GameTween::Alpha(*rows_[y], 1, cellIntroAnimationDuration);
        co_await Seconds(cellIntroAnimationDuration);
    }
    co_await Seconds(secondsShown);
    for (auto& row : rows_) {
        GameTween::Alpha(*row, 0, cellIntroAnimationDuration);
        co_await Seconds(cellIntroAnimationDuration);
        row->object.SetActive(false);
    }
}

}  // namespace lumidor::block_burst
