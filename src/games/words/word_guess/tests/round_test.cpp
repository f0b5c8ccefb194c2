/*
 * Checks the rules of a round without any screen, then the record that keeps it. After plays
 * guesses into a Round, and Signs and Keys turn letter states into short strings, so that a whole
 * row or keyboard can be compared at a glance. The later tests work on StateForDiff: saving and
 * loading, spotting damaged boards, free hints and statistics.
 */
#include "games/words/word_guess/round.h"

#include <gtest/gtest.h>

#include "foundation/save/json.h"
#include "games/words/word_guess/saved_game.h"

namespace lumidor::word_guess {
namespace {

// Types each guess and submits the full rows. A shorter one stays as the row being typed, so it
// can only come last: GR after AUDIO leaves rowIndex 1 and columnIndex 2.
Round After(const std::string& word, const std::vector<std::string>& guesses)
{
    Round round{.word = word};
    for (auto& guess : guesses) {
        for (char letter : guess) EXPECT_TRUE(round.EnterLetter(letter));
        if (round.IsRowFull()) round.Submit();
    }
    return round;
}

// One sign a letter: + in its place, ? elsewhere, . nowhere, and - for what isn't known.
std::string Signs(auto&& states)
{
    std::string signs;
    // The state's number picks the character, so the string follows the order of LetterState;
    // Empty and Occupied share the dash.
    for (LetterState state : states) signs += "--.?+"[int(state)];
    return signs;
}
std::string Keys(const Round& round, const std::string& letters)
{
    std::vector<LetterState> states;
    for (char letter : letters) states.push_back(round.KeyState(letter));
    return Signs(states);
}

TEST(WordGuessRound, MarksEachLetterOfTheWordOnce)
{
    struct Case {
        const char *word, *guess, *marks, *letters, *keys;
    };
    // In ROBOT the second O of OOOZE is in place and takes one O, the first O gets the other as a
    // wrong spot, and nothing is left for the third. The key of O would show the best of these, as
    // B does for BABES.
    for (auto& [word, guess, marks, letters, keys] : {
             Case{"ABBEY", "BABES", "??++.", "ABEYS", "?++-."},
             {"ROBOT", "OOOZE", "?+...", "OZE", "+.."},
             {"CRANE", "AUDIO", "?....", "AUDIO", "?...."},
             {"CRANE", "CRANE", "+++++", "CRANE", "+++++"},
             {"EERIE", "GEESE", ".+?.+", "GES", ".+."},
         }) {
        EXPECT_EQ(Signs(MarkGuess(word, guess)), marks) << word << " " << guess;
        EXPECT_EQ(Keys(After(word, {guess}), letters), keys) << word << " " << guess;
    }
}

TEST(WordGuessRound, KeysFollowTheLatestGuessWithTheirLetter)
{
    auto round = After("CRANE", {"STARE", "RAISE"});
    // STARE had the A in its place, but RAISE came later with A in second position, so its key
    // falls back from + to ?. E is last in both and stays +.
    EXPECT_EQ(Keys(round, "STARIECN"), "..??.+--");
    EXPECT_EQ(round.LettersToHint(), "CN");
    // C was never guessed, so its sign now comes from the hint alone, and it no longer needs one.
    round.correctButUnknownPosHints = "C";
    round.incorrectHints = "XYZ";
    EXPECT_EQ(Keys(round, "CNXQ"), "?-.-");
    EXPECT_EQ(round.LettersToHint(), "N");
}

TEST(WordGuessRound, TakesLettersWhereTheyHaveAPlace)
{
    Round round{.word = "CRANE"};
    EXPECT_FALSE(round.DeleteLetter());
    // The last one is the first byte of many accented letters in UTF-8, not a letter by itself.
    for (char refused : {'1', ' ', '\n', '\xC3'}) EXPECT_FALSE(round.EnterLetter(refused));
    for (char letter : std::string("cRaNk")) EXPECT_TRUE(round.EnterLetter(letter));
    EXPECT_FALSE(round.EnterLetter('E')) << "the row is full";
    EXPECT_TRUE(round.DeleteLetter());
    EXPECT_TRUE(round.EnterLetter('E'));
    EXPECT_EQ(round.Typed(), "CRANE");
    round.Submit();
    EXPECT_TRUE(round.IsWon());

    auto lost = After("CRANE", {"AUDIO", "AUDIO", "AUDIO", "AUDIO", "AUDIO", "AUDIO"});
    EXPECT_TRUE(lost.IsLost());
    EXPECT_FALSE(lost.EnterLetter('C'));
    // The sixth guess also brings rowIndex to 6, so only the comparison with the word tells a late
    // win from a loss.
    EXPECT_FALSE(After("CRANE", {"AUDIO", "AUDIO", "AUDIO", "AUDIO", "AUDIO", "CRANE"}).IsLost());
}

TEST(WordGuessRound, IsStuckWhenGuessesTeachLittle)
{
    EXPECT_FLOAT_EQ(After("CRANE", {}).Stuckness(), -1.4f);
    EXPECT_FLOAT_EQ(After("CRANE", {"MOULD"}).Stuckness(), -0.35f);
    // MOULD shares no letter with CRANE, and typing it again teaches nothing new, so the value
    // climbs from -1.4 on an untouched board to above 0.5.
    EXPECT_FLOAT_EQ(After("CRANE", {"MOULD", "MOULD", "AUDIT"}).Stuckness(), 0.55f);
    auto helped = After("CRANE", {"MOULD", "MOULD", "MOULD"});
    // A single hint outweighs three useless guesses.
    helped.hintsUsed = 1;
    EXPECT_LT(helped.Stuckness(), -1);
}

// --- what is kept -----------------------------------------------------------------------------------

TEST(WordGuessProgress, ComesBackFromItsSavedText)
{
    StateForDiff state(GetSettings(Difficulty::Easy));
    state.StartWord("CRANE");
    // Replaces the whole Round part, hints included, so incorrectHints has to be set after it.
    static_cast<Round&>(state) = After("CRANE", {"AUDIO", "STARE", "GR"});
    state.incorrectHints = "XYZ";
    state.FinishWord(false);
    // Two submitted rows and the one being typed are written; the three empty ones are not.
    EXPECT_NE(ToJson(state).find(R"("rows":["AUDIO","STARE","GR"],)"), std::string::npos);
    EXPECT_NE(ToJson(state).find(R"("PercentSuccessStr":"0%")"), std::string::npos);
    auto loaded = FromJson<StateForDiff>(ToJson(state));
    EXPECT_EQ(loaded, state);
    // IsSound belongs to Round and doesn't know gameIsFinished, so it judges only the board, which
    // was left in the middle of a word.
    EXPECT_TRUE(loaded.IsSound());
    EXPECT_EQ(loaded.Typed(), "GR");
}

TEST(WordGuessProgress, RefusesADamagedBoard)
{
    auto sound = After("CRANE", {"AUDIO", "GR"});
    EXPECT_TRUE(sound.IsSound());
    auto isSound = [&](auto damage) {
        // Works on a copy, so each case has exactly one fault.
        Round round = sound;
        damage(round);
        return round.IsSound();
    };
    EXPECT_FALSE(isSound([](Round& r) { r.word = "CRAN"; }));
    EXPECT_FALSE(isSound([](Round& r) { r.word = "cRANE"; }));
    EXPECT_FALSE(isSound([](Round& r) { r.rowIndex = 7; }));
    EXPECT_FALSE(isSound([](Round& r) { r.rowIndex = -1; }));
    // The typed row GR has two letters, and columnIndex must agree with it.
    EXPECT_FALSE(isSound([](Round& r) { r.columnIndex = 3; }));
    EXPECT_FALSE(isSound([](Round& r) { r.rows[0] = "AUDI"; }));
    // Rows below the current one must be empty.
    EXPECT_FALSE(isSound([](Round& r) { r.rows[5] = "A"; }));
    // A submitted row that equals the word means that it was solved, so the game is no longer in
    // progress; six wrong rows below are over in the same way.
    EXPECT_FALSE(isSound([](Round& r) { r.rows[0] = r.word; }));
    EXPECT_FALSE(After("CRANE", std::vector<std::string>(numRows, "AUDIO")).IsSound());
}

TEST(WordGuessProgress, GivesAHintEveryFewWords)
{
    auto& settings = GetSettings(Difficulty::Medium);
    StateForDiff state(settings);
    std::string gifts;
    for (int word = 1; word <= 17; ++word)
        if (state.GiftHint(settings)) gifts += std::to_string(word) + " ";
    // Medium asks for 5 words first and then one more, up to 6: 5, 5 + 6 = 11, 11 + 6 = 17.
    EXPECT_EQ(gifts, "5 11 17 ");
    EXPECT_EQ(state.numHintsRemaining, 1 + 3);
}

TEST(WordGuessProgress, CountsGuessesOfWonAndLostWords)
{
    StateForDiff state;
    auto finish = [&](int rows, bool succeeded) {
        state.rowIndex = rows;
        state.FinishWord(succeeded);
    };
    finish(6, false);
    // With no best so far even the lost word sets it; 3 then beats 6, and 4 changes nothing.
    EXPECT_EQ(state.bestGuesses, 6);
    finish(3, true);
    finish(4, true);
    EXPECT_EQ(state.bestGuesses, 3);
    EXPECT_EQ(state.totalGuesses, 13);
    // Two of three words were solved, which rounds to 67.
    EXPECT_EQ(state.PercentSuccessStr(), "67%");
}

}  // namespace
}  // namespace lumidor::word_guess
