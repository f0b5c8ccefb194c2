/*
 * Describes Hearts to the game framework and builds its scene. TheGame returns the facts for
 * display together with BuildScene and BuildTutorial as functions, so no scene is built by that
 * call. BuildScene makes the stage first, because the table and the popups go on its canvas, and
 * then gives the controller the same shared table object that the popups use.
 */
#include "games/cards/hearts/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/cards/hearts/controller.h"
#include "games/cards/hearts/table.h"
#include "games/cards/hearts/tutorial.h"
#include "games/cards/shared/felt.h"

namespace lumidor::hearts {
namespace {

void BuildScene(SceneObject& game)
{
    GameStage stage = MakeStage(game, cards::Felt(Palette::coral));
    auto& shared = AddTable(stage.canvas);
    // Without this camera the width of the user's hand would not be fitted to the view.
    shared.gameCamera = stage.camera;
    AddPopups(stage.canvas, shared);
    game.With<ToastsAtBottom>();
    game.With<HeartsController>(shared).moonShotDescription =
        "Whoever takes all hearts and the queen of spades gets 0 points, and everybody else 26!";
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "121_HEARTS";
    info.title = "Hearts";
    info.description = "Keep clear of hearts and the queen of spades: the lowest score wins!";
    info.gameColor = Palette::coral;
    info.isFourPlayer = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "hearts", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::hearts
