/*
 * Scripts a finger's stroke for a tutorial: a press on the first cell, a move to each later one,
 * and a call to `reach` after each.
 */
#include "games/paths/shared/drawing_demo.h"

namespace lumidor::paths {

SceneObject& AddDemoBoard(SceneObject& area)
{
    // DrawAlong adds the same boardAt to each cell's place, so the two must agree.
    return area.Add("Board", {.at = TutorialBuilder::boardAt});
}

void DrawAlong(TutorialBuilder& tutorial, const BoardView& board, std::string_view cells,
               std::function<void(Vec2i)> reach)
{
    constexpr double secondsPerCell = 0.22;
    for (bool isFirst = true; Vec2i cell : ParsePath(cells)) {
        Vec2 at = TutorialBuilder::boardAt + board.PlaceOf(cell);
        if (std::exchange(isFirst, false))
            tutorial.Press(at);
        else
            tutorial.MoveTo(at, secondsPerCell);
        tutorial.Call([reach, cell] { reach(cell); });
    }
}

}  // namespace lumidor::paths
