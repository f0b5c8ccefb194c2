/*
 * Tests how words are fitted into a crossword, that a layout follows from words and seed alone,
 * and which faults the level check reports. Expected grids are written as text, with dots for
 * empty cells.
 */
#include "games/words/word_connect/crossword.h"

#include <gmock/gmock.h>

#include "foundation/tests/report_lines.h"
#include "games/words/word_connect/making/level_check.h"

namespace lumidor::word_connect {
namespace {

using testing::Contains;
using testing::HasSubstr;

TEST(Crossword, AWordMustCrossAndTouchNothingElse)
{
    // TEAM fills x 10 to 13 in row 10, and MAT goes down from its M, filling y 10 to 12 in column
    // 13.
    Crossword crossword;
    crossword.AddWord("TEAM", {10, 10}, across);
    crossword.AddWord("MAT", {13, 10}, down);
    struct Case {
        const char* word;
        Vec2i start, dir;
        bool fits;
        const char* why;
    };
    // MATE from (11, 7) reaches y 10 with its E, just where TEAM has one. ATE from (12, 10) shares
    // the A, but its T at (12, 11) would touch the A of MAT. EAT ends at y 9, right above the T of
    // TEAM. The last argument is the direction across the word.
    for (auto [word, start, dir, fits, why] : {
             Case{"MATE", {11, 7}, down, true, "ends on the E"},
             {"TAME", {10, 10}, down, true, "begins on the T"},
             {"MEAT", {10, 9}, down, false, "another letter is there"},
             {"ATE", {12, 10}, down, false, "runs alongside MAT"},
             {"TEAMS", {10, 10}, across, false, "lies along TEAM"},
             {"MATE", {13, 10}, down, false, "lies along MAT"},
             {"EAT", {10, 7}, down, false, "ends right before a letter"},
         })
        EXPECT_EQ(crossword.CheckFits(word, start, dir, {dir.y, dir.x}), fits) << word << ": " << why;
}

// Level files rely on it. The grids are those of a second implementation.
TEST(Crossword, WordsAndSeedFixTheLayout)
{
    WordList words{"GARDEN", "RANGE", "DRAG", "NEAR", "DEAR", "GRADE", "DANGER", "GRAND"};
    // Five words run across (RANGE, DRAG, GRADE, DANGER, DEAR) and three down (GRAND, GARDEN,
    // NEAR).
    EXPECT_EQ(Crossword::CreateCrossword(words, 500).AsString(),
              "   ...G......\n"
              "   ...RANGE..\n"
              "   ...A..A...\n"
              "   ...N.DRAG.\n"
              "   GRADE.D...\n"
              "   ......E.N.\n"
              "   ....DANGER\n"
              "   ........A.\n"
              "   .....DEAR.\n");
    words.push_back("DRAG");  // a repeat doesn't count
    EXPECT_EQ(Crossword::CreateCrossword(words, 501).AsString(),
              "   .....D....\n"
              "   ....RANGE.\n"
              "   ...D.N.R..\n"
              "   DEAR.GRAND\n"
              "   ...A.E.D..\n"
              "   ...GARDEN.\n"
              "   ........E.\n"
              "   ........A.\n"
              "   ........R.\n");
}

TEST(Crossword, WordsThatCannotCrossGiveAnEmptyOne)
{
    ReportLines log;
    // The two words share no letter, so the second has nowhere to cross.
    EXPECT_TRUE(Crossword::CreateCrossword({"CAT", "DOG"}, 1).words.empty());
    EXPECT_THAT(log, Contains(HasSubstr("title:CAT, words:2 - Didn't find any candidates after 2000")));
}

TEST(LevelCheck, FindsEachKindOfFault)
{
    // MAT goes down from the M of TEAM. The cases below differ from this sound one in the words,
    // the grid or the circle.
    const char* grid = "TEAM\n...A\n...T\n";
    EXPECT_EQ(FindFault({"TEAM", "MAT"}, grid, "MATE"), "");
    EXPECT_THAT(FindFault({"TEAM", "MAT"}, grid, "MATS"), HasSubstr("circle"));
    EXPECT_THAT(FindFault({"TEAM", "MAT", "TEA"}, grid, "MATE"), HasSubstr("runs"));
    // MAT right below TEAM also forms the columns EM, AA and MT, which are not in the list.
    EXPECT_THAT(FindFault({"TEAM", "MAT"}, "TEAM\n.MAT\n", "MATE"), HasSubstr("runs"));
    EXPECT_THAT(FindFault({"TEAM", "MAT"}, "TEAM\n....\nMAT.\n", "MATE"), HasSubstr("connect"));
    EXPECT_THAT(FindFault({"ABCDEFGHIJKL"}, "ABCDEFGHIJKL\n", "ABCDEFGHIJKL"), HasSubstr("large"));
}

}  // namespace
}  // namespace lumidor::word_connect
