/*
 * Builds a two-page lesson in which the two chains play by themselves on a small fixed board.
 * BuildTutorial makes one BoardView and one Line, and PlayChain queues the steps for each page as
 * callbacks. The board is worked out while the steps are queued, so each callback carries its own
 * copy of what it shows. The view and the line are held by reference and must outlive the steps.
 */
#include "games/numbers/merge_2248/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/numbers/merge_2248/board_view.h"
#include "platform/draw/line.h"
#include "platform/scene/object.h"

namespace lumidor::merge_2248 {
namespace {

constexpr float scale = 0.8f;
constexpr Vec2 boardAt = TutorialBuilder::boardAt - Vec2{0, 40};

Board LessonBoard()
{
    // Three rows of five, from the top row on. The chains in BuildTutorial depend on these values:
    // the first meets 2, 2, 2 and the second 1, 1, 2, 3, 3.
    constexpr int powers[] = {4, 2, 2, 6, 5, 1, 1, 5, 2, 4, 6, 4, 2, 3, 3};
    Board board({.rows = 3});
    for (int i = 0; i < std::ssize(powers); ++i) board.Put({i % columns, i / columns}, powers[i]);
    return board;
}

void PlayChain(TutorialBuilder& tutorial, BoardView& view, Line& line, const Chain& chain)
{
    Board board = LessonBoard();
    tutorial.Start([&view, &line, board] {
        view.Show(board);
        line.points.clear();
    });
    for (Chain drawn; Vec2i cell : chain) {
        // The pointer needs the board's scale and offset; the line hangs under the view and takes
        // the plain place.
        Vec2 at = boardAt + view.PlaceOf(cell) * scale;
        if (drawn.empty())
            tutorial.Wait(0.4).Press(at);
        else
            tutorial.MoveTo(at, 0.4);
        drawn.push_back(cell);
        tutorial.Call([&view, &line, board, drawn] {
            view.ShowChain(board, drawn);
            line.points.push_back(view.PlaceOf(drawn.back()));
        });
    }
    board.Merge(chain);
    tutorial.Wait(0.4).Call([&view, &line, board, chain] {
        view.ShowMerge(board, chain);
        line.points.clear();
    });
    // The fixed seed brings the same new blocks at every replay.
    Random random(1);
    auto falls = board.SpawnBlocksInternal(random, false);
    tutorial.Lift().Wait(0.3).Call([&view, board, falls] { view.ShowFalls(board, falls); }).Wait(1.2);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    auto& view = area.Add("Board", {.at = boardAt, .scale = scale}).With<BoardView>();
    auto& line = view.underlay.With<Line>(Palette::ink, BoardView::lineWidth);
    view.Show(LessonBoard());
    TutorialBuilder tutorial(area);

    tutorial.Page("Link equal numbers.", "Diagonal neighbours count too.");
    PlayChain(tutorial, view, line, {{1, 0}, {2, 0}, {3, 1}});
    tutorial.Page("After a pair, you may double.", "It ends when no equal numbers touch.");
    PlayChain(tutorial, view, line, {{0, 1}, {1, 1}, {2, 2}, {3, 2}, {4, 2}});
}

}  // namespace lumidor::merge_2248
