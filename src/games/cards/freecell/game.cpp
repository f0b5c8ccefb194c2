/*
 * Describes the game to the framework and builds its scene. TheGame hands over texts, settings and
 * two functions, BuildScene and BuildTutorial, without calling them itself. BuildScene makes the
 * stage first, because the controller needs the camera, world and canvas that come from it.
 */
#include "games/cards/freecell/game.h"

#include "games/cards/freecell/controller.h"
#include "games/cards/freecell/tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::freecell {
namespace {

void BuildScene(SceneObject& game)
{
    auto [canvas, world, camera] = MakeCardStage(game, felt);
    auto& controller = game.With<FreecellController>();
    controller.myCamera = camera;
    controller.layoutParent = world.Add("Layout");
    controller.maxSpaceAtTopOfScreen = 1.8f;
    // The click handler keeps a reference to the controller, so the controller must live as long
    // as the button can be clicked.
    controller.undoButton = AddTableButton(canvas, "Undo", "undo", false, {0, 180},
                                           [&controller] { controller.OnUndoButtonClick(); });
    controller.winEffect = AddWinEffect(canvas);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "93_FREECELL";
    info.title = "FreeCell";
    info.description = "All cards lie open. Use the free cells to bring them to the top!";
    info.gameColor = Palette::teal;
    info.instantInit = true;
    info.hasStreakAsScore = true;
    info.hasStatistics = true;
    info.hasExtraHard = MinigameSettings::FreecellEnableXHard;
    // The setting goes in by address, so its value can still be read or changed after this call.
    info.options = {{"Move automatically", "Sends free cards home", &MinigameSettings::FreecellAutoMove}};
    info.looks = {"Cards", "cards", 420, &MinigameSettings::FreecellUseModernLook};
    info.restartTitle = "Start a new game?";
    info.resumeTitle = "Continue the previous game?";
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "freecell", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::freecell
