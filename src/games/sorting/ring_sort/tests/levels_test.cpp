/*
 * Checks ring sort levels from the seed to the screen: generating and storing a board, shuffling
 * it, choosing levels by curve and size, reading experiment settings, hiding nuts, saving a game
 * and laying out the bolts. All but one of the tests run in the RingLevels fixture, and those that
 * need a stored level take it from Generated(). Solver depths count the moves plus one, so a best
 * move has to lower the depth by exactly one.
 */
#include "games/sorting/ring_sort/hidden_rows.h"
#include "games/sorting/ring_sort/layout.h"
#include "games/sorting/ring_sort/level_loader.h"
#include "games/sorting/ring_sort/nut.h"
#include "games/sorting/ring_sort/solution.h"
#include "games/sorting/ring_sort/toolbox/move_ext.h"
#include "games/sorting/ring_sort/variants.h"
#include "games/sorting/shared/tests/boards.h"
#include "games/sorting/shared/tests/errors.h"
#include "ui/tests/ui_test.h"

namespace lumidor::ring_sort {
namespace {

using namespace sorting;

constexpr Difficulty difficulties[] = {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard,
                                       Difficulty::ExtraHard};

struct RingLevels : UiTest {
    Errors errors;
    RingSortLevelLoader loader{12, Difficulty::Medium, false, {}, -1};

