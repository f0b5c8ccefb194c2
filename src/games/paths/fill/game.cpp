/*
 * Describes the game to the host and hands over the functions that build its scene and its
 * tutorial; in the scene the controller comes first, since it adds the board that carries the
 * grid.
 */
#include "games/paths/fill/game.h"

#include "gameframework/game_scene.h"
#include "games/paths/fill/controller.h"
#include "games/paths/fill/tutorial.h"

namespace lumidor::fill {
namespace {

constexpr Tint tint = Palette::teal;

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    auto& controller = game.With<FillController>();
    // The controller reaches its board through this member, so it must be set before a level is
    // shown.
    controller.grid = controller.AddBoard(canvas, tint).With<FillGrid>(FillController::boardRoom);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "108_FILL";
    info.title = "Fill";
    info.description = "Draw one line through every square!";
    info.gameColor = tint;
    info.isLevelBased = true;
    info.supportsProgressReset = true;
    info.hasExtraHard = true;
    info.instantInit = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "fill", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::fill
