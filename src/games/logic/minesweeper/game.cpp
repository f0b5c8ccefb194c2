/*
 * Describes the game to the framework and builds its scene. BuildScene puts the controller on the
 * game object and hands it to the functions that add the counter, the board and the buttons. Each
 * of them stores in the controller the parts it has made, and the touch and button handlers call
 * back into it. Those handlers hold the controller by reference, so it must live as long as they
 * can be called.
 */
#include "games/logic/minesweeper/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/icon_switch.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/logic/minesweeper/board_view.h"
#include "games/logic/minesweeper/controller.h"
#include "games/logic/minesweeper/tutorial.h"
#include "platform/draw/image.h"
#include "ui/touch/touchable.h"

namespace lumidor::minesweeper {
namespace {

constexpr float counterLine = 122, boardLine = 860, buttonLine = 1556;  // from the top

void AddCounter(SceneObject& canvas, Minesweeper& controller)
{
    auto& counter = canvas.Add("Counter", Down(counterLine, 0));
    counter.Add("Mine", {.at = {-44, 0}, .size = {76, 76}}).With<Image>("minesweeper/mine", Palette::ink);
    // Pivot and alignment are both at the left, so the number keeps its distance from the mine
    // icon and extends to the right when it has more digits.
    controller.minesRemainingText =
        counter.Add("MinesRemaining", {.at = {10, 0}, .size = {120, 90}, .pivot = {0, 0.5f}})
            .With<Text>("", TextStyle{.size = 72, .weight = Weight::Bold, .align = Align::Left});
}

void AddBoard(SceneObject& table, Minesweeper& controller)
{
    auto& board = table.Add("Board", Down(boardLine, 0.45f));
    controller.board = board.With<Board>();
    auto& touchable = board.With<WTouchable>();
    touchable.maximumTouchesAllowedOnThisTouchable = 1;
    auto& events = touchable.touchEvents;
    // A double tap gets the same handler as a tap, so that quick digging in succession is not
    // ignored.
    for (auto* tap : {&events.onTap, &events.onDoubleTap})
        tap->Add([&controller](WTouch& touch) { controller.OnTap(touch); });
    events.onLongPress.Add([&controller](WTouch& touch) { controller.OnLongTap(touch); });
    events.onDrag.Add([&controller](WTouch& touch) { controller.OnDrag(touch); });
    events.onRelease.Add([&controller](WTouch& touch) { controller.OnRelease(touch); });
    events.onCancel.Add([&controller](WTouch&) { controller.OnCancel(); });
}

void AddButtons(SceneObject& table, Minesweeper& controller)
{
    auto& row = table.Add("Buttons", Down(buttonLine, 0.7f));
    auto& mode = row.Add("Mode", {.at = {-124, 0}});
    controller.modeSwitch = mode.With<IconSwitch>(IconSwitch::Side{"minesweeper/shovel"},
                                                  IconSwitch::Side{"flag"}, Palette::azure, Palette::coral);
    // Each half chooses its own mode, so that a second tap changes nothing.
    auto addHalf = [&](const char* name, float side, std::function<void()> onTap) {
        // The halves are centred a quarter of the width to either side, so they meet in the middle
        // without overlapping: a switch 200 wide would have halves of 100 at -50 and 50.
        Vec2 size{IconSwitch::width / 2, IconSwitch::height};
        // The empty value replaces the sound that the button would otherwise have.
        mode.Add(name, {.at = {side * size.x / 2, 0}, .size = size}).With<WButton>(std::move(onTap)).sound =
            {};
    };
    addHalf("Shovel", -1, [&controller] { controller.OnShovelTapped(); });
    addHalf("Flag", 1, [&controller] { controller.OnFlagTapped(); });
    controller.hintButton = AddPowerButton(row, "Hint", {.icon = "hint", .radius = 78}, {.at = {286, 0}},
                                           [&controller] { controller.OnHintClick(); });
}

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    // The controller has to exist before the widgets, since the functions below fill its fields
    // and capture it in their handlers.
    auto& controller = game.With<Minesweeper>();
    game.With<ToastsAtBottom>();
    AddCounter(canvas, controller);
    // Board and buttons share this parent, so GrowsWithScreen applies to both alike. The counter
    // is added to the canvas itself and is not affected.
    auto& table = canvas.Add("Table", {.anchor = Anchors::Fill});
    table.With<GrowsWithScreen>(1.06f);
    AddBoard(table, controller);
    AddButtons(table, controller);
}

}  // namespace

// Only describes the game: the two builders are handed over as functions and not called here. The
// page count comes from the tutorial's own constant, so that the two can't drift apart.
Game TheGame()
{
    GameInfo info;
    info.id = "60_MINESWEEPER";
    info.title = "Minesweeper";
    info.description = "Clear the field without a single guess!";
    info.gameColor = Palette::azure;
    info.hasStatistics = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "minesweeper", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::minesweeper
