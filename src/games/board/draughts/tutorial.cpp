/*
 * Builds the pages that teach draughts by example. Each page sets a shared round to its own start
 * position and then queues taps along a path of squares. Each tap after the first plays the step
 * from the previous square in the round and on the view together, so the squares offered next come
 * from the round itself.
 */
#include "games/board/draughts/tutorial.h"

#include <memory>

#include "games/board/draughts/board_view.h"
#include "games/board/draughts/round.h"
#include "games/board/shared/board_look.h"
#include "models/minigame_settings.h"
#include "platform/scene/object.h"

namespace lumidor::draughts {

void BuildTutorial(SceneObject& area)
{
    board::SmallBoard small(area);
    auto& view = small.object.With<BoardView>();
    TutorialBuilder tutorial(area);
    // The queued steps share ownership of the round, so it lives as long as any of them can still
    // run.
    auto round = std::make_shared<Round>();

    // The finger takes RED's piece along the squares.
    auto page = [&](const char* headline, const char* text, Board start, std::vector<Vec2i> path) {
        tutorial.Page(headline, text).Start([&view, round, start] {
            *round = Round(Position{.board = start});
            view.ClearBoardAndHighlights();
            view.Show(start);
        });
        for (std::size_t i = 0; i < path.size(); ++i) {
            // The path {2, 2}, {4, 4}, {6, 6} gives three taps: the first selects the piece, the
            // second jumps and selects it again on its new square, the third jumps and selects
            // nothing.
            auto tap = [&view, round, path, i] {
                if (i > 0)
                    view.Play({path[i - 1], path[i]}, round->MovePiece({path[i - 1], path[i]}).promoted);
                if (i + 1 < path.size()) view.Select(path[i], round->Now().Targets(path[i]));
            };
            tutorial.Wait(0.3).Press(small.FingerAt(BoardView::PlaceOf(path[i]))).Call(tap).Lift();
        }
        tutorial.Wait(0.8);
    };
    page("Move diagonally forward.", "Tap a piece, then where it goes.", Board::BuildNewGameBoard(true),
         {{2, 2}, {3, 3}});
    page("Jump to capture, again and again.",
         MinigameSettings::Instance().CheckersTakesForced
             ? "Whoever can capture has to.\nWhoever has no move left loses."
             : "Capturing is optional.\nWhoever has no move left loses.",
         Board::Of(".b.....b ........ .....b.. ........ ...b.... ..w..... .w...w.. w......."),
         {{2, 2}, {4, 4}, {6, 6}});
    page("Reach the far row to be crowned.", "Kings also move and jump backwards.",
         Board::Of(".......b ..w..... .......b ....b... ........ ........ .w...w.. ........"),
         {{2, 6}, {3, 7}});
}

}  // namespace lumidor::draughts
