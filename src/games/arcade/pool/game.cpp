#include "games/arcade/pool/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/pool/controller.h"
#include "models/minigame_settings.h"

namespace lumidor::pool {
namespace {

constexpr float tableY = -88 * Table::pixel;  // room for the top bar

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game);
    stage.camera.size = ControllerPool::cameraSize;
    auto& controller = game.With<ControllerPool>();
    controller.telecamera = stage.camera;
    Place place{.at = {0, tableY}};
    controller.tableView =
        stage.world.Add("Table", place).With<TableView>(bool(MinigameSettings::Instance().PoolUseNewStyle));
    controller.aimView = stage.world.Add("Aim", place).With<AimView>();
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "3_POOL";
    info.title = "Pool";
    info.description = "Pot your balls, then the black one!";
    info.color = Palette::leaf;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.pvpScorePosition = LayoutPosition::Top;
    info.usesSmallerYourTurnIndicators = true;
    return {.info = info, .bank = "pool", .scene = BuildScene};
}

}  // namespace lumidor::pool
