/*
 * Puts the game together: BuildScene creates the components and hands the controller its
 * references, and TheGame bundles that scene with the title, the sounds' bank and the tutorial.
 */
#include "games/numbers/merge_2048/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/numbers/merge_2048/controller.h"
#include "games/numbers/merge_2048/tutorial.h"
#include "ui/touch/swipe_detector.h"

namespace lumidor::merge_2048 {
namespace {

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    // The undo button's callback keeps this reference, so the controller has to live as long as
    // the button.
    auto& controller = game.With<Z048Controller>();
    game.With<ToastsAtTop>();
    controller.swipeDetector = game.With<SwipeDetector>();
    auto& table = canvas.Add("Table", {.at = {0, -390}});  // so that the board grows upwards, off the button
    // At a scale of 1.3 the board's lower edge goes from -550 to -390 - 1.3 * 160 = -598, still
    // above the button, whose top is at -700 + 62 = -638.
    table.With<GrowsWithScreen>(1.3f);
    controller.boardView = table.Add("Board", {.at = {0, 340}}).With<BoardView>();
    controller.undoButton = AddPowerButton(canvas, "Undo", {.icon = "undo", .radius = 62}, {.at = {0, -700}},
                                           [&controller] { controller.UndoLastMove(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "48_2048";
    info.title = "2048";
    info.description = "Merge the tiles and reach 2048!";
    info.gameColor = Palette::honey;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "merge_2048", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::merge_2048
