/*
 * Builds three pages, each acting out a roll and a play on a small board. `ShowPlay` works out the
 * play at once, but hands the changes of the view to the tutorial as callbacks. These hold their
 * own copies of the board, because it moves on while the script is being built.
 */
#include "games/race/backgammon/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/race/backgammon/board_view.h"
#include "games/race/backgammon/geometry.h"
#include "platform/draw/graphic.h"

namespace lumidor::backgammon {
namespace {

constexpr float scale = 0.62f;

// The side to move rolls, selects the piece on `from` and makes its first play.
void ShowPlay(TutorialBuilder& tutorial, BoardView& view, BackgammonBoard board, DicesState roll, int from)
{
    board.dice = roll;
    // `from` needs at least one play with this roll. On the second page the 4 leads from 2 to 6,
    // onto BLUE's single piece; on the last a 6 bears off from 18.
    auto play = board.LoadPlaysForPilon(from).front();
    int count = board.Pilons[from].NumberOfPieces();
    Vec2 piece = GetPiecePositionOnPilon(from, count - 1, count);
    Vec2 target =
        play.playOnClearMode() ? PlaceOfTray(board.currentPlayer) : PlaceOnPilon(play.pilonDestiny(), 180);
    // The board is copied when `offer` is called, so the offers made before `Apply` show the
    // position before the play.
    auto offer = [&](Offer shown) { return [&view, board, shown] { view.ShowOffer(board, shown); }; };
    auto selectable = board.GetPilonsAvailableForSelection();

    tutorial.Start([&view, board] {
        view.ShowOffer(board, {});
        view.pieces->Show(board);
        view.dices->StopAllRoutines();
        view.dices->ConfigureDicesForPlayer(board.currentPlayer);
        view.dices->StartRoutine(view.dices->StartDicesRoll(board.dice));
    });
    // Piece positions are in the board's own units, so they are scaled and shifted to where the
    // hand works.
    tutorial.Wait(1.4).Call(offer({selectable})).Wait(0.4).Press(TutorialBuilder::boardAt + piece * scale);
    tutorial.Call(offer({selectable, play.pieceTarget, board.LoadPlaysForPilon(from)})).Lift().Wait(0.6);
    tutorial.Press(TutorialBuilder::boardAt + target * scale).Call(offer({}));
    board.Apply(play);
    tutorial.Call([&view, board, play] {
        view.pieces->Move(board, play.pieceTarget, 0.5f);
        // The boards shown here start with an empty bar, so whatever lies there now was hit by
        // this play.
        for (auto hit : board.boardCenter.pieces) view.pieces->Move(board, hit, 0.5f, 0.45f);
        view.dices->ShowUsed(board.dice);
    });
    tutorial.Lift().Wait(1.2);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& view = area.Add("Board", {.at = TutorialBuilder::boardAt, .scale = scale}).With<BoardView>();
    view.object.With<SortingGroup>();  // keeps the pieces below the hand
    TutorialBuilder tutorial(area);

    tutorial.Page("Move by the dice.", "Your pieces go around to your home, at the lower right.");
    ShowPlay(tutorial, view, BackgammonBoard::Opening(), {3, 1}, 0);
    tutorial.Page("Hit a single piece.", "It has to start again. Two or more block their point.");
    ShowPlay(tutorial, view,
             BackgammonBoard::Of({{2, 2}, {11, 5}, {16, 3}, {18, 5}, {6, -1}, {5, -5}, {7, -4}, {12, -5}}),
             {4, 3}, 2);
    tutorial.Page("All at home? Bear off!", "The first to take all fifteen off the board wins.");
    auto late = BackgammonBoard::Of({{18, 5}, {19, 2}, {21, 3}, {23, 1}, {1, -4}, {3, -5}, {4, -3}});
    ShowPlay(tutorial, view, late, {6, 6}, 18);
}

}  // namespace lumidor::backgammon
