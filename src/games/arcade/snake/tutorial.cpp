/*
 * Builds the two tutorial pages by playing a real Round in advance on a board of seven by seven
 * cells. Every step is simulated while the tutorial is being built, and only its picture is queued
 * for later.
 */
#include "games/arcade/snake/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/snake/board_view.h"
#include "platform/scene/object.h"

namespace lumidor::snake {

void BuildTutorial(SceneObject& area)
{
    auto& lawn = TutorialBuilder::AddGround(area, BoardView::background);
    auto& board = lawn.Add("Board", {.size = TutorialBuilder::boardSize}).With<BoardView>();
    Round round{.settings = {.nSquaresAdjX = -3, .nSquaresAdjY = -6},
                .segments = {{-1, -1}, {-2, -1}, {-3, -1}},
                .allFood = {{1, 1}},
                .pendingGrows = 0};
    board.LayOut(round.settings.HalfExtents());

    TutorialBuilder tutorial(area);
    Random random(1);
    // The inner lambda copies the round as it is now. A reference would show the final position in
    // every picture.
    auto show = [&] { return [&board, round] { board.Show(round); }; };
    auto crawl = [&](int steps) {
        for (int i = 0; i < steps; ++i) {
            auto step = round.MoveOne();
            // Eating comes before show(), so the picture already has the new food. The fixed seed
            // puts it in the same place each time.
            if (step.ate) round.Eat(0, random);
            tutorial.Wait(0.35).Call(show());
            if (step.ate) tutorial.Call([&board] { board.PlayEat(); });
        }
    };

    tutorial.Page("Steer towards the apples.", "Swipe, tap or use the arrow keys.").Start(show());
    crawl(2);
    tutorial.Press({260, -100}).MoveTo({260, 140}, 0.3).Lift();
    round.queuedInputs = {{0, 1}};
    // From (1, -1) the snake goes up through the food at (1, 1) and on to (1, 2).
    crawl(3);

    round.queuedInputs = {{-1, 0}};
    tutorial.Page("Don't crash!", "Avoid the walls and your own body.").Start(show());
    crawl(4);
    // The head has come to x = -3, next to the wall. The crash is only played, with no further
    // step in the round.
    tutorial.Wait(0.35).Call([&board] { board.PlayCrash(); });
}

}  // namespace lumidor::snake
