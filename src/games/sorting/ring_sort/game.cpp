/*
 * Describes the game to the app and hands over its scene and tutorial as functions, so that
 * neither is built before it is asked for.
 */
#include "games/sorting/ring_sort/game.h"

#include "games/sorting/ring_sort/controller.h"
#include "games/sorting/ring_sort/tutorial.h"

namespace lumidor::ring_sort {
namespace {

void BuildScene(SceneObject& game)
{
    auto& controller = game.With<RingSortController>();
    auto& canvas = BuildSortScene(game, controller, Palette::plum);
    // The button is made for every player, because the variants are not consulted here;
    // UpdateButtonsLayout later shows or hides it. It has to be assigned before OnStart runs.
    controller.unlockPowerButtonAtBottom =
        AddPowerButton(canvas, "Unlock", {.icon = "plus", .label = "Extra bolt", .radius = 62},
                       {.at = {sorting::powerButtonsPitch, sorting::powerButtonsY}},
                       [&controller] { controller.OnUnlockButtonTapped(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = RingSortLevel::gameId;
    info.title = "Ring Sort";
    info.description = "Screw the nuts into order!";
    info.gameColor = Palette::plum;
    info.isLevelBased = true;
    info.supportsProgressReset = true;
    info.hasExtraHard = true;
    info.instantInit = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "ring_sort", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::ring_sort
