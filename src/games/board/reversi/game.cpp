/*
 * Puts the reversi scene together and describes the game to the catalogue. The board reports taps
 * to the controller, and the controller draws through the board, so each is given its link to the
 * other here.
 */
#include "games/board/reversi/game.h"

#include "gameframework/game_scene.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/board/reversi/controller.h"
#include "games/board/reversi/tutorial.h"

namespace lumidor::reversi {
namespace {

void BuildScene(SceneObject& game)
{
    auto& board = MakeStage(game).canvas.Add("Board", {.at = {0, -20}});
    board.With<GrowsWithScreen>(1.36f);
    // Must exist before the view, whose tap callback holds a reference to it. The controller in
    // turn gets the view through `boardGrid`.
    auto& controller = game.With<ControllerReversi>();
    controller.boardGrid =
        board.With<BoardView>([&controller](Position pos) { controller.OnBoardClicked(pos); });
    // Hidden: the top bar tells players the same.
    controller.debugInfoText = board.Add("DebugInfo", {.at = {0, -560}, .size = {800, 50}, .active = false})
                                   .With<Text>("", TextStyle{.size = 32, .tint = Palette::white});
}

}  // namespace

Game TheGame()
{
    GameInfo info = board::TwoPlayerGameInfo();
    info.id = "117_REVERSI";
    info.title = "Reversi";
    info.description = "Enclose discs and turn them to your colour!";
    info.gameColor = Palette::teal;
    // These hold for games that RED starts. The controller sets the score signs anew for each
    // game, since Black goes to the starting side.
    info.redPiece = "reversi/black_sign";
    info.bluePiece = "reversi/white_sign";
    info.keepsScoreOverResultFrom = 2;
    info.tutorialNumPages = numTutorialPages;
    return {.info = info, .bank = "reversi", .scene = BuildScene, .tutorial = BuildTutorial};
}

}  // namespace lumidor::reversi
