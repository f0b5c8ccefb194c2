#include "games/logic/sudoku/game.h"

#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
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
        return statistics.empty() ? "" : statistics[0].ToString() + " " + statistics[1].ToString();
    }
};

TEST_F(SudokuGame, IsSolvedByTapsAndGoesOnWithTheNextPuzzle)
{
    for (auto [at, digit] : Missing()) Enter(at, digit);
    EXPECT_FALSE(Game().canTap()) << "the board celebrates";
    app->RunFor(4);
    EXPECT_TRUE(Sees("Next game"));
    EXPECT_EQ(Solved(), "Puzzles solved:1 Percentage success:100%");

    TapOn("Next game");
    app->RunFor(1);
    EXPECT_TRUE(Game().canTap());
    EXPECT_GT(Missing().size(), 30u);
}

TEST_F(SudokuGame, AnotherLifeTakesTheFailureBack)
{
    TokenManager::Instance().SetTokenCount(1);
    auto [at, digit] = Missing()[0];
    int wrong = digit == 1 ? 2 : 1;
    for (int i = 0; i < 3; ++i) Enter(at, wrong);
    app->RunFor(1);
    EXPECT_EQ(Solved(), "Puzzles solved:0 Percentage success:0%");
    TapOn("SaveMe");
    app->RunFor(1);
    EXPECT_EQ(Solved(), "Puzzles solved:0 Percentage success:–");
    EXPECT_THAT(Game().DescribeState(), testing::StartsWith("lives 1,"));
    Enter(at, digit);
    EXPECT_EQ(Shown()[at], digit);
}

// The finger may come down beside the square that is meant.
TEST_F(SudokuGame, TheSelectionFollowsASlidingFinger)
{
    Input::Press(0, CanvasToScreen({108, 384}));
    app->RunFor(0.1);
    EXPECT_THAT(Game().DescribeState(), testing::HasSubstr("selected A9"));
    Input::Move(0, CanvasToScreen({216, 492}));
    app->RunFor(0.1);
    EXPECT_THAT(Game().DescribeState(), testing::HasSubstr("selected B8"));
    Input::Move(0, CanvasToScreen({540, 1700}));
    Input::Lift(0);
    app->RunFor(0.1);
    EXPECT_THAT(Game().DescribeState(), testing::HasSubstr("selected B8")) << "it left the board";
}

TEST(SudokuWinAnimation, VisitsEverySquareStepByStep)
{
    for (auto& path : {WinAnimation::Spiral(), WinAnimation::Snake()}) {
        EXPECT_EQ(std::set<Vec2i>(path.begin(), path.end()).size(), allSquares.size());
        for (std::size_t i = 1; i < path.size(); ++i) EXPECT_EQ(Distance(path[i], path[i - 1]), 1) << i;
        EXPECT_EQ(path.back(), (Vec2i{8, 8}));
    }
}

}  // namespace
}  // namespace lumidor::sudoku
