/*
 * Describes the sample to the app and wires up its scene. TheGame hands over BuildScene and
 * BuildTutorial as functions, without calling them.
 */
#include "games/dev/sample/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/power_button.h"
#include "games/dev/sample/controller.h"
#include "games/dev/sample/tutorial.h"

namespace lumidor::sample {
namespace {

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    // Comes before the board and the button, because their callbacks hold it by reference; both
    // are then set on it for its OnStart.
    auto& controller = game.With<SampleController>();
    controller.boardView =
        canvas.Add("Board").With<BoardView>([&controller](int tile) { controller.Tap(tile); });
    controller.hintButton = AddPowerButton(canvas, "Hint", {.icon = "hint", .label = "Hint"},
                                           {.at = {0, -700}}, [&controller] { controller.Hint(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "SAMPLE";
    info.title = "Sample";
    info.gameIcon = "star";
    info.includeInRelease = false;
    info.hasStreakAsScore = true;
    info.hasStatistics = true;
    // Must match the number of pages that BuildTutorial makes.
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "sample", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::sample
