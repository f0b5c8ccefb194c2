/*
 * Builds three pages, each with a short text and a move that RED plays on a small board.
 * BuildTutorial() makes one board view, and ShowMove() queues the steps for it: set up and roll,
 * light up the pieces, press, move, then show the result. The moves are worked out while the pages
 * are built; the queued steps only play them.
 */
#include "games/race/ludo/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "gameframework/widgets/die.h"
#include "games/race/ludo/board_view.h"
#include "games/race/ludo/geometry.h"
#include "models/minigame_settings.h"

namespace lumidor::ludo {
namespace {

constexpr float scale = TutorialBuilder::boardScale;

// RED rolls this value and moves its first piece.
void ShowMove(TutorialBuilder& tutorial, BoardView& view, Board board, int value)
{
    Piece piece{Player::RED, 0};
    auto way = board.Way(piece, value);
    // The steps run later, so they copy the board. The view is held by reference and must outlive
    // them.
    tutorial.Start([&view, board, value] {
        view.StopAllRoutines();
        view.Show(board);
        view.SetInteractable({});
        view.HideDice();
        view.ShowDice(Player::RED, 1);
        view.dice().Roll(value, BoardView::diceRollDuration);
    });
    tutorial.Wait(0.9).Call(
        [&view, movable = board.Movable(Player::RED, value)] { view.SetInteractable(movable); });
    tutorial.Wait(0.4).Press(TutorialBuilder::boardAt + PlaceOf(board, piece) * scale);
    tutorial.Call([&view, board, piece, way] {
        view.SetInteractable({});
        // A piece without a square is still in the yard, so it comes out by its own routine
        // instead of walking.
        view.StartRoutine(board.SlotOf(piece) ? view.MoveCo(board, piece, way, 1, [](Slot) {})
                                              : view.UnlockPieceRoutine(board, piece));
    });
    // Changes the local board only after the steps above have copied it: they show it before the
    // move, the next step after it.
    auto killed = board.Move(piece, value);
    tutorial.Lift().Wait(0.5).Call([&view, board, killed] {
        view.Arrange(board);
        for (Piece victim : killed) view.ReturnSpawn(victim, 1);
    });
    // A captured piece gets another second for its way back.
    tutorial.Wait(killed.empty() ? 0.8 : 1.8);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& view = area.Add("Board", {.at = TutorialBuilder::boardAt, .scale = scale}).With<BoardView>();
    view.object.With<SortingGroup>();  // keeps the pieces below the hand
    TutorialBuilder tutorial(area);
    constexpr int yard = -1, home = pathLength - 1;

    tutorial.Page("A six brings a token out.", "After a six, you roll again.");
    ShowMove(tutorial, view, {}, six);
    tutorial.Page("Land on a token to capture it.", "It goes back to its yard. Stars are safe.");
    // RED's 15 + 3 = 18 is where BLUE's 44 stands: 44 + 26 - 52 = 18.
    ShowMove(tutorial, view, Board::Of({15, yard, yard, yard}, {44, 8, yard, yard}), 3);
    // Read while the pages are built. Either branch adds one page, which keeps the total at
    // numTutorialPages.
    if (MinigameSettings::Instance().LudoFourToWin) {
        tutorial.Page("Bring all four home to win.", "The last step takes the exact number.");
        ShowMove(tutorial, view, Board::Of({home - 2, home, home, home}, {home, 30, 12, yard}), 2);
    } else {
        tutorial.Page("Bring one token home to win.", "The last step takes the exact number.");
        ShowMove(tutorial, view, Board::Of({home - 2, 20, yard, yard}, {30, 12, yard, yard}), 2);
    }
}

}  // namespace lumidor::ludo
