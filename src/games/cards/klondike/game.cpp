/*
 * Tells the framework what klondike is and how to set it up. TheGame returns the texts and
 * settings along with two functions, one for the scene and one for the tutorial, so the call
 * itself builds nothing. BuildScene adds the controller first and then fills its public fields
 * with the parts it works on.
 */
#include "games/cards/klondike/game.h"

#include "games/cards/klondike/controller.h"
#include "games/cards/klondike/table_view.h"
#include "games/cards/klondike/tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::klondike {
namespace {

void BuildScene(SceneObject& game)
{
    auto [canvas, world, camera] = MakeCardStage(game, felt);
    auto& controller = game.With<SolitaireController>();
    controller.myCamera = camera;
    controller.layoutParent = world.Add("Layout");
    // The callback holds a reference to the controller, so the button must not be clicked after
    // the controller is gone.
    controller.undoButton =
        AddTableButton(canvas, "Undo", "undo", false, {0, SolitaireController::undoButtonY},
                       [&controller] { controller.OnUndoButtonClick(); });
    controller.winEffect = AddWinEffect(canvas);
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "58_SOLITAIRE";
    info.title = "Solitaire";
    info.description = "Bring all cards to the top, suit by suit from Ace to King!";
    info.gameColor = Palette::leaf;
    info.instantInit = true;
    info.looks = {"Cards", "cards", 420, &MinigameSettings::SolitaireUseModernLook};
    info.restartTitle = "Start a new game?";
    info.restartYesText = "New";
    info.resumeTitle = "Continue the previous game?";
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "klondike", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::klondike
