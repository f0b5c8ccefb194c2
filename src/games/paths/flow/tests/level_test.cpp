/*
 * Checks levels, their scores and the stored files. The first tests work on tiny boards whose
 * values can be worked out by hand; the later ones load the real set, lists and ranges, so they
 * also fail when those files no longer fit the code. The last one follows how settings, overrides
 * and values set by hand take precedence over one another.
 */
#include "games/paths/flow/making/cover_counter.h"
#include "games/paths/flow/variants.h"
#include "games/paths/shared/tests/long_run.h"
#include "ui/tests/ui_test.h"

namespace lumidor::flow {
namespace {

using enum Difficulty;

TEST(FlowLevel, Measures)
{
    auto level = FlowLevel::Parse("Aaaa BbCa DbcA DBcC");
    EXPECT_TRUE(level.IsSound());
    EXPECT_EQ(paths::NamesOf(level.SolutionLine(0)), "a1 b1 c1 d1 d2 d3");
    // The lines have 6, 4, 4 and 2 cells. The longest has 4 between its dots, and the distances
    // from the mean of 4 are 2, 0, 0 and 2, on average 1.
    EXPECT_EQ(std::tuple(level.LongestLine(), level.AverageLengthDiff()), std::tuple(4, 1.f));
    // A, B and C turn once and D not at all: 3 / 4 = 0.75.
    EXPECT_EQ(std::tuple(level.MaxZigs(), level.AvZigs()), std::tuple(1, 0.75f));
    // In turn: a cell of C hangs on behind its second dot, A has a single dot, and C and E have
    // one each.
    for (auto rows : {"Aaaa BbCa DbcA DBCc", "Aaaa BbCa Dbca DBcC", "Aaaa BbCa DbcA DBcE"})
        EXPECT_FALSE(FlowLevel::Parse(rows).IsSound()) << rows;

    Random random(1);
    auto shuffled = level;
    shuffled.ShuffleColors(random);
    EXPECT_TRUE(shuffled.IsSound());
    EXPECT_NE(shuffled.Hash(), level.Hash());
}

TEST(FlowLevel, CoversAreCountedFromTheDotsAlone)
{
    // The 3 by 3 board can be wound through by rows or by columns. On 4 by 4, a path through 16
    // cells must end on the other colour of a chessboard, but opposite corners have the same. In
    // the last one the two pairs would have to cross.
    for (auto [rows, covers] :
         {std::pair{"AaaA BbbB", 1}, {"Aaa aaa aaA", 2}, {"Aaaa aaaa aaaa aaaA", 0}, {"AB BA", 0}})
        EXPECT_EQ(CountCovers(FlowLevel::Parse(rows), 9999)->covers, covers) << rows;
}

TEST(FlowScores, BoardsGrowWithTheLevelNumber)
{
    struct Case {
        Difficulty diff;
        int level;
        SizeLimits limits;
        int narrowest, widest;
    };
    // The last two numbers are the narrowest and the widest board allowed. For Medium at level 99
    // the widest is 11, which a `sizeLimit` of 1 brings down to 10 and one of 3 to 9.
    for (auto [diff, level, limits, narrowest, widest] : {Case{Easy, 1, {}, 5, 5},
                                                          {Easy, 2, {}, 5, 6},
                                                          {Easy, 12, {}, 5, 7},
                                                          {Easy, 9, {1}, 5, 8},
                                                          {Medium, 98, {0}, 6, 8},
                                                          {Medium, 99, {}, 6, 11},
                                                          {Medium, 99, {.sizeLimit = 1}, 6, 10},
                                                          {Medium, 99, {.sizeLimit = 3}, 6, 9},
                                                          {Hard, 0, {5}, 7, 9},
                                                          {Hard, 12, {.sizeLimit = 2}, 7, 10},
                                                          {ExtraHard, 0, {3}, 7, 11},
                                                          {ExtraHard, 0, {.minSize = 2}, 8, 8},
                                                          {ExtraHard, 0, {.minSize = 7}, 9, 11}}) {
        // Widths outside the limits are tried as well, and must be refused.
        for (int width = 5; width <= 11; ++width)
            EXPECT_EQ(SizeOk(7, width, width, level, diff, true, limits),
                      width >= narrowest && width <= widest)
                << EnumName(diff) << " " << level << " " << width;
    }
    // The two calls differ in the difficulty alone, so the limit on pieces stops Hard but not
    // ExtraHard.
    EXPECT_TRUE(SizeOk(13, 10, 10, 50, ExtraHard, true, {.piecesLimit = 8}));
    EXPECT_FALSE(SizeOk(13, 10, 10, 50, Hard, true, {.piecesLimit = 8}));
}

TEST(FlowScores, Terms)
{
    EXPECT_FLOAT_EQ(GetAdjustmentForNPieces(5, 5, -1, -1, -1), 4.3f);
    EXPECT_FLOAT_EQ(GetAdjustmentForNPieces(8, 5.5f, -1, 3, -1), 1 + 5.6f);
    // The first two arguments are those of the first call, so its 4.3 comes back here and the rest
    // is due to 13 and the last 5.
    EXPECT_FLOAT_EQ(GetAdjustmentForNPieces(5, 5, 13, -1, 5), 4.3f + 1.4f - 10);
    EXPECT_FLOAT_EQ(GetAdjustmentForWH(7, 9, 6), -4.6f);
    EXPECT_FLOAT_EQ(GetAdjustmentForWH(7, 9, -1), 7);
    auto level = FlowLevel::Parse("Aaaa BbCa DbcA DBcC");
    EXPECT_EQ(GetSimilarityScore(level, level), 62);
    EXPECT_EQ(GetSimilarityScore(FlowLevel::Parse("AaaA BbbB"), level), 26);
}

struct FlowLoader : UiTest {};

TEST_F(FlowLoader, EveryVariantFindsItsFiles)
{
    // The last curves repeat those of the courses in the level maker and must change with them.
    // ExtraHard begins at 4 because no older lists are made for it.
    for (auto [difficulty, lastCurve] : {std::pair{Easy, 21}, {Medium, 23}, {Hard, 25}, {ExtraHard, 27}})
        for (int curve = difficulty == ExtraHard ? 4 : -2; curve <= lastCurve; ++curve)
            EXPECT_TRUE(Resources::Has(curve < 4 ? OldListName(difficulty, curve)
                                                 : LevelSet().RangesName(difficulty, curve)));
    EXPECT_TRUE(Resources::Has(OldAltEasyListName(0)) && Resources::Has(OldAltEasyListName(1)));
}

TEST_F(FlowLoader, StoredLevelsAreMarkedByTheirNumberOfCovers)
{
    FlowLevelLoader loader({});
    // 23190 is the last id: the bands add up to 23191 levels, numbered from 0.
    for (int id : {0, 2898, 2899, 2900, 11000, 11001, 11002, 23190}) {
        auto& level = *loader.GetLevelSafe(id);
        EXPECT_TRUE(level.IsSound());
        // Uses the generator's own limit, under which each stored level has been counted once
        // already. The count stops at 2, which stands for more than one.
        EXPECT_EQ(CountCovers(level, 400'000)->covers, level.isAlt ? 2 : 1);
    }
    EXPECT_FALSE(loader.GetLevelSafe(23191));
}

TEST_F(FlowLoader, LevelsGetHarderAndDoNotRepeat)
{
    // Curve 2 reads an older list, while 4 and 17 choose from the set by ranges, so both ways are
    // covered.
    for (auto [difficulty, curve, firstWidth] :
         {std::tuple{Easy, 4, 5}, {Medium, 2, 6}, {ExtraHard, 17, 8}}) {
        FlowLevelLoader loader({.difficultyCurve = curve, .difficulty = difficulty});
        paths::LongRun run;
        run.Add(
            100, [&](int number) -> auto& { return loader.GetLevel(number, {}); });
        EXPECT_EQ(run.repeats + run.errors + run.notHarder, 0);
        EXPECT_EQ(loader.GetLevel(0, {}).width(), firstWidth);
    }
}

TEST_F(FlowLoader, WithoutItsOlderListItChoosesFromTheSet)
{
    ReportLines log;
    // Puts empty content in the place of the list. The loader must then move on to 4, the first
    // curve that has ranges.
    Resources::Provide(OldListName(Hard, 2), {});
    FlowLevelLoader loader({.difficultyCurve = 2, .difficulty = Hard});
    EXPECT_EQ(loader.DiffCurve(), 4);
    EXPECT_GT(loader.GetLevel(0, {}).id, 0);
}

TEST_F(FlowLoader, NewerVariantsFallBackOnOlderOnes)
{
    ReportLines log;
    AbSettings values("ab", "ab", Variants::experiments.ranges,
                      {.deprecated = Variants::experiments.deprecated, .randomizeIfNothingSaved = false});
    Variants easy(values, Easy);
    bool reported = false;
    easy.Adjust();
    EXPECT_TRUE(easy.ShowRestartButton());
    EXPECT_EQ(Variants(values, ExtraHard).DifficultyCurve(reported), 17);
    // `easy` was made before this and still sees the override, so each step below builds on the
    // ones before it.
    values.OverrideValue(0, 2);
    EXPECT_EQ(easy.DifficultyCurve(reported), 2);
    // A curve set by hand wins over the override of 2.
    EXPECT_TRUE(easy.SetDifficultyCurve(-1));
    EXPECT_EQ(easy.DifficultyCurve(reported), -1);
    values.OverrideValue(24, 2);
    EXPECT_TRUE(easy.ShufflesColors() && easy.Preferences().limits.minSize == 2);
    values.OverrideValue(26, 2);
    // Tries both switches off and on, so the value set by hand must win whichever way the
    // overrides lean.
    for (bool on : {false, true}) {
        easy.SetShuffleColors(on);
        easy.SetHintEveryMaxAdd(on);
        EXPECT_EQ(easy.ShufflesColors(), on);
        EXPECT_EQ(easy.HintsComeMoreRarely(), on);
    }
    // Beyond 1000 the numbers start over: 1251 - 1000 = 251.
    EXPECT_EQ(easy.CycledLevel(1251, 1000), 251);
}

}  // namespace
}  // namespace lumidor::flow
