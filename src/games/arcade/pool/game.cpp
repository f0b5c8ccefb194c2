/*
 * Describes pool to the game framework: its texts, colours, pieces and options, together with the
 * functions that build its scene and its tutorial. TheGame only fills in this description and
 * hands over BuildScene, which creates the controller and connects it with the table, the aim and
 * the cue input.
 */
#include "games/arcade/pool/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/pool/controller.h"
#include "games/arcade/pool/tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::pool {
namespace {

constexpr float tableY = -88 * Table::pixel;  // room for the top bar

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game);
    stage.camera.size = CueInput::cameraSize;
    auto& controller = game.With<ControllerPool>();
    // The table and the aim share one place. CueInput turns the finger into the aim's local
    // coordinates and subtracts it from ball positions on the table, so the two must coincide.
    Place place{.at = {0, tableY}};
    controller.tableView =
        stage.world.Add("Table", place).With<TableView>(bool(MinigameSettings::Instance().PoolUseNewStyle));
    controller.aimView = stage.world.Add("Aim", place).With<AimView>();
    controller.cueInput = game.With<CueInput>();
    controller.cueInput->telecamera = stage.camera;
    // This needs the aim view that the controller was given above.
    controller.cueInput->aimView = controller.aimView;
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "3_POOL";
    info.title = "Pool";
    info.description = "Pot your balls, then the black one!";
    info.gameColor = Palette::leaf;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.redPiece = "pool/red_ball";
    info.bluePiece = "pool/blue_ball";
    info.piecesBesideNames = true;
    info.pvpScorePosition = LayoutPosition::Top;
    info.usesSmallerYourTurnIndicators = true;
    info.options = {{"Aiming line", "Shows where the hit ball goes", &MinigameSettings::PoolUseGuideline}};
    info.looks = OptionLooks{"Table", "table", 532, &MinigameSettings::PoolUseNewStyle};
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "pool", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::pool
