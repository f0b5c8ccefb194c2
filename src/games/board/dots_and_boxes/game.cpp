/*
 * Puts the game together: TheGame describes it to the framework and hands over BuildScene and
 * BuildTutorial as the functions that fill its scene and its tutorial.
 */
#include "games/board/dots_and_boxes/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/board/dots_and_boxes/controller.h"
#include "games/board/dots_and_boxes/tutorial.h"
#include "games/board/shared/board_game_controller.h"
#include "games/board/shared/online.h"
#include "models/minigame_settings.h"

namespace lumidor::dots_and_boxes {
namespace {

// Builds a layer as large as the canvas, so that touches beside the board count too, and the board
// with view and input on one object. The controller gets references to both.
void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& screen = canvas.Add("Beside", {.anchor = Anchors::Fill});
    auto& dots = canvas.Add("Board", {.at = {0, -20}});
    dots.With<GrowsWithScreen>(1.36f);
    auto& controller = game.With<DotsBoxesController>();
    controller.boardView = dots.With<BoardView>();
    // Added after the view, and measures the board's object when it is constructed.
    controller.gameInput = dots.With<DotsBoxesInput>(screen);
    board::SetOnlineValues(controller);
}

}  // namespace

Game TheGame()
{
    GameInfo info = board::TwoPlayerGameInfo();
    info.id = "57_DOTSBOXES";
    info.title = "Dots and Boxes";
    info.description = "Draw lines and close the most boxes!";
    info.gameColor = Palette::plum;
    info.closeNeedsConfirmation = true;
    info.keepsScoreOverResultFrom = 2;
    // Points to the setting that the controller reads in OnStart.
    info.options = {{"Finish boxes automatically", "Draws the last side for you",
                     &MinigameSettings::DotsBoxesAutocomplete}};
    // Has to equal the number of pages that BuildTutorial makes.
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "dots_and_boxes", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::dots_and_boxes
