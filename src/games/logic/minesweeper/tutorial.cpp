/*
 * Builds the four tutorial pages around one small board. The field is played forward while the
 * pages are being built, and each display step keeps its own copy, so changes to the field and
 * calls to the builder must stay in this order.
 */
#include "games/logic/minesweeper/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/logic/minesweeper/board_view.h"

namespace lumidor::minesweeper {
namespace {

constexpr int side = 5;
constexpr float pitch = 136;
constexpr Vec2 boardAt = TutorialBuilder::boardAt + Vec2{0, 20};

// One game, page by page. The finger stays in the upper rows, clear of the captions.
constexpr Vec2i firstDig{0, 4}, mine{3, 3}, number{2, 4};

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& board = area.Add("Board", {.at = boardAt}).With<Board>();
    board.Reset(side, side, pitch);
    auto field = Minefield::Of({".....", "...*.", ".....", ".....", "*...*"});
    // The inner lambda copies the field when show() is called, not when the page plays. By
    // reference, every page would show the final position.
    auto show = [&] { return [&board, field] { board.Apply(field); }; };
    auto placeOf = [&](Vec2i at) { return boardAt + board.PlaceOf(at); };
    TutorialBuilder tutorial(area);

    tutorial.Page("Tap a square to dig.", "The first one is always safe.")
        .Start(show())
        .Wait(0.4)
        .Press(placeOf(firstDig));
    field.Open(firstDig);
    field.FinishFloods();
    tutorial.Call(show()).Lift().Wait(1);

    tutorial.Page("Numbers count the mines.", "A 1 touches exactly one mine, at a side or a corner.")
        .Start(show());
    tutorial.Wait(0.5)
        .Call([&board] {
            board.DoHintEffect({2, 2});
        })
        .Wait(0.8)
        .Call([&board] { board.DoHintEffect(mine); })
        .Wait(1.5);

    tutorial.Page("Hold to flag a mine.", "Or switch to the flag. With a mouse, click the right button.")
        .Start(show());
    tutorial.Wait(0.4).Press(placeOf(mine)).Wait(0.5);
    field.Get(mine).flagged = true;
    tutorial.Call(show()).Lift().Wait(1);

    tutorial.Page("All its mines flagged?", "Tap the number to dig the squares around it.").Start(show());
    tutorial.Wait(0.4).Press(placeOf(number));
    // No flood is needed here: the only square left to dig is {3, 4}, which is a 1 itself.
    for (Vec2i at : field.SquaresToChord(number)) field.Open(at);
    tutorial.Call(show()).Lift().Wait(1);
}

}  // namespace lumidor::minesweeper
