/*
 * Checks which part of the list words come from, how long they stay away, and what happens when
 * few or none are acceptable. The fixture gives each test a Preferences store of its own, which
 * stands in for a saved record when a second picker is made with the same key.
 */
#include "games/words/shared/word_common.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "foundation/text/format.h"
#include "platform/base/random.h"
#include "platform/store/preferences.h"

namespace lumidor::words {
namespace {

using Words = WordCommon::Words;

struct WordCommonTest : testing::Test {
    WordCommonTest() { Preferences::Use(&store); }
    // The store is a member and about to go, so it must be taken out of use first.
    ~WordCommonTest() override { Preferences::Use(nullptr); }

    static Words Numbered(int count)
    {
        Words words;
        // The blanks and the small letter make the picker normalize: " w0007 " comes back as
        // "W0007". The number is the word's index in the list.
        for (int i = 0; i < count; ++i) words.push_back(Format(" w{0:0000} ", i));
        return words;
    }
    static bool Any(const std::string&) { return true; }

    Preferences store{""};
};

// The shares of the list's fifths (or sevenths and so on) from which words come.
TEST_F(WordCommonTest, EasierGamesDrawFromTheFront)
{
    struct Case {
        Difficulty difficulty;
        int extraEasiness, portions;
        std::vector<double> shares;
    };
    Random random(3);
    Random::Use(&random);
    // 1050 divides by both 5 and 7, into portions of 210 or 150, so none is shorter than the
    // others.
    auto words = Numbered(1050);
    for (auto& [difficulty, extraEasiness, portions, shares] :
         {Case{Difficulty::Easy, 0, 5, {0.4, 0.35, 0.25}},
          {Difficulty::Easy, 2, 7, {0.4, 0.35, 0.25}},
          {Difficulty::Medium, 0, 5, {0.2, 0.2, 0.2, 0.2, 0.2}},
          {Difficulty::Medium, 1, 5, {0.3, 0.25, 0.2, 0.15, 0.1}},
          {Difficulty::Medium, 3, 7, {0.3, 0.25, 0.2, 0.15, 0.1}},
          {Difficulty::Hard, 2, 5, {0.14, 0.17, 0.212, 0.23, 0.248}},
          {Difficulty::ExtraHard, 2, 5, {0.1, 0.15, 0.22, 0.25, 0.28}}}) {
        std::vector<double> seen(portions);
        for (int i = 0; i < 20000; ++i) {
            auto word = *WordCommon::SelectWord(words, difficulty, Any, extraEasiness, {});
            // "W0420" gives 420 * 5 / 1050 = 2, the third portion.
            seen[std::stoi(word.substr(1)) * portions / words.size()] += 1 / 20000.;
        }
        auto expected = shares;
        expected.resize(portions);
        EXPECT_THAT(seen, testing::Pointwise(testing::DoubleNear(0.015), expected));
        // The tolerance above would let a few stray words pass; a portion without a share must not
        // be drawn from at all.
        for (int i = 0; i < portions; ++i) EXPECT_EQ(seen[i] == 0, expected[i] == 0);
    }
    Random::Use(nullptr);
}

TEST_F(WordCommonTest, WordsStayAwayForSixtyRoundsAlsoAfterARestart)
{
    auto words = Numbered(2000);
    std::vector<std::string> chosen;
    for (int run = 0; run < 4; ++run) {
        // A new picker with the same key plays the restart. It finds 0, 30, 60 and again 60 words,
        // since the window is full.
        WordCommon picker("wordguess");
        EXPECT_EQ(picker.RecentWordsCount(), std::min(run * 30, 60));
        for (int i = 0; i < 30; ++i) chosen.push_back(*picker.SelectWord(words, Difficulty::Easy, Any, 0));
    }
    // The 60 rounds may begin in one run and end in another.
    for (int i = 0; i + 60 <= 120; ++i)
        EXPECT_EQ(std::set(chosen.begin() + i, chosen.begin() + i + 60).size(), 60u);
    EXPECT_EQ(chosen[0].size(), 5u);
    EXPECT_EQ(chosen[0][0], 'W');
}

TEST_F(WordCommonTest, AnAcceptableWordIsFoundWhereverItIs)
{
    auto words = Numbered(2000);
    auto last = [](const std::string& word) { return word == "W1999"; };
    auto none = [](const std::string&) { return false; };
    WordCommon picker("hangman");
    // W1999 lies in the last fifth, which easy games never draw from, so only the search through
    // the whole list finds it.
    EXPECT_EQ(picker.SelectWord(words, Difficulty::Easy, last, 0), "W1999");
    // The only word is recent: ten draws refuse it and the eleventh takes it.
    EXPECT_EQ(picker.SelectWord({"w1999"}, Difficulty::Hard, last, 0), "W1999");  // although it is recent
    EXPECT_EQ(picker.SelectWord(words, Difficulty::Easy, none, 0), std::nullopt);
    EXPECT_EQ(picker.SelectWord({}, Difficulty::Easy, Any, 0), std::nullopt);
    // W1999 was added twice and counts twice; the two failed picks added nothing.
    EXPECT_EQ(picker.RecentWordsCount(), 2);
}

TEST_F(WordCommonTest, DamagedRecordStartsAnew)
{
    store.SetText("Model.WordCommon_hangman.recentWords", "[\"cut");
    EXPECT_EQ(WordCommon("hangman").RecentWordsCount(), 0);
}

}  // namespace
}  // namespace lumidor::words
