/*
 * Tests the way from stored puzzles to the one a player gets. PuzzlesDB2 gathers buckets around a
 * rating, Picker scores candidates against the player's state and chooses one, and FindSolution
 * with ThemesOf turns a game position into a puzzle. The first two tests replace the stored
 * buckets with packed ones of their own, while the collection test plays through the stored
 * puzzles. The fixture holds the state, statistics, variants and bad ids that a Picker reads, so a
 * test changes one of them and scores again.
 */
#include "games/chess/chess_puzzles/picker.h"

#include <gmock/gmock.h>

#include <set>

#include "collections/list_extensions.h"
#include "foundation/save/brotli.h"
#include "foundation/tests/report_lines.h"
#include "games/chess/chess_puzzles/making/description.h"
#include "platform/base/random.h"

namespace lumidor::chess_puzzles {
namespace {

using testing::Contains;
using testing::HasSubstr;

// The one is widened before the shift, because themes reach bit 59 and a 32-bit one could not be
// shifted that far.
constexpr std::uint64_t Of(int theme)
{
    return std::uint64_t(1) << theme;
}

struct PuzzlePicker : testing::Test {
    // Provided buckets are kept outside the fixture, so they must be dropped here or a later test
    // would still find them.
    ~PuzzlePicker() override { Resources::ForgetProvided(); }

    static Bytes PackedBucket(int size, int rating)
    {
        PuzzleBucket bucket;
        bucket.puzzles.assign(size, SparePuzzle());
        for (auto& puzzle : bucket.puzzles) puzzle.rating = rating;
        return BrotliPack(bucket.Save());
    }
    // Far above the real ones. Packing is slow, so only in the middle does a puzzle's rating tell its bucket.
    static void ProvideBuckets(int size)
    {
        // Packed once and shared by 57 of the 61 buckets. Only 999 to 1002 are packed with their
        // own rating, 9990 to 10'020.
        Bytes outer = PackedBucket(size, 0);
        for (int number = 970; number <= 1030; ++number)
            Resources::Provide(Format("{0}_{1}", PuzzleBucket::resource, number),
                               number >= 999 && number <= 1002 ? PackedBucket(size, 10 * number) : outer);
    }
    // Builds a new Picker for each call, so changes that a test makes to the fixture between two
    // calls count.
    float Score(const PuzzleCompact& puzzle) { return Picker(state, shared, variants, bad).Score(puzzle, 0); }

