#include "games/race/backgammon/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/race/backgammon/board_view.h"
#include "games/race/backgammon/geometry.h"

namespace lumidor::backgammon {
namespace {

constexpr float scale = 0.62f;

// RED rolls, selects the piece on `from` and makes its first play.
void ShowPlay(TutorialBuilder& tutorial, BoardView& view, BackgammonBoard board, DicesState roll, int from)
{
    board.dice = roll;
    auto play = board.LoadPlaysForPilon(from).front();
    auto placeOf = [](int pilon) {
        return TutorialBuilder::boardAt +
               (pilon == noPilon ? PlaceOfTray(Player::RED) : PlaceOnPilon(pilon, 180)) * scale;
    };
    auto offer = [&](Offer shown) { return [&view, board, shown] { view.ShowOffer(board, shown); }; };
    auto selectable = board.GetPilonsAvailableForSelection();

    tutorial.Start([&view, board] {
        view.ShowOffer(board, {});
        view.pieces->Show(board);
        view.dices->StopAllRoutines();
        view.dices->ConfigureDicesForPlayer(Player::RED);
        view.dices->StartRoutine(view.dices->RollCo(board.dice, false));
    });
    tutorial.Wait(1.4).Call(offer({selectable})).Wait(0.4).Press(placeOf(from));
    tutorial.Call(offer({selectable, play.pieceTarget, board.LoadPlaysForPilon(from)})).Lift().Wait(0.6);
    tutorial.Press(placeOf(play.pilonDestiny())).Call(offer({}));
    board.Apply(play);
    tutorial.Call([&view, board, play] {
        view.pieces->Move(board, play.pieceTarget, 0.5f);
        for (auto hit : board.center) view.pieces->Move(board, hit, 0.5f, 0.45f);
        view.dices->ShowUsed(board.dice);
    });
    tutorial.Lift().Wait(1.2);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& view = area.Add("Board", {.at = TutorialBuilder::boardAt, .scale = scale}).With<BoardView>();
    TutorialBuilder tutorial(area);

    tutorial.Page("Move by the dice.", "Your pieces go around to your home, at the lower right.");
    ShowPlay(tutorial, view, BackgammonBoard::Opening(), {3, 1}, 0);
    tutorial.Page("Hit a single piece.", "It has to start again. Two or more block their point.");
    ShowPlay(tutorial, view,
             BackgammonBoard::Of({{2, 2}, {11, 5}, {16, 3}, {18, 5}, {6, -1}, {5, -5}, {7, -4}, {12, -5}}),
             {4, 3}, 2);
    tutorial.Page("All at home? Bear off!", "The first to take all fifteen off the board wins.");
    ShowPlay(tutorial, view,
             BackgammonBoard::Of({{18, 3}, {19, 2}, {21, 4}, {23, 2}, {1, -4}, {3, -5}, {4, -3}}), {6, 6},
             18);
}

}  // namespace lumidor::backgammon
