/*
 * Describes the game to the host and builds its scene. The controller sits on the game object
 * together with the swipe detector, while the board gets an object of its own on the canvas.
 */
#include "games/arcade/snake/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/snake/controller.h"
#include "games/arcade/snake/tutorial.h"

namespace lumidor::snake {
namespace {

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game, BoardView::background).canvas;
    auto& controller = game.With<SnakeGame>();
    // The anchors span the parent's width, so -78 means that much narrower than the parent, while
    // the height stays 1560.
    Place acrossScreen{.at = {0, -80}, .size = {-78, 1560}, .anchor = {{0, 0.5f}, {1, 0.5f}}};
    controller.board = canvas.Add("Board", acrossScreen).With<BoardView>();
    // A step then ends 37 past the middle of one cell, exactly where the next step starts, 37
    // before the middle of the next.
    controller.board->smootheningAmount = 1;  // no jump from step to step
    controller.swipeDetector = game.With<SwipeDetector>();
    controller.swipeDetector->swipeType = SwipeType::SwipeOrTap;
    controller.swipeDetector->requireFingerUpBetweenSwipes = false;
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "54_SNAKE";
    info.title = "Snake";
    info.description = "Eat the apples and grow as long as you can!";
    info.gameColor = Palette::leaf;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.closeNeedsConfirmation = true;
    info.runsInRealTime = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "snake", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::snake