    StateForDiff state{{1000, 0}};
    StateShared shared;
    Variants variants;
    std::vector<std::uint32_t> bad;
    PuzzleCompact plain{.id = 1, .rating = 1000, .themes = Of(THEME_PIN), .numPlays = 2000};
};

TEST_F(PuzzlePicker, WalksOutwardUntilItHasEnough)
{
    struct Case {
        int bucketSize, most, expected;
    };
    // Whole buckets are taken, so the result can exceed the 250 asked for: 7 x 40 = 280. The
    // others are 25 x 10, 15 x 30 and 49 x 1, the last ending short of 250 although more buckets
    // are provided.
    for (auto [bucketSize, most, expected] :
         {Case{40, 250, 280}, {10, 250, 250}, {30, 500, 450}, {1, 250, 49}}) {
        ProvideBuckets(bucketSize);
        PuzzlesDB2 db;
        auto puzzles = db.GetPuzzlesAround(10'004.9, 250, most);
        // Must stop the test on a mismatch, since the loop below indexes by bucket and would read
        // past the end of a shorter list.
        ASSERT_EQ(int(puzzles.size()), expected);
        // Looks at the first puzzle of the first four buckets. The order is the bucket of the
        // rating itself, then one above, one below and two above.
        for (int i = 0; int rating : {10'000, 10'010, 9990, 10'020})
            EXPECT_EQ(puzzles[bucketSize * i++]->rating, rating);
    }
}

TEST_F(PuzzlePicker, PassesOverADamagedBucket)
{
    ProvideBuckets(40);
    // Replaces the middle bucket after ProvideBuckets has set it, so the nearest puzzles left are
    // those of bucket 1001, rated 10'010.
    Resources::Provide(Format("{0}_1000", PuzzleBucket::resource), {1, 2, 3});
    ReportLines log;
    PuzzlesDB2 db;
    EXPECT_EQ(db.GetPuzzlesAround(10'000, 250, 250).at(0)->rating, 10'010);
    EXPECT_THAT(log, Contains(HasSubstr("Loading a bucket")));
}

TEST_F(PuzzlePicker, WeighsThePuzzleItself)
{
    struct Case {
        PuzzleCompact puzzle;
        float score;
    };
    state.userRating = 600;
    // Expected scores are written as sums of their parts. The mate in one, for example, comes to
    // 3.7 + 0.54 + 10.5 + 2.2 = 16.94.
    for (auto& [puzzle, score] : {
             Case{{.rating = 620, .pop = 3}, 30 - 10},
             {{.rating = 600, .numPlays = 1000}, -4},
             {{.moves = {1, 2, 3, 4}, .rating = 600}, -3.8f},
             {{.rating = 600, .themes = Of(THEME_MATE) | Of(THEME_MATE_IN_1)}, 3.7f + 0.54f + 10.5f + 2.2f},
             {{.rating = 600,
             .themes = Of(THEME_ENDGAME) | Of(THEME_DEFENSIVE_MOVE) | Of(THEME_STARTS_IN_CHECK)},
              -17.1f},
         })
        EXPECT_NEAR(Score(puzzle), score, 1e-3) << puzzle.ToString();
    // The id of plain. The score is compared exactly: although plain is rated 400 above the
    // player, nothing is added to the -100'000.
    bad = {1};
    EXPECT_EQ(Score(plain), -100'000);
}

TEST_F(PuzzlePicker, WeighsThePlayersPast)
{
    state.recentPuzzles = {{{}, PuzzleCompact{.id = 2, .themes = Of(THEME_PIN)}},
                           {{}, PuzzleCompact{.id = 3}}};
    // One of the two recent puzzles shares the pin. Most of the 13 is given back, which leaves
    // -2.34.
    EXPECT_NEAR(Score(plain), -13 + 13 * 0.82f, 1e-3);
    state.recentPuzzles = {{{}, plain}};
    // The same puzzle again costs 10'000 on top of the 13 for its theme. Floats of this size are
    // about 0.001 apart, hence the wider tolerance.
    EXPECT_NEAR(Score(plain), -10'013, 1e-2);
    state.recentPuzzles.clear();

    // It took 30 s where 10 s is usual, and was failed once.
    shared.allSolvedPuzzles = {{1, {{30'000, true}, {6000, false}}}, {2, {{2000, true}}}};
    EXPECT_NEAR(Score(plain), -17 + 9 + 0.2f * 9, 1e-3);
    shared.allSolvedPuzzles.clear();

    // Pins take three times as long as the average theme.
    for (int theme = 0; theme < 4; ++theme) shared.themeStats[theme] = {0.5, 1};
    // An average of 6 / 2 = 3 against 0.5 for the other four themes. The mean of the five averages
    // is (4 x 0.5 + 3) / 5 = 1.
    shared.themeStats[THEME_PIN] = {6, 2};
    EXPECT_NEAR(Score(plain), 2 * 0.45f * 9 * 3.5f / 8, 1e-3);
    // The 0.9 is the 2 x 0.45 of the sum above.
    EXPECT_THAT(Picker(state, shared, variants, bad).Explain(plain, LoadThemesMap()),
                HasSubstr("themes:1:pin:0.9"));
}

TEST_F(PuzzlePicker, TheCollectionHasEnoughAtEveryRatingAndDoesNotRepeatItself)
{
    ReportLines log;
    bad = LoadBadPuzzles();
    PuzzlesDB2 db;
    // A fixed seed, so that a failure can be repeated.
    Random random(1);
    std::set<std::uint32_t> seen;
    for (int rating = 350; rating <= 2500; rating += 50) {
        state.userRating = rating;
        auto* puzzle = Picker(state, shared, variants, bad).SelectNextPuzzle(db, random);
        ASSERT_TRUE(puzzle);
        EXPECT_NEAR(puzzle->rating, rating, 200);
        EXPECT_TRUE(seen.insert(puzzle->id).second);
        // Plays the puzzle to its end: begin, set the time, then retire it into the shared
        // results. The next Picker reads both, which is how it can avoid the 44 puzzles' ids
        // repeating.
        state.BeginPuzzle(*puzzle);
        state.timeSoFarOnThisPuzzleMs = 9000;
        shared.Add(*puzzle, state.RetirePuzzle(), 20'000);
    }
    EXPECT_THAT(log, testing::Not(Contains(testing::ContainsRegex("^(error|exception)"))));
}

TEST(PuzzleMaker, FindsTheOnlyGoodLineAndNamesItsThemes)
{
    struct Case {
        const char *line, *theme;
    };
    auto names = ThemeNames();
    // One name for each bit up to THEME_STARTS_IN_CHECK, 59. The index of a name is used as the
    // bit in the theme set below.
    ASSERT_EQ(names.size(), 60u);
    for (auto [text, theme] : {
             Case{"r5k1/1p3ppp/8/8/8/7P/P4PP1/3R2K1 b - - 0 1;a8a2 d1d8", "backRankMate"},
             {"r5k1/pp3ppp/8/3N4/8/1P5P/P4PP1/6K1 b - - 0 1;a8c8 d5e7 g8f8 e7c8", "knightFork"},
             {"5r1k/pp4pp/8/4N3/8/7P/PP3PP1/6K1 b - - 0 1;f8g8 e5f7", "smotheredMate"},
         }) {
        Line line = Line::Parse(text);
        Analyser analyser;
        // The first move of the line is the opponent's mistake, so the answer to compare is
        // moves[1]. Equal lengths show that the solution also ends where the line does.
        auto found = FindSolution(analyser, line.start, line.moves[0], 4);
        ASSERT_TRUE(found) << text;
        EXPECT_EQ(found->moves[1], line.moves[1]);
        EXPECT_EQ(found->moves.size(), line.moves.size());
        EXPECT_TRUE(ThemesOf(line)[IndexOf(names, [theme = theme](auto& name) { return name == theme; })])
            << theme;
    }
    // Either rook takes the queen.
    Line twoWays = Line::Parse("3q2k1/5pp1/7p/8/R7/7P/5PP1/3R2K1 b - - 0 1;d8d4");
    Analyser analyser;
    // Both a4d4 and d1d4 win the queen, so there is no single answer and no puzzle.
    EXPECT_FALSE(FindSolution(analyser, twoWays.start, twoWays.moves[0], 4));
}

}  // namespace
}  // namespace lumidor::chess_puzzles
