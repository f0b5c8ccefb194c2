/*
 * Describes tic-tac-toe to the framework: one function returns the game's texts and flags together
 * with the builders of its scene and its tutorial. The scene builder puts the controller on the
 * game object first, sets its values, and then hands it the grid, whose taps go back to the
 * controller.
 */
#include "games/board/tic_tac_toe/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/board/shared/online.h"
#include "games/board/tic_tac_toe/controller.h"
#include "games/board/tic_tac_toe/tutorial.h"

namespace lumidor::tic_tac_toe {
namespace {

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game);
    auto& controller = game.With<ControllerTris>();
    controller.tempoAttesa = 0.6f;
    board::SetOnlineValues(controller);
    auto& table = stage.canvas.Add("Table", {.at = {0, -20}});
    table.With<GrowsWithScreen>(1.38f);
    // The tap callback holds the controller by reference, so the controller must last as long as
    // taps can arrive.
    controller.griglia =
        table.Add("Grid").With<GridView>([&controller](int cell) { controller.OnTap(cell); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "4_TRIS";
    info.title = "Tic-Tac-Toe";
    info.description = "Be the first to get three in a row!";
    info.gameColor = Palette::coral;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.keepsTwoPlayerStats = false;
    info.redPiece = "tic_tac_toe/mark_x";
    info.bluePiece = "tic_tac_toe/mark_o";
    info.usesSmallerYourTurnIndicators = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "tic_tac_toe", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::tic_tac_toe
