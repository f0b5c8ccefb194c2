/*
 * Loads a small saved game, whole or with one piece replaced, and checks what survives. Loaded
 * takes the steps that follow reading: set up the crossword, then match words and hints with it.
 * The last test is about shuffling the circle's letters.
 */
#include "games/words/word_connect/saved_game.h"

#include <gtest/gtest.h>

#include "foundation/text/texts.h"

namespace lumidor::word_connect {
namespace {

const std::string team = R"({"word":"TEAM","Pos":{"x":0,"y":0},"Dir":{"x":1,"y":0}})";
const std::string mat = R"({"word":"MAT","Pos":{"x":3,"y":0},"Dir":{"x":0,"y":1}})";
// TEAM is found and MAT is not; a hint shows the T at (3, 2), which leaves only the A at (3, 1)
// hidden.
const std::string record =
    R"({"level":7,"numHintsRemaining":3,"timeSoFarOnThisPuzzleMs":1500,"hintsUsed":1,"placedWords":[)" +
    team + R"(],"placedHints":[{"x":3,"y":2,"letter":"T"}],"currentLevel":{"words":[)" + team + "," + mat +
    "]}}";

StateForDiff Loaded(const std::string& text)
{
    auto state = FromJson<StateForDiff>(text);
    if (!state.currentLevel) return state;
    // The record has only the words, so the grid must be set up before hints can be compared with
    // it.
    state.currentLevel->SetupFollowingLoad();
    state.MapToCurrentLevel();
    return state;
}

TEST(SavedGame, KeepsItsFormatAndWhatWasFound)
{
    auto state = Loaded(record);
    EXPECT_EQ(ToJson(state), record);
    EXPECT_EQ(state.ToString(), "   TEAM\n   ...a\n   ...T\n");
    // Only one cell is left, so the random choice is certain, and the next call finds none.
    EXPECT_EQ(state.AddRandomHint(), (PlacedHint{3, 1, 'A'}));
    EXPECT_FALSE(state.AddRandomHint());
}

TEST(SavedGame, ADamagedCrosswordGoesAndTheCountersStay)
{
    // MOT has an O that TEAM lacks, TAM puts a T on the M of TEAM, and 7 is no text. A start at y
    // 28 parts MAT from TEAM, and {1, 1} is diagonal.
    for (auto [whole, damaged] : {std::pair{"\"MAT\"", "\"MOT\""},
                                  {"\"MAT\"", "\"TAM\""},
                                  {"\"MAT\"", "7"},
                                  {R"({"x":3,"y":0})", R"({"x":3,"y":28})"},
                                  {R"({"x":0,"y":1})", R"({"x":1,"y":1})"}}) {
        auto state = Loaded(ReplaceFirst(record, whole, damaged));
        EXPECT_FALSE(state.currentLevel) << damaged;
        EXPECT_EQ(state.level, 7);
        EXPECT_EQ(state.numHintsRemaining, 3);
    }
}

TEST(SavedGame, WordsAndHintsThatDontBelongAreDropped)
{
    // The first TEAM in the record is the found word, not the one in the crossword. Small letters
    // still match and are replaced by the crossword's spelling.
    EXPECT_EQ(Loaded(ReplaceFirst(record, "TEAM", "team")), Loaded(record));
    EXPECT_EQ(Loaded(ReplaceFirst(record, team, team + "," + team)), Loaded(record));
    EXPECT_TRUE(Loaded(ReplaceFirst(record, "TEAM", "TAME")).placedWords.empty());
    EXPECT_TRUE(Loaded(ReplaceFirst(record, R"("y":2)", R"("y":20)")).placedHints.empty());
}

TEST(SavedGame, FreeHintsComeEverySoManyLevels)
{
    // Eleven levels pass 4 and 8, which makes two hints; 0 gives none and -1 one per level.
    for (auto [every, hints] : {std::pair{4, 2}, {0, 0}, {-1, 11}}) {
        StateForDiff state;
        for (int i = 0; i < 11; ++i) state.Advance({.extraHintEvery = every});
        EXPECT_EQ(state.numHintsRemaining, hints) << every;
    }
}

TEST(Shuffle, ChangesTheOrderWhereThereIsAnother)
{
    // Repeated because the order is random: a plain shuffle would often give SEE again.
    for (int i = 0; i < 30; ++i) EXPECT_NE(ShuffledDifferently("SEE", "SEE"), "SEE");
    EXPECT_EQ(ShuffledDifferently("AAA", "AAA"), "AAA");
}

}  // namespace
}  // namespace lumidor::word_connect
