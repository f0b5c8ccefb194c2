/*
 * Describes four in a row to the game host and builds its scene when asked. TheGame hands over the
 * details along with BuildScene and BuildTutorial as functions. BuildScene puts the controller on
 * the game's object and the board view on a grid in the canvas, then lays touch areas over the
 * screen and over each column, which pass a finger on to the controller as held, lifted or
 * cancelled.
 */
#include "games/board/four_in_a_row/game.h"

#include "foundation/text/format.h"
#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/board/four_in_a_row/controller.h"
#include "games/board/four_in_a_row/tutorial.h"
#include "games/board/shared/online.h"
#include "games/board/shared/touch_area.h"

namespace lumidor::four_in_a_row {
namespace {

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& screen = canvas.Add("Beside", {.anchor = Anchors::Fill});
    auto& grid = canvas.Add("Board", {.at = {0, -68}});
    grid.With<GrowsWithScreen>(1.28f);
    auto& controller = game.With<ControllerConnect4>();
    board::SetOnlineValues(controller);
    controller.waitAfterPinHitsTheBottom = 0.1f;
    controller.boardView = grid.With<BoardView>();
    auto takeTouches = [&](SceneObject& area) {
        auto& touch = area.With<board::TouchArea>(grid);
        touch.onHold = [&controller](Vec2 finger) { controller.OnHold(finger); };
        touch.onLift = [&controller](Vec2 finger) { controller.PinRelease(finger); };
        // A cancelled touch reports that the finger is gone and does not go through PinRelease, so
        // unlike a lift it asks for no move.
        touch.onCancel = [&controller] { controller.OnHold({}); };
    };
    takeTouches(screen);
    for (int column = 0; column < Connect4Board::Columns; ++column) {
        Rect area = BoardView::AreaOf(column);
        takeTouches(grid.Add(Format("Column{0}", column), {.at = area.Centre(), .size = area.Size()}));
    }
}

}  // namespace

Game TheGame()
{
    GameInfo info = board::TwoPlayerGameInfo();
    info.id = "5_FOURINAROW";
    info.title = "Four in a Row";
    info.description = "Drop your discs and line up four!";
    info.gameColor = Palette::azure;
    info.hasTwoPlayerScore = false;
    // Has to equal the number of pages that BuildTutorial adds, which is two.
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "four_in_a_row", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::four_in_a_row
