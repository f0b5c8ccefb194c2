#include "games/board/dots_and_boxes/game.h"

#include "gameframework/game_scene.h"
#include "games/board/dots_and_boxes/controller.h"
#include "games/board/dots_and_boxes/tutorial.h"
#include "games/board/shared/board_game_controller.h"
#include "games/board/shared/touch_area.h"
#include "models/minigame_settings.h"

namespace lumidor::dots_and_boxes {
namespace {

void BuildScene(SceneObject& game)
{
    auto& dots = MakeStage(game).canvas.Add("Board", {.at = {0, -20}});
    auto& controller = game.With<DotsBoxesController>();
    controller.boardView = dots.With<BoardView>();

    // What counts is where the finger is lifted, so it may also go down inside a box.
    auto addArea = [&](std::string name, Rect area) {
        auto& touch =
            dots.Add(std::move(name), {.at = area.Centre(), .size = area.Size()}).With<board::TouchArea>();
        touch.onLift = [&controller](Vec2 finger) { controller.OnTouchEnd(finger); };
    };
    addArea("Between", dots.LocalRect());
    for (int line = 0; line < numLines; ++line) addArea(Format("Line{0}", line), BoardView::AreaOf(line));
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
    info.options = {{"Finish boxes by itself", "Draws every last line for you",
                     &MinigameSettings::DotsBoxesAutocomplete}};
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "dots_and_boxes", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::dots_and_boxes
