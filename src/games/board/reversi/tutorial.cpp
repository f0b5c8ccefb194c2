/*
 * Builds the tutorial's three pages from one template: show a position and its legal moves, press
 * a square, place a black disc and turn over what it encloses.
 */
#include "games/board/reversi/tutorial.h"

#include "games/board/reversi/board_view.h"
#include "games/board/shared/board_look.h"
#include "platform/scene/object.h"

namespace lumidor::reversi {

void BuildTutorial(SceneObject& area)
{
    constexpr auto black = ReversiPlayer::Black;
    board::SmallBoard small(area);
    auto& view = small.object.With<BoardView>();
    TutorialBuilder tutorial(area);

    auto page = [&](const char* headline, const char* text, Squares start, Position move) {
        // The callbacks copy start and move because those parameters end with the call to page.
        tutorial.Page(headline, text)
            .Start([&view, start] {
                view.Show(start);
                view.ShowLegalMoves(start.FindLegalMoves(black));
            })
            .Wait(0.8)
            .Press(small.FingerAt(BoardView::PlaceOf(move)))
            .Call([&view, move] {
                view.HideLegalMoves();
                view.SpawnDisc(black, move);
            })
            .Lift()
            .Call([&view, start, move] { view.FlipDiscs(start.Outflanked(move, black)); })
            .Wait(1.2);
    };
    page("Enclose discs to turn them over.", "The rings show where you can play.", Squares::Opening(),
         {4, 5});
    // The move closes runs in three directions: two discs up, two diagonally and three to the
    // left.
    page("Every direction counts.", "Whoever can't play has to pass.",
         Squares::Of("........ ........ ..X..X.. ...O.O.. ...XOO.. .XOOO... ........ ........"), {5, 5});
    // The last square turns over 14 discs, taking Black from 25 against 38 to 40 against 24.
    page("The most discs win.", "Corners can never be turned over.",
         Squares::Of("XXXXOOOO XXXOXOOO XOOXXXOO XOXOXOXX XXOOOXOO XOOXOOOO XOXOOOOO XOOOOOO."), {7, 7});
}

}  // namespace lumidor::reversi
