/*
 * Builds three pages that each play a short scene on a small board. The moves are worked out on a
 * Board while the page is built, and the view shows them later, step by step.
 */
#include "games/board/dots_and_boxes/tutorial.h"

#include "games/board/dots_and_boxes/board_view.h"
#include "games/board/shared/board_look.h"
#include "platform/scene/object.h"

namespace lumidor::dots_and_boxes {

void BuildTutorial(SceneObject& area)
{
    board::SmallBoard small(area);
    auto& view = small.object.With<BoardView>();
    TutorialBuilder tutorial(area);

    // The finger draws RED's lines; BLUE's come by themselves.
    auto page = [&](const char* headline, const char* text, std::vector<int> lines, std::vector<int> moves) {
        Board board;
        for (int line : lines) board.Draw(line, Player::BLUE);
        // Copies the board before the moves below, so the page starts from its opening position.
        tutorial.Page(headline, text).Start([&view, board] { view.Show(board); });
        Player player = Player::RED;
        for (int line : moves) {
            DrawnLine drawn{line, board.Draw(line, player)};
            // Holds its own copy of the move, as it runs after this loop has gone on.
            auto draw = [&view, drawn, player] {
                view.ChangeLinesToStatic();
                view.Draw(drawn, player);
            };
            if (player == Player::RED)
                tutorial.Wait(0.3).Press(small.FingerAt(BoardView::AreaOf(line).Centre())).Call(draw).Lift();
            else
                tutorial.Wait(0.6).Call(draw);
            // The real rule decides who moves next, so the lists of moves name no player.
            if (drawn.closedBoxes.empty()) player = PlayerMethods::Invert(player);
        }
        tutorial.Wait(0.8);
    };
    page("Take turns to draw a line.", "Tap between two dots.", {}, {12, 39, 16, 51});
    page("Close a box to win it.", "Then you draw again.", {2, 11, 12, 16, 17, 23, 40, 43, 54}, {44, 45, 8});
    // RED's 37 is the third side of box 6. BLUE then closes boxes 6, 7 and 8 with 38, 39 and 40,
    // and 16 closes none.
    page("The most boxes win.", "Beware of drawing a third side!", {6, 7, 8, 11, 12, 13, 20, 27, 52},
         {37, 38, 39, 40, 16});
}

}  // namespace lumidor::dots_and_boxes