    // Returns a copy, so that a test can shuffle it or change its contents for itself.
    RingSortLevel Generated(int id)
    {
        RingSortLevel level = *loader.GetLevel(id);
        level.GenerateValsFromSeed();
        return level;
    }
};

TEST_F(RingLevels, ASeedAlwaysGivesTheSameBoard)
{
    RingSortLevel level;
    level.n = 8;
    level.GenerateValsFromSeed();
    // A level of n bolts opens with n + 1 piles: here six full bolts, two empty ones and the extra
    // bolt at the end.
    EXPECT_EQ(level.OpeningBoard(), BoardOf("5544 3012 1233 1230 1044 0255 - - -"));
    EXPECT_EQ(RingSortLevel::ParseFromString(level.ToStringWithVals(), true).vals, level.vals);
}

TEST_F(RingLevels, ContentsThatTheSeedDoesNotGiveAreReportedAndReplaced)
{
    RingSortLevel level;
    level.n = 8;
    level.GenerateValsFromSeed();
    Bytes generated = level.vals;
    // Zero is an empty slot and the level keeps its bolts in the reverse order of the board, so
    // this 9 lands in an empty bolt, the one reported as idx:0.
    level.vals[1] = 9;
    level.GenerateValsFromSeed();
    EXPECT_THAT(errors.Take(),
                testing::HasSubstr("Mismatch - bottles:\nidx:0 - Stored: 0,9,0,0, Generated: 0,0,0,0,\n"));
    EXPECT_EQ(level.vals, generated);
}

TEST(RingMoves, ATimedMoveTellsWhetherItWasUndone)
{
    EXPECT_EQ((MoveExt{{1, 2, 3, 0}, true, 1.5f}.ToString()),
              "[undo:[from:1, to:2, n:3, nRevealed:0], time:1.500s]");
}

TEST_F(RingLevels, TheStoredMoveBeginsAShortestSolutionHoweverTheLevelIsShuffled)
{
    float difficulty = 0;
    for (int id = 0; id < RingSortLevel::numStored; id += 1748) {
        RingSortLevel level = Generated(id);
        // std::exchange hands back the previous level's difficulty while storing this one, so the
        // check is that difficulty doesn't fall as the ids rise.
        EXPECT_GE(level.difficulty, std::exchange(difficulty, level.difficulty));
        // Measured before the shuffle, so that the shuffled board is held against the unshuffled
        // one.
        int depth = GetSolutionInternal(level.OpeningBoard()).solutionMinDepth;
        level.Shuffle(Difficulty::Hard, id, id / 1748 % 4);
        // The stored move counts bolts from the other end than the board does: with eight bolts,
        // bolt 0 of the level is pile 7.
        Board board = After(level.OpeningBoard(),
                            {level.n - 1 - level.bestFirstMoveFrom, level.n - 1 - level.bestFirstMoveTo});
        EXPECT_EQ(GetSolutionInternal(board).solutionMinDepth, depth - 1) << level.ToString();
    }
}

TEST_F(RingLevels, ShufflingChangesColoursOrPlacesAsTheVariantSays)
{
    // The multiset compares bolts without regard to their places, while vals notices places too.
    // Together they tell variant 0, which changes nothing, from 1, which changes colours, and 2,
    // which only moves bolts. Variant 3 must give the same colours as 1.
    auto shuffled = [this](int variant) {
        RingSortLevel level = Generated(20000);
        level.Shuffle(Difficulty::Easy, 5, variant);
        std::multiset<std::vector<int>> bolts;
        for (auto& pile : level.OpeningBoard()) bolts.insert(pile.bottleColorIds);
        return std::pair(level.vals, bolts);
    };
    EXPECT_EQ(shuffled(0).first, Generated(20000).vals);
    EXPECT_NE(shuffled(1).second, shuffled(0).second);
    EXPECT_NE(shuffled(2).first, shuffled(0).first);
    EXPECT_EQ(shuffled(2).second, shuffled(0).second);
    EXPECT_EQ(shuffled(3).second, shuffled(1).second);
}

TEST_F(RingLevels, EveryCurveHasItsRanges)
{
    for (auto difficulty : difficulties)
        for (int curve = 0; curve < RingSortLevelLoader::numCurves; ++curve)
            EXPECT_EQ(RingSortLevelLoader(curve, difficulty, false, -250, -1).NumLevels(), 1250);
}

// The strictest size limits on the gentlest and the steepest curve: the chooser reports when it has to search
// far.
TEST_F(RingLevels, LevelsFitTheirNumberAndDontComeTwice)
{
    LevelPreferences preferences{
        .early = {1, 1, false}, .strictnessByBolts = 4, .strictnessByNuts = 6, .mostCandidates = 50};
    for (auto difficulty : difficulties) {
        for (int curve : {0, 34}) {
            RingSortLevelLoader chooser(curve, difficulty, false, {}, 0);
            std::set<int> ids;
            // Takes each number from 0 to 19, then 20, 217, 414 and so on up to 1990.
            for (int number = 0; number < 2000; number += number < 20 ? 1 : 197) {
                RingSortLevel level = chooser.GetLevel(number, preferences, 350, false);
                EXPECT_TRUE(ids.insert(level.id).second);
                EXPECT_TRUE(preferences.SizeOk(level.n, level.numPerBottle, number, difficulty))
                    << level.ToString();
            }
        }
    }
}

TEST_F(RingLevels, TheChooserKeepsToItsTables)
{
    LevelPreferences preferences;
    EXPECT_TRUE(preferences.SizeOk(4, 4, 0, Difficulty::Easy));
    EXPECT_FALSE(preferences.SizeOk(3, 5, 0, Difficulty::Easy));  // three bolts count as 3.4
    EXPECT_FALSE(preferences.SizeOk(19, 4, 100, Difficulty::Easy));
    EXPECT_TRUE(preferences.SizeOk(19, 4, 100, Difficulty::Medium));
    EXPECT_EQ((HiddenLevelShift{50, .99f}.Apply(1000)), 990);
    // Level 1200 lies past the limit of 1000, so it goes back by one cycle of 350 to 850.
    EXPECT_EQ(FoldLevel(1200, 1000, 350), 850);
}

TEST_F(RingLevels, VariantsGiveTheCurve)
{
    // Nothing is saved and nothing drawn at random, so the experiments give their defaults: start
    // 2 and increase 2 make curve 2 * 5 + 2 = 12.
    AbSettings set("test_ab", "test", Variants::experiments.ranges, {.randomizeIfNothingSaved = false});
    Variants easy(set, Difficulty::Easy), hardest(set, Difficulty::ExtraHard);
    EXPECT_EQ(easy.DifficultyCurve(), 12);
    // Variant 8 stands for start 6, which with increase 4 makes 6 * 5 + 4 = 34. The ExtraHard
    // curve changes only its start: 1 * 5 + 2 = 7.
    easy.Set(AbIndexes::DiffStartEasyNew, 8);
    easy.SetDiffInitialIncrease(4);
    hardest.SetDiffStart(1);
    EXPECT_EQ(easy.DifficultyCurve(), 34);
    EXPECT_EQ(hardest.DifficultyCurve(), 7);
    EXPECT_EQ(std::pair(easy.LevelCountLimit(), hardest.LevelCountLimit()),
              std::pair(std::optional<int>(), std::optional(-250)));
}

TEST_F(RingLevels, ARestartHidesTheSameRows)
{
    std::set<int> hiddenCounts;
    StateForDiff state;
    state.currentLevel = Generated(25000);
    for (state.level = 3; state.level < 80; state.level += 4) {
        state.board = state.currentLevel.OpeningBoard();
        HideNuts(state, Difficulty::Hard, 0.5f, false);
        // Keeps the board with its hidden nuts and puts a fresh opening board in its place, so
        // that the second call has to find the same rows by itself.
        Board first = std::exchange(state.board, state.currentLevel.OpeningBoard());
        HideNuts(state, Difficulty::Hard, 0.5f, true);
        EXPECT_EQ(state.board, first);
        // Counts the bolts without hidden nuts. If that count were the same on every level, the
        // comparison above would prove little.
        hiddenCounts.insert(int(std::ranges::count(first, 0, &Pile::numberOfColorsHidden)));
    }
    EXPECT_GE(hiddenCounts.size(), 2u);
}

TEST_F(RingLevels, TheLargestBoardIsSavedWithItsRememberedSolution)
{
    StateForDiff state;
    state.currentLevel.n = 24;
    state.currentLevel.numPerBottle = 6;
    state.currentLevel.numColoursWithTwo = 7;
    state.currentLevel.GenerateValsFromSeed();
    state.board = state.currentLevel.OpeningBoard();
    state.moves = {Pour(state.board[0], state.board[22])};
    state.didNotAllPreviously = true;
    state.rememberedSolution =
        FullSolutionInf{.solutionMinDepth = 70, .moves = {{0, 22}, {1, 23}}, .moveIndex = 0};
    StateForDiff read = DeserializeState(SerializeState(state));
    EXPECT_EQ(std::tie(read.board, read.moves, read.rememberedSolution, read.didNotAllPreviously),
              std::tie(state.board, state.moves, state.rememberedSolution, state.didNotAllPreviously));
    // The first move has been made, so the depth of 70 drops by one and the second move comes
    // next.
    EXPECT_EQ(read.RestOfRememberedSolution()->ToSolutionInf().ToString(),
              "solMinDepth:69: bestFirstMove:1-23");

    // The remembered solution goes on with 1-23. A pour from bolt 2 departs from it, so it has to
    // be dropped.
    read.moves.push_back(Pour(read.board[2], read.board[23]));
    read.FollowRememberedSolution();
    EXPECT_FALSE(read.rememberedSolution);
}

TEST_F(RingLevels, EveryBoardFitsOnTheScreen)
{
    for (int nuts = 3; nuts <= 6; ++nuts) {
        for (int bolts = 4; bolts <= 25; ++bolts) {
            Layout layout(bolts, nuts, false, 1);
            EXPECT_LT(layout.shelfWidth, 1060) << bolts << " of " << nuts;
            EXPECT_GE(layout.bolts.back().spot.Width(), 96);
            // Shelves must be further apart than a full stack of nuts plus 100, at the layout's
            // scale, or the bolts of one would reach into the other.
            EXPECT_GT(layout.shelfHeights[0] - layout.shelfHeights[1],
                      (layout.nutHeight * nuts + 100) * layout.scale);
            // The foot is the middle of a bolt, so the nut's radius is added to get the outer
            // edge.
            for (auto& bolt : layout.bolts)
                EXPECT_LE(std::abs(bolt.foot.x) + Nut::radius * layout.scale, layout.shelfWidth / 2);
        }
    }
}

}  // namespace
}  // namespace lumidor::ring_sort
