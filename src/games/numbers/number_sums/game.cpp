/*
 * Builds the screen of number sums and describes the game to the framework. TheGame returns that
 * description together with BuildScene and BuildTutorial as functions, so no scene object is made
 * until one of them is called. BuildScene creates the controller first, because AddBoard and
 * AddButtons then store their widgets in its references and route touches back to it.
 */
#include "games/numbers/number_sums/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/icon_switch.h"
#include "gameframework/widgets/level_banner.h"
#include "gameframework/widgets/lives_view.h"
#include "gameframework/widgets/popup_words.h"
#include "gameframework/widgets/power_button.h"
#include "games/numbers/number_sums/controller.h"
#include "games/numbers/number_sums/tutorial.h"
#include "models/minigame_settings.h"
#include "platform/draw/image.h"
#include "ui/touch/touchable.h"

namespace lumidor::number_sums {
namespace {

constexpr Tint tint = Palette::teal;

void AddBoard(SceneObject& parent, NumberSumsController& controller)
{
    // The growth is set on the room, so the board and the popup inside it are scaled together,
    // while the row of buttons has a parent of its own.
    auto& room = parent.Add("Room", {.at = {0, 70}});
    room.With<GrowsWithScreen>(1.06f);
    auto& board = room.Add("Board", {.at = {0, 30}});
    controller.view = board.With<NumberCellsGridController>();
    auto& events = board.With<WTouchable>().touchEvents;
    // Both handlers hold the controller by reference, so it has to live as long as the board can
    // report touches.
    events.onTap.Add([&controller](WTouch& touch) { controller.HandleTap(touch.positionWorld); });
    events.onLongPress.Add([&controller](WTouch& touch) { controller.HandleLongPress(touch.positionWorld); });
    controller.levelCompletePopup = board.Add("LevelComplete").With<PopupWords>();
    controller.levelCompletePopup->Text().Set("Level complete!");
}

void AddButtons(SceneObject& parent, NumberSumsController& controller)
{
    auto& row = parent.Add("Buttons", {.at = {0, -535}});
    auto& tool = row.Add("Tool", {.at = {-124, 0}});
    controller.toggle =
        tool.With<IconSwitch>(IconSwitch::Side{"eraser", "Erase"}, IconSwitch::Side{"ring", "Circle"}, tint);
    controller.toggleHint = tool.Add("ToggleHint", {.active = false});
    controller.toggleHint->Add("Finger", {.at = {24, -60}, .size = {130, 130}}).With<Image>("finger");
    controller.hintButton =
        AddPowerButton(row, "Hint", {.icon = "hint", .label = "Hint", .radius = 78}, {.at = {240, 0}},
                       [&controller] { controller.HandleHintPowerButtonTap(); });
}

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<NumberSumsController>();
    auto& all = canvas.Add("All", {.size = {1080, 1480}});
    all.With<AboveBanner>();
    controller.livesView = all.Add("Lives", {.at = {0, 690}}).With<LivesView>();
    AddBoard(all, controller);
    AddButtons(all, controller);
    // Hangs on the canvas and not in `All`, so it isn't part of the area that AboveBanner lays
    // out.
    controller.nextLevelPopup = canvas.Add("NextLevel").With<LevelBanner>(tint);
}

}  // namespace

Game TheGame()
{
    // The two ways of counting are a pair: each option below names its own setting first and the
    // other's second. The third option stands alone.
    constexpr OptionOfGame up = &MinigameSettings::NumberSumsMiniSumModeUp,
                           down = &MinigameSettings::NumberSumsMiniSumModeDown;
    GameInfo info;
    // The same text is the folder in the resource names that level.cpp and level_loader.cpp build,
    // each with its own literal.
    info.id = "111_NUMBERSUMS";
    info.title = "Number Sums";
    info.description = "Circle what adds up, erase the rest!";
    info.gameColor = tint;
    info.isLevelBased = true;
    info.supportsProgressReset = true;
    info.hasExtraHard = true;
    info.options = {
        {"Count up", "Shows the sum you have", up, down},
        {"Count down", "Shows what is still missing", down, up},
        {"Finish automatically", "Clears what is left at the end", &MinigameSettings::NumberSumsAutoFinish}};
    info.tutorialNumPages = numTutorialPages;
    // A function and not a value, so the setting is read when the framework asks, not when this
    // description is made.
    info.forcesTutorial = [] { return MinigameSettings::Instance().ForceShowNumberSumsTutorial(); };
    return {.info = info, .bank = "number_sums", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::number_sums
