/*
 * Shows how the game is played by letting a real round play itself. Demonstration owns the round
 * and the views and redraws them after each change, so the pages follow the same rules as the
 * game. BuildTutorial scripts the pages: each one resets the demonstration, then moves a finger
 * whose press calls into it. A square has to be selected before any digit, note or zoom.
 */
#include "games/logic/sudoku/tutorial.h"

#include "framework/tween/tween.h"
#include "gameframework/tutorial/tutorial_builder.h"
#include "gameframework/widgets/lives_view.h"
#include "gameframework/widgets/power_button.h"
#include "games/logic/sudoku/board_view.h"
#include "games/logic/sudoku/keypad.h"
#include "games/logic/sudoku/notes_badge.h"
#include "platform/draw/canvas.h"

namespace lumidor::sudoku {
namespace {

// In the area, from the top.
constexpr float livesScale = 0.7f, boardScale = 0.56f, keypadScale = 0.76f;
constexpr Vec2 livesAt{0, 454}, boardAt{0, 146}, keypadAt{0, -210};
// Notes are switched on by a button to the left of the keypad, which makes room for it.
constexpr Vec2 notesAt{-350, -206}, smallKeypadAt{60, -210};
constexpr float notesScale = 0.8f, smallKeypadScale = 0.64f;
constexpr float zoom = 1.2f, zoomTime = 0.5f;  // notes are too small otherwise

// Both texts list the rows from the top. Where the second has a digit it must be that of the
// first, and the squares tapped below must be holes in it.
constexpr char solution[] =
    "534678912"
    "672195348"
    "198342567"
    "859761423"
    "426853791"
    "713924856"
    "961537284"
    "287419635"
    "345286179";
constexpr char holes[] =  // "." is one
    "53..7.9.2"
    "6..195.4."
    "19834.56."
    "8.97.1.23"
    "4268.3..1"
    "713.24856"
    ".61.37284"
    "2874.9.35"
    "34.2861.9";

// A game that plays by itself.
class Demonstration : public Component {
public:
    // The keypad's callback is empty because digits come from the script, not from real taps.
    Demonstration()
        : lives_(object.Add("Lives", {.at = livesAt, .scale = livesScale}).With<LivesView>()),
          board_(object.Add("Window", {.at = boardAt, .size = Vec2{1000, 1000} * boardScale})
                     .With<Mask>()
                     .object.Add("Board", {.scale = boardScale})
                     .With<BoardView>()),
          numbers_(object.Add("Numbers").With<SudokuNumbers>([](int) {})),
          notesButton_(
              AddPowerButton(object, "Notes", {.icon = "pencil"}, {.at = notesAt, .scale = notesScale})),
          notesActive_(NotesBadge::AddTo(notesButton_.object))
    {
        object.With<Group>().touchable = false;  // swipes turn the page
    }
    // Undoes whatever an earlier page left behind: a zoomed and shifted board, lost lives, the
    // selection and notes mode.
    void Start(bool withNotes)
    {
        notesButton_.object.SetActive(withNotes);
        numbers_.object.SetAt(withNotes ? smallKeypadAt : keypadAt);
        numbers_.object.SetScale(withNotes ? smallKeypadScale : keypadScale);
        board_.object.SetAt({});
        board_.object.SetScale(boardScale);
        round_ = Round();
        round_.board = Board(GridOf(solution), GridOf(holes));
        Show();
    }
    void Select(Vec2i at)
    {
        round_.Select(at);
        Show();
    }
    // Brings the selected square to the centre of the window: at a place 100 to the right it would
    // lie 120 to the right once enlarged by 1.2, so the board moves 120 to the left. Needs a
    // selection.
    void LookCloser()
    {
        GameTween::Scale(board_, zoom, zoomTime);
        GameTween::Move(board_, -BoardView::PlaceOf(*round_.selected) * zoom, zoomTime).SetLocalCoordinate();
    }
    // Has to come after Select, which leaves notes mode when the square changes.
    void SetNotes()
    {
        round_.isInNotesMode = true;
        Show();
    }
    // The views are brought up to date first, so the shake or the animation runs on the new digit.
    // A note gets neither.
    void SetValue(int digit)
    {
        auto entry = round_.SetValue(digit);
        Show();
        Vec2i at = *round_.selected;
        if (entry == Round::Entry::Wrong) board_.Shake(at);
        if (entry == Round::Entry::Right) board_.Animate(at, round_.board.GetCompleted(at));
    }

private:
    void Show()
    {
        lives_.Show(round_.lives);
        board_.UpdateCells(round_);
        numbers_.UpdateNumbers(round_.GetOfferedDigits(false), round_.board.GetAvailableNumbers(),
                               round_.isInNotesMode);
        notesActive_.Show(round_.isInNotesMode);
    }

    Round round_;
    LivesView& lives_;
    BoardView& board_;
    SudokuNumbers& numbers_;
    PowerButton& notesButton_;
    // Built on the object of notesButton_, so it must stay declared after it.
    NotesBadge& notesActive_;
};

}  // namespace

// The number of pages here has to match numTutorialPages. The steps hold squares and digits by
// value and refer only to the demonstration, so they do not depend on the local variables of this
// function.
void BuildTutorial(SceneObject& area)
{
    auto& game = area.Add("Game").With<Demonstration>();
    TutorialBuilder tutorial(area);
    auto tapSquare = [&](Vec2i at) {
        // Turns a place on the board into one in the area. This holds only for the board at its
        // normal scale, so a square must be tapped before LookCloser.
        tutorial.Press(boardAt + BoardView::PlaceOf(at) * boardScale)
            .Call([&game, at] { game.Select(at); })
            .Lift();
    };
    // The defaults are for the large keypad; a page with the notes button has to pass the place
    // and scale of the small one.
    auto tapDigit = [&](int digit, Vec2 at = keypadAt, float scale = keypadScale) {
        tutorial.Press(at + SudokuNumbers::PlaceOf(digit) * scale)
            .Call([&game, digit] { game.SetValue(digit); })
            .Lift();
    };

    tutorial.Page("Every digit once.", "Each row, column and box holds the digits 1 to 9.")
        .Start([&game] { game.Start(false); })
        .Wait(0.5);
    tapSquare({4, 4});
    tapDigit(5);

    tutorial.Page("Tap a square, then a digit.", "A wrong one costs a heart.").Start([&game] {
        game.Start(false);
    });
    tapSquare({6, 1});
    // The 2 is wrong and costs a heart. The pause lets that be seen before the right digit, 6,
    // follows.
    tapDigit(2);
    tutorial.Wait(0.6);
    tapDigit(6);

    tutorial.Page("Not sure yet?", "Note the digits that could fit.").Start([&game] { game.Start(true); });
    tapSquare({3, 3});
    // Waits until the zoom has ended before the finger moves on.
    tutorial.Call([&game] { game.LookCloser(); }).Wait(zoomTime);
    tutorial.Press(notesAt).Call([&game] { game.SetNotes(); }).Lift();
    tapDigit(5, smallKeypadAt, smallKeypadScale);
    tapDigit(9, smallKeypadAt, smallKeypadScale);
}

}  // namespace lumidor::sudoku
