/*
 * Builds the one tutorial page by playing on a real board ahead of time: each step is worked out
 * here and recorded as a call that shows its result later.
 */
#include "games/arcade/sliding_picture/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/sliding_picture/board_view.h"
#include "platform/scene/object.h"

namespace lumidor::sliding_picture {

void BuildTutorial(SceneObject& area)
{
    constexpr float scale = TutorialBuilder::boardScale;
    constexpr Vec2 aboveMiddle{0, 100};  // keeps the hand clear of the caption
    auto& view = area.Add("Board", {.at = TutorialBuilder::boardAt, .scale = scale})
                     .With<SlidingPuzzleLayoutOrganizer>();
    Board board(3);
    // These slides leave 0 1 2 8 4 5 3 6 7, where 8 is the gap. Pressing 3 and then 7 undoes them.
    for (int piece : {6, 3}) board.Slide(piece);
    // The board is captured by value, so a restart of the page finds this position, although the
    // loop below goes on sliding.
    auto setUp = [&view, board] {
        view.AddImageToButton("sliding_picture/lake", board.Side());
        view.Show(board);
    };
    setUp();

    TutorialBuilder tutorial(area);
    tutorial.Page("Restore the picture.", "Tap a piece in line with the gap.").Start(setUp);
    for (int piece : {3, 7}) {
        // The place is taken before the slide, while the piece is still where the hand must press.
        tutorial.Press(TutorialBuilder::boardAt +
                       (view.PlaceOf(board.PositionInGrid(piece)) + aboveMiddle) * scale);
        board.Slide(piece);
        tutorial.Call([&view, board] { view.MoveToPosition(board); }).Lift();
    }
    tutorial.Call([&view] { view.FadeInImage(); }).Wait(1.5);
}

}  // namespace lumidor::sliding_picture
