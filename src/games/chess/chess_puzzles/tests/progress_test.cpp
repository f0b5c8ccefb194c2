/*
 * Tests what a player keeps between puzzles: rating, hints, announced mates, the saved state and
 * the packed results. StateForDiff is driven as in play, with BeginPuzzle, Succeed or Fail, and
 * RetirePuzzle, and its fields are read afterwards. StateShared gathers results and theme times
 * across puzzles, and these must survive being written to text and read back.
 */
#include <gmock/gmock.h>

#include "foundation/tests/report_lines.h"
#include "games/chess/chess_puzzles/puzzles_db.h"
#include "games/chess/chess_puzzles/state_shared.h"

namespace lumidor::chess_puzzles {
namespace {

using enum Difficulty;

TEST(PuzzleRating, FollowsTimeHintsDifficultyAndExperience)
{
    struct Case {
        Difficulty difficulty;
        int ms, hints, done;
        bool succeeds;
        double change;
    };
    // 11'000 and 20'000 ms are the Easy and Medium target times when no variant is set. The fourth
    // case shows that a solved puzzle can still cost points, when it was very slow and needed a
    // hint.
    for (auto [difficulty, ms, hints, done, succeeds, change] : {
             Case{Easy, 11'000, 0, 0, true, 30.3},
             {Easy, 11'000, 0, 0, false, -111.2},
             {Hard, 0, 0, 0, true, 58.9},
             {Hard, 900'000, 1, 0, true, -16.8},
             {Medium, 20'000, 0, 41, true, 13.0},
         }) {
        StateForDiff state({1000, 0});
        state.timeSoFarOnThisPuzzleMs = ms;
        state.numHintsUsedThisPuzzle = hints;
        for (int i = 0; i < done; ++i) state.RetirePuzzle();
        if (succeeds)
            state.Succeed(difficulty, {});
        else
            state.Fail(difficulty, {});
        EXPECT_NEAR(state.userRating - 1000, change, 0.06) << ms;
        // Succeed and Fail add nothing to the recent puzzles, only RetirePuzzle does. The list
        // stops at 20, so 41 retired puzzles leave 20.
        EXPECT_EQ(int(state.recentPuzzles.size()), std::min(done, 20));
    }
    StateForDiff beginner(GetSettings(Easy));
    beginner.Fail(Easy, {});
    EXPECT_EQ(beginner.userRating, 350);
}

TEST(PuzzleHints, ComeAfterFiveSolvedPuzzlesAndThenEverySix)
{
    StateForDiff state(GetSettings(Hard));
    std::vector<int> gifts;
    for (int solved = 1; solved <= 18; ++solved) {
        int before = state.numHintsRemaining;
        state.Succeed(Hard, {});
        // Compares with the count just before, so the number of hints a player starts with does
        // not matter. Gifts come at 5, 5 + 6 and 11 + 6.
        if (state.numHintsRemaining > before) gifts.push_back(solved);
    }
    EXPECT_THAT(gifts, testing::ElementsAre(5, 11, 17));
}

TEST(PuzzleHeading, AnnouncesMatesUntilItsVariantStops)
{
    struct Case {
        int variant;
        Difficulty difficulty;
        int atFirst, afterAnotherKind;
    };
    // The numbers are the mate length announced, 0 for none. Variant 2 stops for good on Medium
    // but not on Easy, and Hard announces nothing even with variant 3.
    for (auto [variant, difficulty, atFirst, later] : {Case{0, Easy, 0, 0},
                                                       {1, Easy, 1, 0},
                                                       {2, Easy, 1, 1},
                                                       {2, Medium, 1, 0},
                                                       {3, Medium, 1, 1},
                                                       {3, Hard, 0, 0}}) {
        Variants variants;
        variants.values[int(AbIndexes::ExplainMates)] = variant;
        // One state for the three puzzles, since it has to remember that a puzzle without a mate
        // came between.
        StateForDiff state;
        auto announced = [&, difficulty = difficulty](PuzzleCompact puzzle) {
            state.BeginPuzzle(puzzle);
            return state.MateToAnnounce(difficulty, variants);
        };
        EXPECT_EQ(announced(SparePuzzle()), atFirst) << variant;
        EXPECT_EQ(announced({}), 0);
        EXPECT_EQ(announced(SparePuzzle()), later) << variant;
    }
}

TEST(PuzzleSave, ADamagedPuzzleIsDroppedAndTheCountersStay)
{
    StateForDiff state(GetSettings(Easy));
    state.BeginPuzzle(SparePuzzle());
    // Sets all 64 bits: a theme set that passed through a double on its way to text and back would
    // lose some.
    state.puzzle->themes = ~0ull;
    state.level = 7;
    std::string text = ToJson(state);
    // Squares count from a1 along the ranks, so 56 is a8 and 8 is a2.
    EXPECT_THAT(text, testing::HasSubstr(R"("Moves":[{"from":56,"to":8},)"));
    auto loaded = FromJson<StateForDiff>(text);
    loaded.Repair();
    // Repair must leave a sound state as it is, down to the same text.
    EXPECT_EQ(ToJson(loaded), text);

    // 200 lies outside the 64 squares. That costs the whole puzzle, while the rating is only
    // brought back to its upper limit and the level is untouched.
    loaded.puzzle->moves[3] = 200;
    loaded.userRating = 1e9;
    loaded.Repair();
    EXPECT_FALSE(loaded.puzzle);
    EXPECT_EQ(loaded.level, 7);
    EXPECT_EQ(loaded.userRating, 2500);
}

TEST(PuzzleResults, ArePackedInOrderAndRefusedWhenCutShort)
{
    StateShared shared;
    PuzzleCompact puzzle = SparePuzzle();
    shared.Add(puzzle, {11'000, false, 0}, 11'000);
    EXPECT_FLOAT_EQ(shared.themeStats[THEME_MATE].AverageTime(), 7);
    shared.Add(puzzle, {2000, true, 1}, 1505);
    // The mean of both results: 9.5 / 2 = 4.75.
    EXPECT_FLOAT_EQ(shared.themeStats[THEME_MATE].AverageTime(), (7 + 2.5f) / 2);

    std::string text = SerializeAllSolvedPuzzles(shared.allSolvedPuzzles);
    // Six bits to a character: 84 bits and two results of 48 make 180 bits, or 30 characters.
    EXPECT_EQ(text.size(), (30 + 30 + 24 + 2 * 48) / 6u);
    EXPECT_EQ(ToJson(DeserializeAllSolvedPuzzles(text)), ToJson(shared.allSolvedPuzzles));
    ReportLines log;
    // 20 characters hold 120 of the 180 bits.
    EXPECT_FALSE(DeserializeAllSolvedPuzzles(text.substr(0, 20)));
    EXPECT_FALSE(DeserializeAllSolvedPuzzles("//////"));
    // The last line logged belongs to the second text, as it was read last.
    EXPECT_THAT(log.back(), testing::HasSubstr("way too high"));
}

}  // namespace
}  // namespace lumidor::chess_puzzles
