/*
 * Builds the two tutorial pages, each a script in which a finger presses over a column and a red
 * disc drops. The steps run later than this code, so their callbacks hold copies of the page's
 * board, finger and column, and refer to the view itself.
 */
#include "games/board/four_in_a_row/tutorial.h"

#include "games/board/four_in_a_row/board_view.h"
#include "games/board/shared/board_look.h"
#include "platform/scene/object.h"

namespace lumidor::four_in_a_row {

void BuildTutorial(SceneObject& area)
{
    board::SmallBoard small(area, 0.74f, {0, 80});
    auto& view = small.object.With<BoardView>();
    TutorialBuilder tutorial(area);

    auto page = [&](const char* headline, const char* text, Connect4Board board, int column) {
        Vec2 finger = BoardView::PlaceOf({column, 0});
        tutorial.Page(headline, text)
            .Start([&view, board] {
                view.Show(board);
                view.ShowFloatingPiece(Player::RED);
            })
            .Wait(0.5)
            .Press(small.FingerAt(finger))
            .Call([&view, finger] { view.HoldFloatingPiece(finger); })
            .Wait(0.5)
            .Call([&view, column] { view.Drop(Player::RED, column); })
            .Lift()
            .Wait(0.5);
        // Start has already copied the board without this disc. The drop here finds out whether
        // the move wins, and gives ShowWinnerLine the finished position.
        board.DropCoin(Player::RED, column);
        if (board.Winner()) tutorial.Call([&view, board] { view.ShowWinnerLine(board); });
        tutorial.Wait(0.8);
    };
    page("Tap a column to drop your disc.", "It falls to the lowest free place.",
         Connect4Board::Of("//R/BR/B/"), 4);
    // The disc lands fourth in column 4 and completes the diagonal that rises from column 1.
    page("Line up four to win.", "Across, down or diagonally.", Connect4Board::Of("/R/BR/BBR/RBB/R/"), 4);
}

}  // namespace lumidor::four_in_a_row
