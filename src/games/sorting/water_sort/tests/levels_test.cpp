/*
 * Checks the stored levels, the chooser, the hint search and the variants against each other
 * without playing a game. Stored levels become boards that GetSolutionInternal solves, and the
 * depths it finds are compared with the stored ones or with known numbers. The variants are tested
 * on a settings set of their own, where values are written by index and read back through the
 * methods the game uses.
 */
#include "games/sorting/shared/tests/boards.h"
#include "games/sorting/shared/tests/errors.h"
#include "games/sorting/water_sort/level_loader.h"
#include "games/sorting/water_sort/solution.h"
#include "games/sorting/water_sort/variants.h"
#include "ui/tests/ui_test.h"

namespace lumidor::water_sort {
namespace {

using namespace sorting;

constexpr Difficulty difficulties[] = {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard,
                                       Difficulty::ExtraHard};

struct WaterLevels : UiTest {
    Errors errors;
};

TEST_F(WaterLevels, TheStoredMoveBeginsAShortestSolution)
{
    WaterSortLevelLoader loader(10, Difficulty::Medium, false, {}, -1);
    float difficulty = 0;
    // Takes a sample of the levels; the exchange below keeps the difficulty of the previous one,
    // so the samples must not get easier as the ids rise.
    for (int id = 0; id < WaterSortLevel::numStored; id += 1326) {
        const WaterSortLevel& level = *loader.GetLevel(id);
        EXPECT_GE(level.difficulty, std::exchange(difficulty, level.difficulty));
        // Stored moves count bottles from the last one: with N() at 8, a stored 2 is bottle 5.
        int last = level.N() - 1;
        Board board =
            After(level.OpeningBoard(), {last - level.bestFirstMoveFrom, last - level.bestFirstMoveTo});
        // A move that begins a shortest solution leaves exactly one move less. The approach
        // alternates between 0 and 1, so both kinds of solver are compared with the stored depth.
        EXPECT_EQ(GetSolutionInternal(board, id / 1326 % 2).solutionMinDepth, level.solutionMinDepth - 1)
            << id;
    }
    EXPECT_EQ(loader.GetLevelSafe(WaterSortLevel::numStored), nullptr);
}

// The chooser reports when it has to search far.
TEST_F(WaterLevels, OnEveryCurveLevelsFitTheirNumberAndDontComeTwice)
{
    LevelPreferences preferences;
    for (auto difficulty : difficulties) {
        for (int curve = 1; curve <= WaterSortLevelLoader::LastCurve(difficulty); ++curve) {
            WaterSortLevelLoader chooser(curve, difficulty, false, {}, 3);
            EXPECT_EQ(chooser.NumLevels(), 1500);
            std::set<int> ids;
            // Curves divisible by ten are followed far, the others for 16 levels only. After 16
            // the steps are 313, 610 and so on to 1798, which also covers numbers beyond the 1500
            // of NumLevels.
            for (int number = 0; number < (curve % 10 ? 16 : 2000); number += number < 16 ? 1 : 297) {
                WaterSortLevel level = chooser.GetLevel(number, preferences, false);
                EXPECT_TRUE(ids.insert(level.id).second);
                EXPECT_TRUE(preferences.SizeOk(level.N(), number, difficulty, curve)) << level.id;
            }
        }
    }
}

TEST_F(WaterLevels, HintsSpareTheEmptyExtraBottleOnlyInTheNewerApproaches)
{
    Board board = BoardOf("1020 2120 1012 - -", 4);
    constexpr int without = 13, with = 12;
    // The extra bottle saves a move here, so the depth tells whether it was used: approaches 0 to
    // 2 find 12, while -1, 3 and 4 leave it alone and need 13.
    for (int approach = -1; approach < 5; ++approach)
        EXPECT_EQ(GetSolutionInternal(board, approach).solutionMinDepth,
                  approach >= 0 && approach < 3 ? with : without);
    // Both other bottles are full, so nothing can move without the extra one, and the search must
    // be repeated with it.
    EXPECT_TRUE(GetSolutionInternal(BoardOf("0101 1010 -", 4), -1).HasSolution());
}

TEST_F(WaterLevels, AHintComesEvenWhereThereAreTooManyPositionsToSearch)
{
    WaterSortLevelLoader loader(10, Difficulty::Medium, false, {}, -1);
    Board board = loader.GetLevel(WaterSortLevel::numStored - 1)->OpeningBoard();
    board.back().numUnlockedSegments = 4;
    // Only the existence of a solution is checked, because the narrow search doesn't promise a
    // shortest one.
    EXPECT_TRUE(GetSolutionInternal(board, 1).HasSolution());
}

TEST_F(WaterLevels, VariantsGiveCurvesLimitsAndHiddenLevels)
{
    AbSettings set("test_ab", "test", Variants::experiments.ranges,
                   {.deprecated = Variants::experiments.deprecated, .randomizeIfNothingSaved = false});
    Variants medium(set, Difficulty::Medium), hard(set, Difficulty::Hard);
    medium.Set(AbIndexes::CurveMedium, 11);
    medium.Set(AbIndexes::LevelCountLimitMedium, 6);
    medium.Set(AbIndexes::CurveHard, 3);
    // Variant 11 gives curve 11 + 8 = 19, on which limit variant 6 still means 700. CurveHard 3
    // was set through `medium` and is read through `hard`, as both share one set. With no variant
    // for hiding, the older default of 4 holds.
    EXPECT_EQ(std::tuple(medium.DifficultyCurve(), medium.LevelCountLimit(), hard.DifficultyCurve(),
                         medium.HideEveryN()),
              std::tuple(19, 700, 15, 4));

    // Lost variants: never hiding, no restart button, no question before an unlock.
    medium.Set(AbIndexes::HiddenLevelsFrequencyOld, 8);
    medium.SetShowRestartButton(false);
    medium.SetShowUnlockConfirmation(false);
    // The outcome is partly drawn at random, but the newer table for hiding has only entries from
    // 4 to 7, so the check holds for each draw.
    medium.Adjust();
    EXPECT_LT(medium.HideEveryN(), 10);
    EXPECT_TRUE(medium.ShowRestartButton() && medium.ShowUnlockConfirmation());
}

TEST_F(WaterLevels, TheChooserKeepsToItsTables)
{
    EXPECT_TRUE(LevelPreferences{.earlyMediumLimit = 4}.SizeOk(8, 3, Difficulty::Medium, 20));
    EXPECT_FALSE(LevelPreferences{.earlyMediumLimit = 0}.SizeOk(8, 3, Difficulty::Medium, 20));
    EXPECT_FALSE(LevelPreferences{.earlyMediumLimit = 19}.SizeOk(8, 3, Difficulty::Medium, 17));
    // Only the part above 200 shrinks: 200 + 200 * 0.8 = 360.
    EXPECT_EQ((HiddenLevelShift{200, .8f}.Apply(400)), 360);
}

}  // namespace
}  // namespace lumidor::water_sort
