/*
 * Describes the game to the framework and builds its table. TheGame hands over BuildScene and
 * BuildTutorial as functions next to the settings and calls neither. BuildScene creates the
 * controller first, because the tap handler and the button actions capture it by reference, and
 * then gives it the board view, the message and both sets of buttons. The controller must
 * therefore outlive the input and the buttons.
 */
#include "games/race/backgammon/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/race/backgammon/controller.h"
#include "games/race/backgammon/input.h"
#include "games/race/backgammon/tutorial.h"
#include "games/race/shared/buttons.h"

namespace lumidor::backgammon {
namespace {

constexpr float buttonLine = 710;  // from the middle of the board
constexpr float top = 750;         // of BLUE's buttons: there is room to grow only below them

void BuildScene(SceneObject& game)
{
    // Table goes down by as much as All goes up, 750 - 750, so the board's middle stays at 0 while
    // growth starts from that upper line.
    auto& all = MakeStage(game).canvas.Add("All", {.at = {0, top}});
    all.With<GrowsWithScreen>(1.1f);
    auto& table = all.Add("Table", {.at = {0, -top}, .size = {1080, 1640}});
    table.With<AboveBanner>();
    auto& controller = game.With<BackgammonController>();
    game.With<BackgammonInput>([&controller](Vec3 world) { controller.OnTap(world); });
    controller.boardView = table.Add("Board").With<BoardView>();
    controller.playsNotAvailableMessage = race::AddMessage(table, {}, "");

    // Both sets of buttons share these actions, which don't tell the controller whose button was
    // pressed.
    BackgammonButtons::Actions actions{
        .onRoll = [&controller] { controller.OnRollButtonClicked(); },
        .onUndo = [&controller] { controller.OnUndoButtonClicked(); },
        .onComplete = [&controller] { controller.OnCompleteButtonClicked(); },
        .canUndo = [&controller] { return controller.CanUndo(); },
    };
    controller.redButtons =
        table.Add("RedButtons", {.at = {0, -buttonLine}}).With<BackgammonButtons>(actions);
    // At 690, 60 below the line from which the table grows, and turned to face the player at the
    // top.
    controller.blueButtons =
        table.Add("BlueButtons", {.at = {0, buttonLine - 20}, .turn = 180}).With<BackgammonButtons>(actions);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "87_BACKGAMMON";
    info.title = "Backgammon";
    info.description = "Bring your pieces home and bear them off!";
    info.gameColor = Palette::leaf;
    info.menuPlaceOf = "4_TRIS";
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.keepsScoreOverResultFrom = 2;
    info.pvpScorePosition = LayoutPosition::Top;  // the bottom belongs to the banner
    info.redPiece = "red_disc";
    info.bluePiece = "blue_disc";
    info.usesSmallerYourTurnIndicators = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "backgammon", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::backgammon
