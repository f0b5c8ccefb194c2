/*
 * Describes the game to the framework and builds its scene. TheGame hands over the texts, the
 * option and BuildScene, which creates the controller first and then fills in the view, combo text
 * and undo button that it works through.
 */
#include "games/numbers/number_drop/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/popup_words.h"
#include "gameframework/widgets/power_button.h"
#include "games/numbers/number_drop/controller.h"
#include "games/numbers/number_drop/tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::number_drop {
namespace {

void BuildScene(SceneObject& game)
{
    auto& all = MakeStage(game).canvas.Add("All", {.at = {0, -60}, .size = {1080, 1600}});
    all.With<AboveBanner>();
    auto& controller = game.With<NumberDropController>();
    controller.view = all.Add("Board", {.at = {0, 15}}).With<BoardView>();
    controller.comboText = all.Add("Combo", {.at = {220, 740}}).With<PopupWords>();
    // The button keeps a reference to the controller, which therefore has to live as long as the
    // button can be tapped.
    controller.undoButton = AddPowerButton(all, "Undo", {.icon = "undo", .radius = 62}, {.at = {444, 736}},
                                           [&controller] { controller.OnUndoButtonTapped(); });
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "115_NUMBERDROP";
    info.title = "Number Drop";
    info.description = "Drop the blocks and merge equal numbers!";
    info.gameColor = Palette::coral;
    info.hasSinglePlayerScoreWithHighScore = true;
    // Looks up the option when called, so scores with and without falling blocks get different
    // keys. Changing a suffix would separate players from the scores they have stored.
    info.scoreKeySuffix = [] { return MinigameSettings::Instance().NumberDropAutoFall ? "_1" : "_0"; };
    info.options = {{"Falling blocks", "They sink by themselves", &MinigameSettings::NumberDropAutoFall}};
    info.runsInRealTime = [] { return bool(MinigameSettings::Instance().NumberDropAutoFall); };
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "number_drop", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::number_drop
