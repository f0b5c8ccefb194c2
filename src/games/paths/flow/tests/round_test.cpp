/*
 * Checks touches, hints, completion and saving of a round, mostly on one 5 by 5 level. RoundWith
 * parses the level drawn below and then adds the given lines just as they are, without going
 * through Commit, so that a test can also set up damaged boards. In the level text capitals are
 * dots and small letters the cells of the solution between them; the colours A to E have the
 * numbers 0 to 4.
 */
#include <gmock/gmock.h>

#include "foundation/tests/report_lines.h"
#include "games/paths/flow/saved_game.h"
#include "games/paths/flow/touch_rules.h"
#include "platform/base/random.h"

namespace lumidor::flow {
namespace {

using paths::NamesOf;
using paths::ParsePath;

//   a b c d e
// 1 A . . . B
// 2 C . . A .
// 3 E D . C .
// 4 . . . D B
// 5 . . . . E
Round RoundWith(std::initializer_list<const char*> lines)
{
    Round round{FlowLevel::Parse("AaaaB CccAb EDcCb eddDB eeeeE")};
    for (auto line : lines) round.lines.push_back({ParsePath(line)});
    return round;
}

TEST(FlowTouch, WhichTileAFingerCountsOn)
{
    Round round = RoundWith({"a3 a4 b4 c4 c3"});
    round.PlaceHint(ParsePath("e1 e2 e3 e4"));
    struct Case {
        const char* selection;
        Vec2 finger;
        const char *reached, *why;
    };
    // Fingers are in cells, with the centre of a1 at {0, 0}. So {2, 1.8f} lies 0.8 below the
    // centre of c2, too little to cut the line on c3 with the default margin, while 0.95 is
    // enough.
    for (auto [selection, finger, reached, why] : {
             Case{"", {1, 0}, "", "no line starts on an empty cell"},
             {"", {1, 3}, "b4", "but on a line"},
             {"", {4, 1}, "", "unless it is a hint's"},
             {"a1", {3, 0}, "b1 c1 d1", "a fast finger skips cells"},
             {"a1 b1 c1 c2", {2, 4}, "", "but no line"},
             {"a1", {1, 1}, "b1 b2", "a diagonal step goes round a dot"},
             {"a1 b1", {2, 1}, "", "and nowhere when both ways are free"},
             {"a1", {0, 1}, "", "a dot of another colour"},
             {"a1 b1 c1 c2", {2, 1.8f}, "", "a slip cuts no line"},
             {"a1 b1 c1 c2", {2, 1.95f}, "c3", "a clear step does"},
             {"a1 b1 c1", {1.3f, 0}, "", "a slip is no step back"},
             {"a1 b1 c1 d1 d2", {2, 1}, "", "a joined line goes no further"},
             {"a1 b1 c1 d1 d2", {3, 0}, "d1", "only back"},
         }) {
        Path found;
        // The same finger is tried on each cell of the grid, and the first cell that counts is
        // kept, after the cells skipped on the way. From a1 with the finger at {3, 0} this gives
        // b1 c1 d1.
        for (auto [cell, x, y] : round.level.grid) {
            auto answer = TouchRules().IsTouching(round, ParsePath(selection), {x, y}, finger);
            if (answer.verdict != TouchRules::Verdict::Counts || !found.empty()) continue;
            found = answer.inBetween;
            found.push_back({x, y});
        }
        EXPECT_EQ(NamesOf(found), reached) << why;
    }
}

TEST(FlowRound, HintsPreferLongLinesThatAreNotJoined)
{
    struct Case {
        Round round;
        int hintChoice;
        std::string colours;
    };
    Random random(1);
    // Solved, E has seven cells, A and C five, B and D four. So the empty board hints E, and with
    // E joined A and C tie. Starting A with a1 b1 leaves only C, unless the hint choice is 7.
    for (auto& [round, hintChoice, colours] : {
             Case{RoundWith({}), -1, "E"},
             {RoundWith({"a3 a4 b4 b5 c5 d5 e5"}), -1, "AC"},  // joined, although on wrong cells
             {RoundWith({"a3 a4 a5 b5 c5 d5 e5", "a1 b1"}), -1, "C"},
             {RoundWith({"a3 a4 a5 b5 c5 d5 e5", "a1 b1"}), 7, "A"},
         }) {
        std::set<char> hinted;
        // Twenty draws let both colours of a tie turn up, and the fixed seed keeps the outcome the
        // same from run to run.
        for (int i = 0; i < 20; ++i)
            hinted.insert(char('A' + round.ColourOf(round.ChooseHint(hintChoice, random))));
        EXPECT_EQ(std::string(hinted.begin(), hinted.end()), colours);
    }
}

TEST(FlowRound, AHintReplacesItsOwnColourAndCutsOthers)
{
    Round round = RoundWith({"a1 b1 b2 c2 d2", "d3 c3"});
    EXPECT_FLOAT_EQ(round.Stuckness(), 0.75f);
    // Colour 2 is C, solved by a2 b2 c2 c3 d3. Its own d3 c3 goes, and A, although joined, is cut
    // at b2 and keeps a1 b1.
    round.PlaceHint(round.level.SolutionLine(2));
    EXPECT_EQ(round.lines, (std::vector<Line>{{ParsePath("a1 b1")}, {ParsePath("a2 b2 c2 c3 d3"), true}}));
    EXPECT_FLOAT_EQ(round.Stuckness(), 0);
}

TEST(FlowRound, EmptyCellsDoNotMatter)
{
    EXPECT_TRUE(
        RoundWith({"a1 b1 c1 d1 d2", "e1 e2 e3 e4", "a2 b2 c2 c3 d3", "b3 b4 c4 d4", "a3 a4 a5 b5 c5 d5 e5"})
            .IsComplete());
    // The two dots, a1 and a2, are neighbours here, so committing a1 alone must complete the
    // round.
    Round round{FlowLevel::Parse("Aaaa Aaaa")};
    round.Commit(ParsePath("a1"));
    EXPECT_TRUE(round.IsComplete());
}

TEST(FlowSavedGame, ComesBackAsItWasAndKeepsItsCountersWhenTheBoardIsDamaged)
{
    StateForDiff state;
    state.level = 41;
    state.round = RoundWith({"a1 b1"});
    // This pins field names, their order and the packing of lines as literal text, so a change to
    // any of them fails here.
    EXPECT_THAT(
        SerializeState(state),
        testing::HasSubstr(R"("currentExtraHintEvery":4,"lines_base64":"BEAgAA","currentLevel_base64")"));
    state.round->PlaceHint(state.round->level.SolutionLine(1));
    std::string text = SerializeState(state);
    EXPECT_EQ(DeserializeState(text).round->lines, state.round->lines);
    EXPECT_EQ(SerializeState(DeserializeState(text)), text);

    ReportLines log;
    // In turn: an empty line, a start off a dot, an end on another colour's dot, a skipped cell, a
    // cell outside the board, two lines of one colour, two lines sharing b2, and a level whose
    // fourth colour is Z.
    for (auto damaged : {RoundWith({""}), RoundWith({"b1 c1"}), RoundWith({"a1 a2"}), RoundWith({"a1 c1"}),
                         RoundWith({"e1 f1"}), RoundWith({"a1", "d2"}), RoundWith({"a1 b1 b2", "a2 b2"}),
                         Round{FlowLevel::Parse("AaaA BbbB CccC ZzzZ")}}) {
        state.round = damaged;
        auto read = DeserializeState(SerializeState(state));
        // Damage costs only the round; the level number must still be read.
        EXPECT_TRUE(read.level == 41 && !read.round);
    }
}

}  // namespace
}  // namespace lumidor::flow
