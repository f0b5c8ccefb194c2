/*
 * Puts the scene together and describes the game to the catalogue. The controller sits on the game
 * object and gets its views and the voice for the losing tones from here, while the board's
 * presses and releases are passed back to it.
 */
#include "games/arcade/tone_sequence/game.h"

#include "gameframework/game_scene.h"
#include "games/arcade/tone_sequence/controller.h"
#include "games/arcade/tone_sequence/tutorial.h"

namespace lumidor::tone_sequence {
namespace {

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    game.With<AudioGenerators>();
    auto& controller = game.With<ToneSequence>();
    controller.gameOverOscillator = game.With<Voice>();
    controller.progress = canvas.Add("Progress", {.at = {0, 620}}).With<ProgressView>();
    // The anchors span the canvas, less 60 on either side.
    Place acrossScreen{.at = {0, -154}, .size = {-120, 1264}, .anchor = {{0, 0.5f}, {1, 0.5f}}};
    controller.board = canvas.Add("Board", acrossScreen).With<BoardView>();
    // Both handlers have to be in place before the controller first lays out the board, which adds
    // buttons only if onPress is set.
    controller.board->onPress = [&controller](int tile) { controller.ButtonPressed(tile); };
    controller.board->onRelease = [&controller](int tile) { controller.ButtonReleased(tile); };
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "55_TONESEQUENCE";
    info.title = "Tone Sequence";
    info.description = "Listen, watch and repeat the tune!";
    info.gameColor = Palette::plum;
    info.hasSinglePlayerScoreWithHighScore = true;
    info.closeNeedsConfirmation = true;
    info.runsInRealTime = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "tone_sequence", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::tone_sequence
