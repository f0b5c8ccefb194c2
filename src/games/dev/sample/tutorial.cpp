/*
 * Builds the tutorial's page, in which the first three numbers are tapped on a small board.
 */
#include "games/dev/sample/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/dev/sample/board_view.h"
#include "platform/scene/object.h"

namespace lumidor::sample {

void BuildTutorial(SceneObject& area)
{
    constexpr float scale = TutorialBuilder::boardScale;
    auto& board = area.Add("Board", {.at = TutorialBuilder::boardAt, .scale = scale}).With<BoardView>();
    Round round{.tiles = {4, 1, 7, 2, 9, 3, 8, 5, 6}};
    // Each call of show copies the round as it is at that moment, so a step keeps its own state
    // after the loop has moved on.
    auto show = [&] { return [&board, round] { board.Show(round); }; };

    TutorialBuilder tutorial(area);
    tutorial.Page("Count from 1 to 9.", "Tap the numbers in their order!").Start(show());
    // Taps 1, 2 and 3, which lie on tiles 1, 3 and 5, and stops when next is 4.
    while (round.next <= 3) {
        int tile = round.TileToTap();
        round.Tap(tile);
        // PlaceOf counts in the board's own units, so it is scaled and moved to the board's place.
        tutorial.Press(TutorialBuilder::boardAt + BoardView::PlaceOf(tile) * scale).Call(show()).Lift();
    }
}

}  // namespace lumidor::sample
