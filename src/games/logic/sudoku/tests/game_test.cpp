/*
 * Plays the whole game through taps and reads the result back from the screen, the statistics and
 * the game's description of itself. The fixture starts the game, takes the board from that
 * description and lets the reasoning solver find the missing digits, so no test depends on which
 * puzzle was dealt. Smaller tests for the timeline script, the board's counts and the paths of the
 * win animation follow and need no running game, except the one for the script.
 */
#include "games/logic/sudoku/game.h"

#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/logic/shared/toolbox/timeline_loop.h"
#include "games/logic/sudoku/grid.h"
#include "games/logic/sudoku/making/reasoning.h"
#include "games/logic/sudoku/win_animation.h"

namespace lumidor::sudoku {
namespace {

struct SudokuGame : HostTest {
    SudokuGame()
    {
        GameCatalog::Add(TheGame());
        Start("59_SUDOKU");
        app->RunFor(1);
    }
    Grid Shown()
    {
        auto state = Game().DescribeState();
        // The first line of the description holds the lives and such; the board begins after it.
        return GridOf(state.substr(state.find('\n')));
    }
    // The digits that are missing, each with its square.
    std::vector<std::pair<Vec2i, int>> Missing()
    {
        Grid shown = Shown(), solution = SolveByReasoning(shown);
        std::vector<std::pair<Vec2i, int>> missing;
        for (Vec2i at : allSquares)
            if (shown[at] == 0) missing.emplace_back(at, solution[at]);
        return missing;
    }
    void Enter(Vec2i at, int digit)
    {
        TapOn(NameOf(at));
        TapOn("Digit" + std::to_string(digit));
    }
    bool Sees(const std::string& text)
    {
        auto things = WhatIsVisible();
        return std::any_of(things.begin(), things.end(), [&](auto& thing) { return thing.text == text; });
    }
    std::string Solved()
    {
        auto statistics = Statistics::GetStatistics(TheGame().info, Difficulty::Medium);
        // Joins the first two statistics only. The streak is the third and is looked at
        // separately.
        return statistics.empty() ? "" : statistics[0].ToString() + " " + statistics[1].ToString();
    }
};

TEST_F(SudokuGame, IsSolvedByTapsAndGoesOnWithTheNextPuzzle)
{
    auto missing = Missing();
    EXPECT_TRUE(Sees(Format("{0} to go", missing.size())));
    for (auto [at, digit] : missing) Enter(at, digit);
    EXPECT_TRUE(Sees("0 to go"));
    EXPECT_FALSE(Game().canTap()) << "the board celebrates";
    // Read before the celebration has run, because the win must already be counted when the last
    // digit is placed.
    auto statistics = Statistics::GetStatistics(TheGame().info, Difficulty::Medium);
    EXPECT_EQ(statistics.at(2).ToString(), "Current streak:1") << "the app may be closed meanwhile";
    // The animation reaches its last square after 80 steps of 0.018 seconds, about 1.5 seconds, so
    // 4 are ample.
    app->RunFor(4);
    EXPECT_TRUE(Sees("New game"));
    EXPECT_EQ(Solved(), "Puzzles solved:1 Percentage success:100%");

    TapOn("New game");
    app->RunFor(1);
    EXPECT_TRUE(Game().canTap());
    EXPECT_GT(Missing().size(), 30u);
}

TEST_F(SudokuGame, AnotherLifeTakesTheFailureBack)
{
    TokenManager::Instance().SetTokenCount(1);
    auto [at, digit] = Missing()[0];
    int wrong = digit == 1 ? 2 : 1;
    // The lives go from 2 to 1, to 0 and then below 0, which loses the game only at the third
    // wrong digit.
    for (int i = 0; i < 3; ++i) Enter(at, wrong);
    app->RunFor(1.5);
    EXPECT_EQ(Solved(), "Puzzles solved:0 Percentage success:0%");
    TapOn("SaveMe");
    app->RunFor(1);
    // The failure is no longer counted, and without a finished game there is no percentage.
    EXPECT_EQ(Solved(), "Puzzles solved:0 Percentage success:–");
    EXPECT_THAT(Game().DescribeState(), testing::StartsWith("lives 1,"));
    Enter(at, digit);
    EXPECT_EQ(Shown()[at], digit);
}

TEST_F(SudokuGame, TimelineScriptGoesBackToAStep)
{
    // The markers are out of order on purpose. By time they are 0, 3 and 6, so step 1 begins at 3,
    // whereas the list as it stands would give 0.
    auto& timeline =
        Game().object.With<Timeline>(Film{.seconds = 9, .markers = {{6, "c"}, {0, "a"}, {3, "b"}}});
    Game().object.With<SudokuTimelineScript>(timeline).loop(1);
    EXPECT_TRUE(timeline.IsPlaying());
    EXPECT_EQ(timeline.TimeAt(), 3);
}

TEST(SudokuBoard, CountsEmptySquaresAroundOne)
{
    // Rows are listed from the top, and squares after the end of the text stay empty. The top left
    // square has 2 digits in its row, 4 in its column and 3 in its box, which leaves 7, 5 and 6
    // empty.
    Grid givens = GridOf("12....... 3........ ......... 4........ 5");
    Board board(givens, givens);
    EXPECT_EQ(board.GetEmptyCellCountInRow({0, 8}), 7);
    EXPECT_EQ(board.GetEmptyCellCountInColumn({0, 8}), 5);
    EXPECT_EQ(board.GetEmptyCellCountIn3x3({0, 8}), 6);
}

TEST(SudokuWinAnimation, VisitsEverySquareStepByStep)
{
    for (auto& path : {WinAnimation::Spiral(), WinAnimation::Snake()}) {
        // As many different squares as the board has means that none is missed or visited twice.
        EXPECT_EQ(std::set<Vec2i>(path.begin(), path.end()).size(), allSquares.size());
        for (std::size_t i = 1; i < path.size(); ++i) EXPECT_EQ(Distance(path[i], path[i - 1]), 1) << i;
        EXPECT_EQ(path.back(), (Vec2i{8, 8}));
    }
}

}  // namespace
}  // namespace lumidor::sudoku
