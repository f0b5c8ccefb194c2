/*
 * Builds the two pages of the tutorial as a script of timed steps over a small board. The rounds
 * are played to their end while the script is being built, with the same rules as the game; the
 * steps only show the results later. That is why they capture rounds, merges and falls by value,
 * while the view is captured by reference and has to outlive the script.
 */
#include "games/numbers/number_drop/tutorial.h"

#include "gameframework/tutorial/tutorial_builder.h"
#include "games/numbers/number_drop/board_view.h"
#include "models/minigame_settings.h"
#include "platform/scene/object.h"

namespace lumidor::number_drop {
namespace {

constexpr float scale = 0.67f;
constexpr int rows = 3;

Round LessonRound(bool autoFall, const std::vector<int>& lowestRows, int currentBlockThatDropping)
{
    Round round({.rows = rows, .autoFall = autoFall});
    // The list runs from the lowest row upwards, left to right: entry 7 goes to column 2 of the
    // second row from below, which is row 1 of 3.
    for (int i = 0; i < std::ssize(lowestRows); ++i)
        round[{i % columns, rows - 1 - i / columns}] = lowestRows[i];
    round.currentBlockThatDropping = currentBlockThatDropping;
    round.lastDropCol = columns / 2;
    round.nextPreviewBlocks = {1};
    return round;
}

void Sink(TutorialBuilder& tutorial, BoardView& view, Round& round, float toRow, float seconds)
{
    // Sixty steps a second, so 0.15 seconds make 9. A time under a sixtieth of a second would give
    // no steps and a division by zero.
    int steps = int(seconds * 60);
    float step = (toRow - round.flightRow) / steps;
    for (int i = 0; i < steps; ++i) {
        round.flightRow += step;
        // The copy of the round keeps this step's flightRow; a reference would show the last one
        // in all steps.
        tutorial.Call([&view, round] { view.ShowFlight(round); }).Wait(seconds / steps);
    }
}

void PlayDrop(TutorialBuilder& tutorial, BoardView& view, Round round, int column)
{
    tutorial.Start([&view, round] { view.Show(round); }).Wait(0.3);
    if (round.settings.autoFall) Sink(tutorial, view, round, -0.6f, 1);
    round.lastDropCol = column;
    // The view's place is in its own measure, so it is scaled to the board and then to the lesson.
    tutorial.Press(TutorialBuilder::boardAt + view.PlaceOf(column, 0) * view.object.Scale().x * scale)
        .Call([&view, round] {
            view.ShowFlight(round);
            if (!round.settings.autoFall) view.ShowGhost(round);
        });
    tutorial.Wait(0.4).Lift();
    Sink(tutorial, view, round, float(round.LandingRow(column)), 0.15f);
    // Land runs here, during building, and changes the round that the loop below goes on with.
    tutorial.Call([&view, cell = round.Land()] { view.ShowLanding(cell); }).Wait(0.3);
    while (auto merge = round.FindMerge()) {
        round.Apply(*merge);
        tutorial.Call([&view, merge] { view.ShowPull(*merge); }).Wait(0.2);
        // The power is read after Apply and before DropBlocks, while the merged block is still at
        // the centre.
        tutorial.Call([&view, merge, power = round[merge->centre]] { view.ShowMerged(*merge, power); })
            .Wait(0.25);
        tutorial.Call([&view, falls = round.DropBlocks()] { view.ShowFalls(falls); }).Wait(0.35);
    }
    tutorial.Wait(0.8);
}

}  // namespace

void BuildTutorial(SceneObject& area)
{
    bool autoFall = MinigameSettings::Instance().NumberDropAutoFall;
    auto& view =
        area.Add("Lesson", {.at = TutorialBuilder::boardAt, .scale = scale}).Add("Board").With<BoardView>();
    // The 4 dropped on column 1 meets a 4 and makes an 8, which rests between 16 and 32, so the
    // first page shows a single merge.
    Round first = LessonRound(autoFall, {4, 2, 5, 3, 0}, 2);
    view.Show(first);
    TutorialBuilder tutorial(area);

    tutorial.Page("Tap a column to drop the block.", "Equal numbers that touch become one.");
    PlayDrop(tutorial, view, first, 1);
    tutorial.Page("Merges run on in chains.",
                  autoFall ? "It ends when a column is full." : "It ends when the board is full.");
    // The dropped 4 lands between two 4s and makes 16. Beneath it lies a 16, which gives 32, and
    // beside that a 32, which gives 64.
    PlayDrop(tutorial, view, LessonRound(autoFall, {1, 6, 5, 4, 1, 0, 0, 2, 0, 2}, 2), 3);
}

}  // namespace lumidor::number_drop
