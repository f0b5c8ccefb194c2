#include "games/paths/flow/game.h"

#include "gameframework/game_scene.h"
#include "games/paths/flow/controller.h"
#include "games/paths/flow/tutorial.h"

namespace lumidor::flow {
namespace {

constexpr Tint tint = Palette::azure;

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<Flow>();
    controller.grid = controller.AddBoard(canvas, tint).With<FlowGrid>(Flow::boardRoom);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "92_FLOW";
    info.title = "Flow";
    info.description = "Connect the dots of each colour!";
    info.color = tint;
    info.isLevelBased = true;
    info.supportsProgressReset = true;
    info.instantInit = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "flow", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::flow
