/*
 * Describes the game to the framework: its facts, the name of its level bank, and the functions
 * that build its scene and its tutorial.
 */
#include "games/paths/flow/game.h"

#include "gameframework/game_scene.h"
#include "games/paths/flow/controller.h"
#include "games/paths/flow/tutorial.h"
#include "models/minigame_settings.h"
#include "models/popups/popup_card.h"

namespace lumidor::flow {
namespace {

constexpr Tint tint = Palette::azure;

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    // The button's handler below captures this reference, so the controller has to live as long as
    // the button can be clicked.
    auto& controller = game.With<Flow>();
    controller.grid = controller.AddBoard(canvas, tint).With<FlowGrid>(Flow::boardRoom);
    // Hidden from players.
    AddRoundButton(canvas, "ReportIssue", "statistics",
                   {.at = {380, -700}, .size = {104, 104}, .active = false},
                   [&controller] { controller.OnReportIssueClick(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    // The level file names in level_pack.cpp begin with the same text but spell it out separately,
    // so the two have to be changed together.
    info.id = "92_FLOW";
    info.title = "Flow";
    info.description = "Connect the dots of each colour!";
    info.gameColor = tint;
    info.isLevelBased = true;
    info.supportsProgressReset = true;
    info.hasExtraHard = MinigameSettings::FlowEnableXHard;
    info.instantInit = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "flow", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::flow
