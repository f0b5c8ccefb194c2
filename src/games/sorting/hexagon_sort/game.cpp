/*
 * Describes the game to the app and wires its scene together. TheGame only hands over the info and
 * two functions; objects come into being when the scene function runs. That function puts the
 * controller on the game object first, then builds board, hand and power buttons under one table
 * and stores references to them in the controller. From then on taps reach the controller through
 * the buttons' callbacks.
 */
#include "games/sorting/hexagon_sort/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/sorting/hexagon_sort/controller.h"
#include "games/sorting/hexagon_sort/tutorial.h"
#include "platform/draw/shape.h"
#include "platform/drive/drag_aim.h"
#include "ui/localized_text.h"

namespace lumidor::hexagon_sort {
namespace {

// Places on the table, with y pointing up: the board lies above the hand, and the hand above the
// powers.
constexpr Vec2 boardAt{0, 150}, handAt{0, -520}, powersAt{0, -722};
constexpr float powersPitch = 256;

// The callbacks hold the controller by reference, so it must live as long as the buttons do. The
// three buttons sit at x -256, 0 and 256.
void AddPowers(SceneObject& table, HexagonSortController& controller)
{
    auto& bar = table.Add("Powers", {.at = powersAt});
    controller.powerUpBar = bar;
    controller.buttonHammer =
        AddPowerButton(bar, "Hammer", {.icon = "hammer", .label = "Hammer"}, {.at = {-powersPitch, 0}},
                       [&controller] { controller.OnHammerClicked(); });
    controller.buttonGrab = AddPowerButton(bar, "Grab", {.icon = "move", .label = "Grab"}, {},
                                           [&controller] { controller.OnGrabClicked(); });
    controller.buttonRefresh =
        AddPowerButton(bar, "Refresh", {.icon = "refresh", .label = "Refresh"}, {.at = {powersPitch, 0}},
                       [&controller] { controller.OnRefreshClicked(); });
    // The controller needs this button although nobody taps it: OnUnlockTileTapped passes it on as
    // the button of the purchase.
    controller.buttonUnlockTile =
        table.Add("UnlockTile").With<PowerButton>();  // never seen: the cells show the cost

    // Takes the place of the bar while Hammer or Grab is on: SetPowerMode hides one where the
    // other shows.
    auto& panel = table.Add("PowerMode", {.at = powersAt - Vec2{0, 24}, .size = {900, 152}});
    panel.With<Shape>(Palette::quiet, 76.f);
    controller.powerUpUI = panel;
    controller.powerUpDescription =
        panel.Add("Name", {.at = {-50, 0}, .size = {480, 90}})
            .With<LocalizedRichText>("", TextStyle{.size = 60, .weight = Weight::Bold});
    // Beside where Refresh comes back: a double-click must not use it.
    AddPowerButton(panel, "ClosePower", {.icon = "cross"}, {.at = {374, 3}},
                   [&controller] { controller.OnClosePowerUp(); });
}

void BuildScene(SceneObject& game)
{
    auto& table = MakeStage(game).canvas.Add("Table", {.size = {1080, 1720}});
    table.With<AboveBanner>();
    auto& controller = game.With<HexagonSortController>();

    auto& board = table.Add("Board", {.at = boardAt});
    board.With<GrowsWithScreen>(1.08f);
    controller.boardView = board.With<BoardView>();
    controller.handView = table.Add("Hand", {.at = handAt}).With<HandView>();
    AddPowers(table, controller);
    // FingerFor reverses what the controller adds to a drag, the extra reach and the floating
    // offset, so that a stack picked up at `from` is carried to `to`.
    table.With<DragAim>([&controller](Vec2 from, Vec2 to) { return controller.FingerFor(from, to); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "119_HEXAGONSORT";
    info.title = "Hexagon Sort";
    info.description = "Stack ten of a colour!";
    info.gameColor = Palette::honey;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "hexagon_sort", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::hexagon_sort
