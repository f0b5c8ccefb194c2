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
        IntroIn(*rows_[y]);
        co_await Seconds(cellIntroAnimationDuration);
    }
    co_await Seconds(secondsShown);
    for (auto& row : rows_) {
        IntroOut(*row);
        co_await Seconds(cellIntroAnimationDuration);
    }
}

void IntroFakeGridController::ShowAll()
{
    for (auto& row : rows_) IntroIn(*row);
}

void IntroFakeGridController::HideAll()
{
    for (auto& row : rows_) IntroOut(*row);
}

void IntroFakeGridController::IntroIn(Group& row)
{
    GameTween::Cancel(row);
    row.object.SetActive(true);
    GameTween::Alpha(row, 1, cellIntroAnimationDuration);
}

void IntroFakeGridController::IntroOut(Group& row)
{
    GameTween::Cancel(row);
    GameTween::Alpha(row, 0, cellIntroAnimationDuration).SetOnComplete([&object = row.object] {
        object.SetActive(false);
    });
}

}  // namespace lumidor::block_burst
