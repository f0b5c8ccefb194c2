/*
 * Scripts three demonstrations on one board, which each page sets up anew with Start before its
 * moves. The number of pages has to agree with numTutorialPages.
 */
#include "games/chess/chess_puzzles/tutorial.h"

#include "games/chess/chess_puzzles/colors.h"
#include "games/chess/shared/view/demo_board.h"

namespace lumidor::chess_puzzles {

void BuildTutorial(SceneObject& area)
{
    auto& board = area.With<chess::DemoBoard>(plumBoard);
    TutorialBuilder tutorial(area);

    tutorial.Page("Punish the mistake.", "Your opponent moves first. Find the best answer.");
    board.Start(tutorial, "r5k1/1p3ppp/8/8/8/7P/P4PP1/3R2K1 b - - 0 1");
    board.OpponentMove(tutorial, "a8a2");
    board.TapMove(tutorial, "d1d8");

    tutorial.Page("Some take several moves.", "Go on until you mate or win a piece.");
    board.Start(tutorial, "2r3k1/pp3ppp/8/3N4/8/1P5P/P4PP1/6K1 w - - 0 1");
    // The knight checks the king on g8 and attacks the rook on c8, so the rook falls once the king
    // has moved.
    board.DragMove(tutorial, "d5e7");
    board.OpponentMove(tutorial, "g8f8");
    board.DragMove(tutorial, "e7c8");

    tutorial.Page("A hint shows the piece to move.", "The more puzzles you solve, the harder they get.");
    board.Start(tutorial, "6rk/pp4pp/8/4N3/8/7P/PP3PP1/6K1 w - - 0 1");
    board.Hint(tutorial, "e5");
    board.TapMove(tutorial, "e5f7");
}

}  // namespace lumidor::chess_puzzles
