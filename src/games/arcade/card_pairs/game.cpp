/*
 * Describes the game to the framework and wires up its scene. TheGame builds no object itself: it
 * returns plain data that carries two functions, BuildScene for play and BuildTutorial for the
 * help page, for the framework to call.
 */
#include "games/arcade/card_pairs/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/card_pairs/controller.h"
#include "games/arcade/card_pairs/tutorial.h"

namespace lumidor::card_pairs {
namespace {

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game, PlayerMethods::GetBackgroundColor(Player::RED)).canvas;
    auto& controller = game.With<MemoryController>();
    // With makes the controller without arguments, so it gets its board and the three windows
    // here.
    controller.board = canvas.Add("Table", {.at = {0, -96}}).Add("Board");
    controller.difficultyInvervalEasy = easyWindow;
    controller.difficultyInvervalMedium = mediumWindow;
    controller.difficultyInvervalHard = hardWindow;
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "49_MEMORY";
    info.title = "Card Pairs";
    info.description = "Remember the cards and find the most pairs!";
    info.gameColor = Palette::coral;
    info.isTwoPlayer = true;
    info.hasTwoPlayerScore = true;
    info.keepsScoreOverResultFrom = 2;
    info.pvpScorePosition = LayoutPosition::Top;
    info.usesSmallerYourTurnIndicators = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "card_pairs", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::card_pairs
