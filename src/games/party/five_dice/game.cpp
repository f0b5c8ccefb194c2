/*
 * Describes the game to the framework and says how its scene is built. TheGame hands over
 * BuildScene and BuildTutorial as functions, so nothing is built at that point. BuildScene makes
 * the table before the controller, which needs it.
 */
#include "games/party/five_dice/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/party/five_dice/controller.h"
#include "games/party/five_dice/tutorial.h"
#include "models/minigame_settings.h"

namespace lumidor::five_dice {
namespace {

void BuildScene(SceneObject& game)
{
    auto& all = MakeStage(game).canvas.Add("All", {.at = {0, -60}, .size = TableView::size});
    all.With<AboveBanner>();
    game.With<ToastsAtBottom>();
    auto& table = all.Add("Table").With<TableView>();
    // The last die now leaves after 4 * 0.06 = 0.24 s and lands after 0.64 s; with the default
    // values it would be 1.6 s and 2.6 s.
    table.dice.animation = quickFlight;
    auto& controller = game.With<YazyController>(table);
    controller.botDiceRollDelayStart = 0.1f;
    controller.botDiceRollDelayBetweenRolls = 0.2f;
    controller.itemSelectionDelay = 0.3f;
    controller.botDiceRollDelayAfterItemSelection = 0.2f;
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    // The tests start the game and look up its statistics by this id, so the two must change
    // together.
    info.id = "71_YAZY";
    info.title = "Five Dice";
    info.description = "Roll, hold and fill your card with the most points!";
    info.gameColor = Palette::coral;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.noteScoreInStatsIfTwoPlayer = true;
    info.keepsScoreOverResultFrom = 1;
    info.pvpScorePosition = LayoutPosition::Top;
    info.usesSmallerYourTurnIndicators = true;
    info.options = {
        {"Preview scores", "Shows what each row would score", &MinigameSettings::YazyPreviewScores}};
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "five_dice", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::five_dice
