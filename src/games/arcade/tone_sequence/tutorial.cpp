/*
 * Builds two tutorial pages on one four-tile board: the first lights a sequence and has it pressed
 * in the same order, the second lights two tiles together.
 */
#include "games/arcade/tone_sequence/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/tone_sequence/board_view.h"

namespace lumidor::tone_sequence {

void BuildTutorial(SceneObject& area)
{
    auto& board = area.Add("Board", {.at = TutorialBuilder::boardAt, .size = {720, 700}}).With<BoardView>();
    // PlaceOf is asked while the steps are being built, so the board needs its layout before that.
    board.LayOut(4, false);
    // The inner lambda copies tile, because the parameter is gone once light returns.
    auto light = [&board](int tile) { return [&board, tile] { board.AnimateTile(tile, 1.5f, false); }; };

    TutorialBuilder tutorial(area);
    tutorial.Page("Repeat the sequence.", "It grows by one step each round.").Start([&board] {
        board.LayOut(4, false);
    });
    for (int tile : {0, 3, 1}) tutorial.Call(light(tile)).Wait(0.7);
    for (int tile : {0, 3, 1})
        tutorial.Press(TutorialBuilder::boardAt + board.PlaceOf(tile)).Call(light(tile)).Lift();

    tutorial.Page("On Hard, two may light up.", "Press both at once, or keys 1 to 8.")
        .Start([&board] { board.LayOut(4, true); })
        .Wait(0.5)
        .Call(light(0))
        .Call(light(3))
        .Wait(0.7);
}

}  // namespace lumidor::tone_sequence
