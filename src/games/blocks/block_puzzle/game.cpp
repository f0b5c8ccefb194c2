/*
 * Describes the block puzzle to the framework and builds its scene. TheGame only fills in a
 * record, in which BuildScene and BuildTutorial are handed over as functions. BuildScene puts the
 * board, the hand and the game over overlay on one table that grows with the screen, while the
 * streak words and the records lie directly on the canvas.
 */
#include "games/blocks/block_puzzle/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "gameframework/widgets/popup_words.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "games/blocks/block_puzzle/board_view.h"
#include "games/blocks/block_puzzle/controller.h"
#include "games/blocks/block_puzzle/game_over_overlay.h"
#include "games/blocks/block_puzzle/hand_view.h"
#include "games/blocks/block_puzzle/score_controller.h"
#include "games/blocks/block_puzzle/tutorial.h"
#include "models/global_ab_settings.h"

namespace lumidor::block_puzzle {
namespace {

constexpr Vec2 tableAt{0, 400}, boardAt{0, -217}, handAt{0, -952}, recordsAt{0, -810};

void BuildScene(SceneObject& game)
{
    auto& canvas = MakeStage(game).canvas;
    // The controller comes before the widgets, and its references are filled in below, so its
    // constructor can't use them.
    auto& controller = game.With<BlockPuzzleController>();
    game.With<ToastsAtBottom>();
    auto& table = canvas.Add("Table", {.at = tableAt});
    table.With<GrowsWithScreen>(1.12f);
    controller.boardView = table.Add("Board", {.at = boardAt}).With<BoardView>();
    controller.hand = table.Add("Hand", {.at = handAt}).With<HandView>();
    controller.streakObject = canvas.Add("Streak").With<PopupWords>();
    // The board has to exist by now, since the overlay takes over its size. It shares the board's
    // place and stays inactive until DoGameOverCommon switches it on.
    controller.gameOver =
        table.Add("GameOver", {.at = boardAt, .size = controller.boardView->object.Size(), .active = false})
            .With<GameOverOverlay>();
    controller.scoreController =
        canvas.Add("Records", {.at = recordsAt, .active = false}).With<ScoreController>();
}

}  // namespace

Game TheGame()
{
    GameInfo info;
    info.id = "114_BLOCKPUZZLE";
    info.title = "Block Puzzle";
    info.description = "Fill rows, columns and boxes!";
    info.gameColor = Palette::azure;
    // A function, so the amount is looked up when it is called and not while this record is filled
    // in.
    info.menuPlacesUp = [] { return GlobalAbSettings::Instance().MoveBlockPuzzleUpAmount(); };
    info.hasSinglePlayerScoreWithHighScore = true;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "block_puzzle", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::block_puzzle
