/*
 * Builds the tutorial as a script of pages, each with its own text, starting position and moves on
 * one shared demo board. The moves have to fit the position given just before them, and the number
 * of pages has to match numTutorialPages in the header.
 */
#include "games/chess/chess/tutorial.h"

#include "games/chess/chess/colors.h"
#include "games/chess/shared/view/demo_board.h"

namespace lumidor::chess {

void BuildTutorial(SceneObject& area)
{
    auto& board = area.With<DemoBoard>(blueBoard);
    TutorialBuilder tutorial(area);

    tutorial.Page("Tap a piece, then a square.", "Dots show where it can go. You can drag it too.");
    board.Start(tutorial, Board().ToString());
    board.TapMove(tutorial, "e2e4");
    board.OpponentMove(tutorial, "d7d5");
    board.DragMove(tutorial, "e4d5");

    tutorial.Page("Castle to protect your king.", "Move it two squares towards a rook.");
    board.Start(tutorial, "r1bqk1nr/pppp1ppp/2n5/2b1p3/2B1P3/5N2/PPPP1PPP/RNBQK2R w KQkq - 0 1");
    // Castling is written as the king's move alone, and the position must still grant the right to
    // it.
    board.TapMove(tutorial, "e1g1");

    tutorial.Page("A pawn can become a queen.", "Bring it to the far side of the board.");
    board.Start(tutorial, "8/1P3pk1/6p1/7p/8/6P1/5PK1/8 w - - 0 1");
    board.TapMove(tutorial, "b7b8");

    tutorial.Page("Checkmate wins.", "Attack the king so that it can't escape.");
    board.Start(tutorial, "6k1/1p3ppp/p7/8/8/1P4P1/P4P1P/3R2K1 w - - 0 1");
    // The king on g8 is shut in by its own pawns, so the rook mates on the back rank.
    board.DragMove(tutorial, "d1d8");
    tutorial.Wait(0.8);
}

}  // namespace lumidor::chess
