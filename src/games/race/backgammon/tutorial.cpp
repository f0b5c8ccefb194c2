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
    auto play = board.LoadPlaysForPilon(from).front();
    auto placeOf = [&](int pilon) {
        return TutorialBuilder::boardAt +
               (pilon == noPilon ? PlaceOfTray(board.currentPlayer) : PlaceOnPilon(pilon, 180)) * scale;
    };
    auto offer = [&](Offer shown) { return [&view, board, shown] { view.ShowOffer(board, shown); }; };
    auto selectable = board.GetPilonsAvailableForSelection();

    tutorial.Start([&view, board] {
        view.ShowOffer(board, {});
        view.pieces->Show(board);
        view.dices->StopAllRoutines();
        view.dices->ConfigureDicesForPlayer(board.currentPlayer);
        view.dices->StartRoutine(view.dices->StartDicesRoll(board.dice));
    });
    tutorial.Wait(1.4).Call(offer({selectable})).Wait(0.4).Press(placeOf(from));
    tutorial.Call(offer({selectable, play.pieceTarget, board.LoadPlaysForPilon(from)})).Lift().Wait(0.6);
    tutorial.Press(placeOf(play.pilonDestiny())).Call(offer({}));
    board.Apply(play);
    tutorial.Call([&view, board, play] {
        view.pieces->Move(board, play.pieceTarget, 0.5f);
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
    // BLUE shows it: at RED's tray the hand would cover the caption.
    auto late = BackgammonBoard::Of({{5, -3}, {4, -2}, {2, -4}, {0, -2}, {22, 4}, {20, 5}, {19, 3}});
    late.currentPlayer = Player::BLUE;
    ShowPlay(tutorial, view, late, {6, 6}, 5);
}

}  // namespace lumidor::backgammon
