/*
 * Builds the tutorial pages, each a fixed position in which a finger presses one pit. The rules
 * run on a Board, and PlayCo has the small view act out what they returned.
 */
#include "games/board/mancala/tutorial.h"

#include "games/board/mancala/board_view.h"
#include "games/board/shared/board_look.h"
#include "platform/scene/object.h"

namespace lumidor::mancala {
namespace {

// Takes the board by value because the routine outlives the call. The move is made in full first,
// and the view then catches up step by step.
Routine PlayCo(BoardView* view, Board board, int pit)
{
    Sowing sowing = board.Move(pit);
    co_await view->TransferBalls(pit);
    if (sowing.captures) co_await view->CaptureOppositeHoleRoutine(sowing.lastHole);
    // Must be tested before the store: on the last page the seed both reaches the store and ends
    // the game, which calls for a sweep and no new offer.
    if (board.IsGameOver()) {
        view->Sweep();
    } else if (IsMancala(sowing.lastHole)) {
        view->HoleAt(sowing.lastHole).CollectEffect();
        view->Offer(board.GetMoves());
    }
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    board::SmallBoard small(area, 0.48f);
    auto& view = small.object.With<BoardView>();
    for (int hole = 0; hole < numHoles; ++hole) view.HoleAt(hole).Label().SetScale(1.35f);
    TutorialBuilder tutorial(area);

    // Lasting values are captured by copy, as the callbacks run after this call has returned.
    // `seconds` has to cover the whole animation, hence 3.6 for the capture and 2 for plain
    // sowing.
    auto page = [&](const char* headline, const char* text, Board start, int pit, double seconds) {
        tutorial.Page(headline, text)
            .Start([&view, start] {
                view.Show(start);
                view.Offer(start.GetMoves());
            })
            .Wait(0.6)
            .Press(small.FingerAt(PlaceOf(pit)))
            .Call([&view, start, pit] { view.StartRoutine(PlayCo(&view, start, pit)); })
            .Lift()
            .Wait(seconds);
    };
    auto dealt = Board::Dealt(4, Player::RED);
    page("Tap one of your pits to sow.", "Each following hole gets one seed.", dealt, 4, 2);
    // Four seeds from pit 2 reach 3, 4, 5 and the store, 6.
    page("End in your store: play again!", "Your opponent's store is skipped.", dealt, 2, 2.6);
    page("End in an empty pit of yours.", "Then you take the seeds opposite too.",
         {{2, 1, 0, 3, 5, 2, 7, 1, 4, 2, 6, 3, 4, 8}}, 0, 3.6);
    // The store goes from 25 to 26; the other side sweeps 2 + 1 + 3 onto its 16 and has 22.
    page("The fuller store wins.", "Play ends when a side is empty.",
         {{0, 0, 0, 0, 0, 1, 25, 0, 2, 0, 1, 3, 0, 16}}, 5, 3);
}

}  // namespace lumidor::mancala
