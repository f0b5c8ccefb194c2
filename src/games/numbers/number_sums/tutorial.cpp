/*
 * Scripts the lesson as pages of presses on a real board view. The script is written in one go,
 * while `board` is played ahead; each step keeps its own copy of the board, which is shown when
 * the step's turn comes.
 */
#include "games/numbers/number_sums/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/numbers/number_sums/board_view.h"
#include "platform/scene/object.h"

namespace lumidor::number_sums {
namespace {

using enum State;

// The digits that stay are 3 + 4, 2 + 1 and 2 + 6 by rows.
const NumberSumsLevel lesson{.n_rows = 3,
                             .n_cols = 3,
                             .grid = {{3, 9, 4}, {8, 2, 1}, {2, 6, 7}},
                             .row_targets = {7, 3, 8},
                             .col_targets = {5, 8, 5},
                             .solution = {{IN, OUT, IN}, {OUT, IN, IN}, {IN, IN, OUT}}};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    constexpr float scale = TutorialBuilder::boardScale * 0.95f;
    auto& view =
        area.Add("Board", {.at = TutorialBuilder::boardAt, .scale = scale}).With<NumberCellsGridController>();
    NumberSums board(lesson);
    view.Show(board);
    TutorialBuilder tutorial(area);

    auto page = [&](const char* headline, const char* text) {
        tutorial.Page(headline, text).Start([&view, board] { view.Show(board); }).Wait(0.5);
    };
    auto solve = [&](Vec2i at, double held = 0) {
        // The tap has to come before the copy below, which must already hold its result.
        board.TapAt(at, board[at].RightAction());
        tutorial.Press(TutorialBuilder::boardAt + view.PlaceOf(at) * scale).Wait(held);
        tutorial.Call([&view, board, at] { view.CellEventHappened(board, at); }).Lift().Wait(0.6);
    };
    page("Erase what can't count.", "A number above its target is too big.");
    // This is the 9, above both its targets, 7 and 8.
    solve({2, 2});
    solve({1, 1});
    page("Circle what adds up.", "Every row and column must reach its target.");
    solve({1, 2});
    solve({3, 2});
    page("Hold to use the other tool.", "Careful: a mistake costs a heart.");
    // These two are circled by holding.
    solve({2, 1}, 0.5);
    solve({3, 1}, 0.5);
}

}  // namespace lumidor::number_sums
