/*
 * Describes mancala to the game framework and builds its scene. Taps go from the board view to the
 * controller, which drives the view in return.
 */
#include "games/board/mancala/game.h"

#include "gameframework/game_scene.h"
#include "games/board/mancala/controller.h"
#include "games/board/mancala/tutorial.h"

namespace lumidor::mancala {
namespace {

void BuildScene(SceneObject& game)
{
    auto stage = MakeStage(game);
    // Clear of the sign that tells whose turn it is.
    auto& board = stage.canvas.Add("Board", {.at = {0, -127}, .scale = 0.93f});
    auto& controller = game.With<MancalaController>();
    controller.gameCamera = stage.camera;
    controller.timeToPlay = 0.5f;
    // The controller is made before the board view, since the tap callback keeps a reference to it
    // and must not outlive it.
    controller.boardView = board.With<BoardView>([&controller](int pit) { controller.OnMouseTap(pit); });
}

}  // namespace

Game TheGame()
{
    GameInfo info = board::TwoPlayerGameInfo();
    info.id = "67_MANCALA";
    info.title = "Mancala";
    info.description = "Sow your seeds and gather the most!";
    info.gameColor = Palette::leaf;
    info.pvpScorePosition = LayoutPosition::Top;
    info.keepsScoreOverResultFrom = 2;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "mancala", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::mancala
