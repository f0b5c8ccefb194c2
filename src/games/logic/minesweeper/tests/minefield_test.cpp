/*
 * Checks the mines, hints, floods, chords and saved form of a board without starting the game. The
 * helpers in proofs.h draw a board, dig first and then clear it in two independent ways: by
 * following the hints, and by trying all layouts that fit the numbers.
 */
#include "games/logic/minesweeper/saved_game.h"
#include "games/logic/minesweeper/tests/proofs.h"
#include "ui/tests/ui_test.h"

namespace lumidor::minesweeper {
namespace {

using Minefields = UiTest;  // with its clock, the mines follow the seed

TEST_F(Minefields, OpenAroundTheFirstDigAndNeedNoGuess)
{
    Random random(1);
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
        auto& settings = GetSettings(difficulty);
        for (int i = 0; i < 3; ++i) {
            auto [field, first] = DugAtRandom(settings.width, settings.height, settings.mineCount, random);
            EXPECT_EQ(field.NumMines(), settings.mineCount);
            // Four is the least: a corner and its three neighbours. A first dig elsewhere has more
            // of them.
            EXPECT_GE(field.Where(&Cell::revealed).size(), 4u);
            EXPECT_TRUE(IsClearedByHints(field, first, random));
            EXPECT_TRUE(LayoutSolver(field).Clears());
        }
    }
    // Both numbers are 1 and touch the same two covered squares, so the solver must give up.
    EXPECT_FALSE(LayoutSolver(Minefield::Of({"*.", "11"})).Clears());
}

// About one hard board in a hundred leads the solver to such a position when it plays turn by turn.
TEST_F(Minefields, GiveAHintWhereTheSolverSeesNoneInThePosition)
{
    // A position outside the grid stands for a first dig that nobody knows, so FindHint has only
    // the present position to go by.
    constexpr Vec2i unknown{-1, -1};
    Random random(1);
    for (int i = 0; i < 1000; ++i) {
        auto [field, first] = DugAtRandom(9, 10, 19, random);
        if (IsClearedByHints(field, unknown, random)) continue;
        EXPECT_TRUE(IsClearedByHints(field, first, random));
        return;
    }
    FAIL() << "No such board was drawn";
}

TEST_F(Minefields, KeepTheirMinesWhereNoBoardWithoutGuessingIsFound)
{
    auto field = Minefield::Covered(2, 3);
    // The first dig and its neighbours take four of six squares. A mine in either of the other two
    // gives the same numbers, so no layout avoids a guess, yet one mine must be placed.
    field.Generate(1, {0, 0});
    EXPECT_EQ(field.NumMines(), 1);
}

TEST_F(Minefields, FloodOverFlagsAndChordWhenTheFlagsAreComplete)
{
    auto field = Minefield::Of({"0f..*."});
    field.FinishFloods();
    EXPECT_EQ(field, Minefield::Of({"0001*."}));

    EXPECT_EQ(Minefield::Of({"F1."}).SquaresToChord({1, 0}), std::vector({Vec2i{2, 0}}));
    EXPECT_EQ(Minefield::Of({"*1f"}).SquaresToChord({1, 0}), std::vector({Vec2i{0, 0}}));
    // Two flags around a 1 are too many, so nothing is dug although covered squares remain. Below,
    // the first row has too few flags and the second has no covered square left.
    EXPECT_TRUE(Minefield::Of({"F1f", "..."}).SquaresToChord({1, 0}).empty());
    for (auto* row : {"*1.", "F11"}) EXPECT_TRUE(Minefield::Of({row}).SquaresToChord({1, 0}).empty()) << row;
}

TEST_F(Minefields, AreSavedSquareForSquare)
{
    StateForDiff state;
    state.boardState = Minefield::Of({"F.", "11"});
    // Fixes the saved form itself; a round trip alone would still pass if writing and reading
    // changed together.
    EXPECT_EQ(state.AllCells64(), "CCAAHJA4IABCKI4A");

    Random random(2);
    state.StartBoard(GetSettings(Difficulty::Hard));
    state.boardState = DugAtRandom(9, 10, 19, random).field;
    state.moveN = 1;
    state.numHintsRemaining = 7;
    auto read = FromJson<StateForDiff>(ToJson(state));
    EXPECT_EQ(read.boardState, state.boardState);
    EXPECT_EQ(ToJson(read), ToJson(state));

    // Cut off; a square outside the grid; a number that is wrong.
    for (auto* damaged : {"CCAAHJA4", "CC/AHJA4IABCKI4A", "CCAALJA4IABCKI4A"}) {
        // Damaged squares end the game in progress but must not cost the player the hints.
        read = Json::Of(state).Set("AllCells64", damaged).To<StateForDiff>();
        EXPECT_TRUE(read.gameIsFinished) << damaged;
        EXPECT_EQ(read.numHintsRemaining, 7) << damaged;
    }
    read = Json::Of(state).Set("totalFails", "x").To<StateForDiff>();
    EXPECT_TRUE(read.gameIsFinished);
    EXPECT_EQ(read.numHintsRemaining, 7);
}

}  // namespace

}  // namespace lumidor::minesweeper
