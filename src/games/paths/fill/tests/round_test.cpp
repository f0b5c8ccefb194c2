/*
 * Tests the parts of a round without the whole game: which tile a finger counts on, how stuck a
 * line looks, saving, the choice of melody and the spacing of notes. Most tests build on one small
 * board with its solution filled in, so no solver has to run for them. The notes are the exception
 * that needs a running app, since they are played over time.
 */
#include "games/paths/fill/experiments.h"
#include "games/paths/fill/note_queue.h"
#include "games/paths/fill/saved_game.h"
#include "games/paths/fill/touch_rules.h"
#include "ui/tests/ui_test.h"

namespace lumidor::fill {
namespace {

using paths::NamesOf;
using paths::ParsePath;

// The line is laid unchecked, which lets tests build rounds that a saved game would reject.
Round SmallRound(std::string_view line = "")
{
    Round round{FillLevel::Parse("S... .#.. ...#"), ParsePath(line)};
    round.level.solution = ParsePath("a1 a2 a3 b3 c3 c2 d2 d1 c1 b1");
    return round;
}

TEST(FillTouch, WhichTileAFingerCountsOn)
{
    struct Case {
        const char* selection;
        Vec2 finger;
        const char *reached, *why;
    };
    for (auto [selection, finger, reached, why] : {
             Case{"", {0, 0}, "a1", "a line starts on the dot"},
             {"", {1, 0}, "", "and nowhere else"},
             {"a1", {3, 0}, "b1 c1 d1", "a fast finger skips cells"},
             {"a1 a2", {2, 1}, "", "but no hole"},
             {"a1 a2", {1, 2}, "a3 b3", "a diagonal step goes round the hole"},
             {"a1 b1 c1", {3, 1}, "", "and nowhere when both ways are free"},
             {"a1 b1 c1", {2.65f, 0.9f}, "c2", "unless the finger is near one"},
             {"a1 b1 c1", {1.2f, 0}, "", "a slip is no step back"},
             {"a1 b1 c1", {1.1f, 0}, "b1", "a clear step is"},
             {"a1 a2 a3 b3 c3 c2 d2 d1 c1 b1", {3, 0}, "", "a filled board is safe"},
         }) {
        Path found;
        // Asks about each cell of the board and keeps the first that counts, with the cells
        // skipped on the way before it. For a finger on d1 and a line at a1 this gives b1 c1 d1.
        for (auto [cell, x, y] : Grid2D<int>(4, 3)) {
            // The round's own line is empty, as it is during a drag. The selection stands for it.
            auto answer = TouchRules().IsTouching(SmallRound(), ParsePath(selection), {x, y}, finger);
            if (answer.verdict != TouchRules::Verdict::Counts || !found.empty()) continue;
            found = answer.inBetween;
            found.push_back({x, y});
        }
        EXPECT_EQ(NamesOf(found), reached) << why;
    }
}

TEST(FillRound, AWrongLineLooksMoreStuckThanARightOne)
{
    // Both cells are right, which weighs 1 - 0.7 * 0.7 = 0.51. The result is just below zero,
    // -0.005.
    EXPECT_FLOAT_EQ(SmallRound("a1 a2").Stuckness(true), 0.25f - 0.5f * 0.51f);
    // One cell is right and two are wrong, so the wrong ones add 0.51 and the right one takes off
    // half of 0.3: 0.61.
    EXPECT_FLOAT_EQ(SmallRound("a1 b1 c1").Stuckness(true), 0.51f - 0.5f * 0.3f + 0.25f);
    EXPECT_FLOAT_EQ(SmallRound("a1 a2").Stuckness(false), 0.05f);
    // Four of ten cells give 0.1. The line leaves a2 and d1 with one way in each, which makes two
    // dead ends, and it parts d1 and d2 from the cells at the left.
    EXPECT_FLOAT_EQ(SmallRound("a1 b1 c1 c2").Stuckness(false), 0.1f + 0.45f + 0.75f);
}

TEST(FillSavedGame, ComesBackAsItWasAndKeepsItsCountersWhenTheBoardIsDamaged)
{
    StateForDiff state;
    state.level = 41;
    state.round = SmallRound("a1 a2 a3");
    state.round->hintedUpToMove = 2;
    std::string text = SerializeState(state);
    // Pins the names and the order of the first fields, so a change to the saved form shows up
    // here.
    EXPECT_THAT(
        text,
        testing::StartsWith(
            R"({"level":41,"numHintsRemaining":2,"timeSoFarOnThisPuzzleMs":0,"hintsUsed":0,"hintedUpToMove":2,)"));
    EXPECT_THAT(text, testing::HasSubstr(R"("lines_base64":"NAAQAC")"));
    EXPECT_EQ(SerializeState(DeserializeState(text)), text);

    ReportLines log;
    // In turn: a line into the hole, one that jumps a cell, one that misses the start, one that
    // visits a cell twice and one that leaves the board.
    for (auto line : {"a1 a2 b2", "a1 a3", "a2 a3", "a1 a2 a1", "a1 b1 c1 d1 e1"}) {
        state.round->line = ParsePath(line);
        auto read = DeserializeState(SerializeState(state));
        EXPECT_TRUE(read.level == 41 && !read.round) << line;
    }
    // A bad counter throws, whereas a bad line costs just the board.
    EXPECT_ANY_THROW(DeserializeState(R"({"level":-3})"));
}

TEST(FillMelody, StaysForItsLevelsAndAvoidsTheLastTwo)
{
    Random random(1);
    Tune tune;
    std::vector<Melody> heard;
    for (int level = 0; level < 60; ++level) {
        tune.PickMelody({.melodies = experiments::melodies.Of(0), .changesEvery = 3}, random);
        heard.push_back(tune.melodyThisLevel);
    }
    // Starts at 6 so that two earlier melodies exist. At level 6, level 5 has the one before and
    // level 2 the one before that.
    for (int level = 6; level < 60; level += 3) {
        EXPECT_TRUE(heard[level] == heard[level + 2]);
        EXPECT_TRUE(heard[level] != heard[level - 1] && heard[level] != heard[level - 4]);
    }
}

TEST(FillMelody, ThePreludeGoesOnFromLevelToLevel)
{
    Random random(1);
    for (bool resetPos : {false, true}) {
        Tune tune;
        for (int level = 0; level < 2; ++level) {
            tune.PickMelody({.melodies = experiments::melodies.Of(8), .resetPos = resetPos}, random);
            tune.NextPitch(0, 9);
        }
        // Each level plays one note. Without a reset the position adds up to 2 over both levels;
        // with it, the second level starts again and ends at 1.
        EXPECT_EQ(tune.melodyPosition, resetPos ? 1 : 2);
    }
}

using FillNotes = UiTest;
TEST_F(FillNotes, ThatComeTooSoonWaitForTheirTurn)
{
    std::vector<int> played;
    auto& notes = canvas->With<NoteQueue>([&](int note) { played.push_back(note); });
    for (int note : {0, 1, 2}) notes.PlayNote(note);
    // The first note sounds at once and the others at about 0.115 and 0.23 seconds. The looks at
    // 0.09, 0.18 and 0.27 fall between them.
    for (auto expected : {std::vector{0}, {0, 1}, {0, 1, 2}}) {
        app->RunFor(0.09);
        EXPECT_EQ(played, expected);
    }
}

}  // namespace
}  // namespace lumidor::fill
