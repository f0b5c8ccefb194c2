/*
 * Runs the loader on the real level files: that each variant has its files, that stored solutions
 * match the solver's, and that levels grow harder without repeats. Further tests damage files,
 * compare boards for likeness and switch experiment settings. Several loaders made one after the
 * other share what they remember, which one test relies on and clears in between.
 */
#include "games/paths/fill/solver.h"
#include "games/paths/fill/variants.h"
#include "games/paths/shared/tests/long_run.h"
#include "ui/tests/ui_test.h"

namespace lumidor::fill {
namespace {

using enum Difficulty;
struct FillLoader : UiTest {};

TEST_F(FillLoader, EveryVariantFindsItsFiles)
{
    for (int altDiffN : {-1, 1, 2, 3}) {
        for (int section = 0; section < LevelSet::numSections; ++section)
            EXPECT_TRUE(Resources::Has(LevelSet{altDiffN}.PackName(section)));
        for (auto difficulty : {Easy, Medium, Hard, ExtraHard})
            for (int curve = 0; curve <= 24; ++curve)
                EXPECT_TRUE(Resources::Has(LevelSet{altDiffN}.RangesName(difficulty, curve)));
    }
}

TEST_F(FillLoader, TheSolverFindsWhatThePackWithSolutionsStores)
{
    FillLevelLoader with({.altDiffN = 1}), without({.altDiffN = 3});
    for (int id : {0, 1735, 1736, 14000, 14001, 27764}) {
        auto &stored = *with.GetLevelSafe(id), &bare = *without.GetLevelSafe(id);
        EXPECT_TRUE(stored.IsSound() && bare.solution.empty());
        // Demands the very same line, not just a valid one. It therefore breaks when the solver
        // tries its directions in another order.
        EXPECT_EQ(FindSolution(bare), stored.solution);
        // The bare level has no solution to count from, yet must give the same number.
        EXPECT_EQ(bare.NumZigs(), stored.NumZigs());
    }
    // Ids start at 0, so 27764 is the last of 27765 levels.
    EXPECT_FALSE(with.GetLevelSafe(27765));
    auto lastPack = LoadLevels(Resources::Folder() + "/108_FILL/levels_all_ad1_15.bytes", true, true);
    // Ids run on through the packs, while an index starts again in each: 27764 - 1724 = 26040,
    // which is fifteen packs of 1736 levels. The ids 1735 and 1736 above lie on either side of the
    // first such border.
    EXPECT_EQ(lastPack.at(1724).solution, with.GetLevelSafe(27764)->solution);
}

TEST_F(FillLoader, LevelsGetHarderAndDoNotRepeat)
{
    for (auto difficulty : {Easy, ExtraHard}) {
        FillLevelLoader loader({.difficulty = difficulty});
        paths::LongRun run;
        // Takes a hundred levels in a row from one loader. The sum of the three counters below
        // must be 0.
        run.Add(
            100, [&](int number) -> auto& { return loader.GetLevel(number, {}); });
        EXPECT_EQ(run.repeats + run.errors + run.notHarder, 0);
    }
}

TEST_F(FillLoader, RemembersItsChoicesBeyondItsOwnLife)
{
    // Each call makes a loader and drops it, so whatever carries over is kept outside the object.
    auto choose = [] { return FillLevelLoader({.difficulty = Hard}).GetLevel(5, {}).id; };
    int first = choose();
    EXPECT_NE(choose(), first);
    FillLevelLoader({.difficulty = Hard}).ResetProgressForDiff();
    // The choice depends on nothing but the remembered levels: once they are cleared, the first id
    // comes back.
    EXPECT_EQ(choose(), first);
}

TEST_F(FillLoader, DamagedFilesGiveTheNextBestLevel)
{
    ReportLines log;
    // Three bytes replace the content of each file. The loader then gives up curve 3 for 0, and
    // the id may be up to 4 away from 1696.
    for (auto name : {"108_FILL/levels_all_0", "108_FILL/levels_easy_3", "108_FILL/levels_easy_0"})
        Resources::Provide(name, {1, 2, 3});
    EXPECT_NEAR(FillLevelLoader({.difficultyCurve = 3}).GetLevel(0, {}).id, 1696, 4);
    EXPECT_THAT(log, testing::Contains(testing::HasSubstr("switching diffCurve to 0")));
}

TEST_F(FillLoader, AMirrorImageCountsAsMostAlike)
{
    // Turned by half, the hole at the top right lands at the bottom left, as in the first board
    // below. The others are less and less alike, down to one of another size.
    auto past = FillLevel::Parse("S..# .... ....");
    for (auto [rows, score] : {std::pair{"S... .... #...", 142},
                               {"S... .#.. ....", 42},
                               {"S... .##. ....", 25},
                               {"S.. ... ...", 9}})
        EXPECT_EQ(FillLevelLoader::GetSimilarityScore(FillLevel::Parse(rows), past, -1), float(score) * 1.5f)
            << rows;
}

TEST_F(FillLoader, NewerVariantsFallBackOnOlderOnes)
{
    // Nothing is saved and nothing is drawn at random, so the curve starts at a known 0.
    AbSettings values("ab", "ab", Variants::experiments.ranges,
                      {.deprecated = Variants::experiments.deprecated, .randomizeIfNothingSaved = false});
    Variants variants(values, ExtraHard);
    EXPECT_EQ(variants.DifficultyCurve(), 0);
    variants.SetDifficultyCurve(24);
    // The stored number differs from the curve, so code that reads the setting directly must not
    // take one for the other.
    EXPECT_EQ(values.GetAbSetting(21), 28);
    values.OverrideValue(17, 2);
    EXPECT_EQ(variants.AltDiffN(), 2);
    variants.SetAltDiff(0);
    // Setting 0 reads back as -1, the value that stands for no alternative set in this class.
    EXPECT_EQ(variants.AltDiffN(), -1);
    for (bool on : {true, false}) {
        variants.SetHintEveryMaxAdd(on);
        variants.SetUseNewStuckCheckAlways(on);
        EXPECT_EQ(variants.HintsComeMoreRarely(), on);
        // The second switch works in reverse: turning the new check on means that the solution is
        // no longer consulted.
        EXPECT_NE(variants.StuckCheckUsesSolution(), on);
    }
}

}  // namespace
}  // namespace lumidor::fill
