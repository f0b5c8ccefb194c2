/*
 * Checks what Statistics makes of noted results, mostly through the one line of text that List
 * joins from all entries, each followed by a space. The fixture puts a store of its own behind
 * Preferences, so its tests start without results and leave none behind. The rounding test works
 * on plain numbers and needs no store.
 */
#include "gameframework/statistics/statistics.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "gameframework/game_info.h"
#include "gameframework/statistics/base_statistics.h"
#include "platform/store/preferences.h"

namespace lumidor {
namespace {

using enum Difficulty;

struct PlayerStatistics : testing::Test {
    // Members are built before this body runs and destroyed after the destructor's body, so the
    // store exists for as long as Preferences points to it.
    PlayerStatistics() { Preferences::Use(&store); }
    ~PlayerStatistics() override { Preferences::Use(nullptr); }

    static std::string List(const GameInfo& game)
    {
        std::string text;
        for (auto& statistic : Statistics::GetStatistics(game, Medium)) text += statistic.ToString() + " ";
        return text;
    }
    Preferences store{""};
};

TEST_F(PlayerStatistics, AgainstTheComputer)
{
    GameInfo game{.id = "DUEL", .isTwoPlayer = true};
    EXPECT_EQ(List(game), "Wins:0 Losses:0 Current streak:0 Best streak:0 ");
    Statistics::NoteTwoPlayerWin("DUEL", Medium);
    Statistics::NoteTwoPlayerWin("DUEL", Medium);
    Statistics::NoteTwoPlayerLoss("DUEL", Medium);
    Statistics::NoteTwoPlayerWin("DUEL", Medium, 12.5);
    // 3 wins in 4 games are 75%. The loss ended a streak of 2, and the win after it began a new
    // one. The score of 12.5 stays out until the game asks for scores.
    EXPECT_EQ(List(game), "Wins:3 Losses:1 Win percentage:75% Current streak:1 Best streak:2 ");
    Statistics::NoteTwoPlayerDraw("DUEL", Medium, 8);
    Statistics::NoteTwoPlayerRestart("DUEL", Medium);
    game.noteScoreInStatsIfTwoPlayer = true;
    // A draw counts as half a win and a restart as a loss: 3.5 of 6 is 58%. The scores 12.5 and 8
    // average 10.25, shown as 10.
    EXPECT_EQ(
        List(game),
        "Wins:3 Draws:1 Losses:2 Win percentage:58% Current streak:0 Best streak:2 High score:12 Average "
        "score:10 ");
    EXPECT_FALSE(Statistics::HaveTwoPlayerStats("DUEL", Hard));
}

TEST_F(PlayerStatistics, AmongFour)
{
    // Six results make only four counted games, since just one of the last three enters, as a
    // fourth place. One win in four is 25%, and the places 1 and 2 in a row give the top-two
    // streak of 2.
    for (int position : {1, 2, 3, Statistics::abandoned, 6, 0})
        Statistics::NoteFourPlayerResult("CARDS", Medium, position);
    EXPECT_EQ(
        List({.id = "CARDS", .isFourPlayer = true}),
        "First place:1 Second place:1 Third place:1 Fourth place:1 Win percentage:25% Current streak:0 Best "
        "streak:1 ");
    EXPECT_EQ(Statistics::GetFourPlayerStats("CARDS", Medium).longestTop2Streak, 2);
}

TEST_F(PlayerStatistics, OwnValuesOfAGameKeepTheirPlace)
{
    GameInfo game{.id = "PUZZLE"};
    Statistics::SetStatistics("PUZZLE", Medium, {{"C", 1}, {"A", 1}});
    // With false, known keys keep their place and new ones go to the end: C, A, B. With true, the
    // given keys come first in their given order and the rest follow: B, A, C.
    Statistics::UpdateStatistics("PUZZLE", Medium, {{"A", 2}, {"B", 2.5f}}, false);
    EXPECT_EQ(List(game), "C:1 A:2 B:2.50 ");
    Statistics::UpdateStatistics("PUZZLE", Medium, {{"B", 3}, {"A", 3}}, true);
    EXPECT_EQ(List(game), "B:3 A:3 C:1 ");
    // The key must be the one under which Statistics keeps this list; otherwise the intact list
    // would still be read.
    Preferences::Current().SetText("Model.statistics.stats_PUZZLE_Medium", "[{\"key\":");
    EXPECT_EQ(List(game), "") << "what can't be read is not there";
}

TEST_F(PlayerStatistics, LevelsOfWordGamesBelongToALanguage)
{
    EXPECT_EQ(Statistics::GetLevelForGameWithLanguage("WORDS", Easy), -1);
    Statistics::NoteLevel("WORDS", Easy, 7, Language::German);
    Statistics::NoteLevel("WORDS", Easy, 3, Language::English);
    // Without a language given, the one noted last counts: English has 3. Noting a Medium level in
    // German switches back, so Easy then gives 7.
    EXPECT_EQ(Statistics::GetLevelForGameWithLanguage("WORDS", Easy), 3);
    EXPECT_EQ(Statistics::GetLevel("WORDS", Easy), -1);
    Statistics::NoteLevel("WORDS", Medium, 1, Language::German);
    EXPECT_EQ(Statistics::GetLevelForGameWithLanguage("WORDS", Easy), 7);
}

TEST(BaseStatistics, HalvesAreRoundedToEvenPercents)
{
    // 1 of 8 is 12.5% and becomes 12, 3 of 8 is 37.5% and becomes 38; rounding halves up would
    // give 13 for the first. The extra parentheses keep the macro from splitting at the comma in
    // the braces.
    EXPECT_EQ((BaseStatistics{1, 7}.PercentSuccessStr()), "12%");
    EXPECT_EQ((BaseStatistics{3, 5}.PercentSuccessStr()), "38%");
}

}  // namespace
}  // namespace lumidor
