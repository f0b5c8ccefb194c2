/*
 * Builds the tutorial's pages on one small grid. A page starts by showing a whole position of its
 * own, so it doesn't depend on what the page before left there, and then scripts a press on a cell
 * and the mark that follows.
 */
#include "games/board/tic_tac_toe/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/board/tic_tac_toe/board_view.h"
#include "platform/scene/object.h"

namespace lumidor::tic_tac_toe {
namespace {

constexpr float scale = TutorialBuilder::boardScale;

Vec2 PlaceOf(int cell)
{
    // The 30 units come off after scaling, so they don't shrink with the board.
    return TutorialBuilder::boardAt + GridView::posizioniGriglia[cell] * scale - Vec2{0, 30};
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& small = area.Add("Small", {.at = TutorialBuilder::boardAt, .scale = scale});
    auto& grid = small.Add("Grid").With<GridView>();
    // The returned action keeps the pointer and not the text, so `marks` has to last as long as
    // the action, as a literal does.
    auto show = [&grid](const char* marks) { return [&grid, marks] { grid.Show(Board::Of(marks)); }; };
    auto put = [&grid](int cell, TipoTris mark) { return [&grid, cell, mark] { grid.PutMark(cell, mark); }; };
    TutorialBuilder tutorial(area);

    tutorial.Page("Three in a row wins.", "Across, down or diagonally.")
        .Start(show("X . O  O X .  . . ."))
        .Wait(0.4)
        .Press(PlaceOf(8))
        .Call(put(8, TipoTris::X))
        .Lift()
        .Call([&grid] { grid.ShowLine(6); })
        .Wait(1);
    tutorial.Page("Two in a row? Stop them!", "Put your mark into the third square.")
        .Start(show("O . .  O X .  . . X"))
        .Wait(0.4)
        .Press(PlaceOf(6))
        .Call(put(6, TipoTris::X))
        .Lift();
    tutorial.Page("No winner? Play on!", "A full board is cleared for the next try.")
        .Start(show("X O X  X O O  O X ."))
        .Wait(0.4)
        .Press(PlaceOf(8))
        .Call(put(8, TipoTris::X))
        .Lift()
        .Call([&grid] { grid.Clear(); })
        .Wait(1.8);
}

}  // namespace lumidor::tic_tac_toe
