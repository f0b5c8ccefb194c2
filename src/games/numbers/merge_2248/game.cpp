/*
 * Describes the game to the catalogue and builds its scene: the controller is created first, then
 * the widgets it refers to are made and handed over.
 */
#include "games/numbers/merge_2248/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/numbers/merge_2248/controller.h"
#include "games/numbers/merge_2248/tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::merge_2248 {
namespace {

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<Z248Controller>();
    game.With<ToastsAtBottom>();
    auto& room = canvas.Add("Room", {.at = {0, 470}});
    controller.room = room.With<GrowsWithScreen>(1.f);
    // The room grows about its own point, 520 above the board's centre; GenerateGrid reads this
    // offset to limit the growth.
    controller.view = room.Add("Board", {.at = {0, -520}}).With<BoardView>();
    // The sequencer sits on the underlay, which the view adds before its tiles, so that the line
    // moves and grows with the board.
    controller.blockSequencer =
        controller.view->underlay.With<LineSequencer<Vec2i>>(Palette::ink, BoardView::lineWidth);
    controller.undoButton = AddPowerButton(canvas, "Undo", {.icon = "undo", .radius = 62}, {.at = {0, -790}},
                                           [&controller] { controller.OnUndoButtonTapped(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    // Not the key of the saves, which is "2248" in the controller.
    info.id = "83_2248";
    info.title = "2248";
    info.description = "Link the numbers into long chains!";
    info.gameColor = Palette::plum;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.hasExtraHard = [] { return MinigameSettings::Instance().Z248EnableXHard(); };
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "merge_2248", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::merge_2248
