/*
 * Plays the whole game through its host with taps and drags, then compares the state with what
 * board and circle show. Tests that need known words provide their own level files before the game
 * starts; the others use the levels it finds itself. Time passes only through RunFor, so its
 * length decides whether a motion or a change of level has ended.
 */
#include "games/words/word_connect/controller.h"

#include "foundation/save/brotli.h"
#include "gameframework/tests/host_test.h"
#include "games/words/word_connect/crossword_grid.h"
#include "games/words/word_connect/game.h"
#include "games/words/word_connect/letter_circle.h"

namespace lumidor::word_connect {
namespace {

struct Playing : HostTest {
    Ref<Wordfinder> game;

    void Begin(Difficulty difficulty)
    {
        GameCatalog::Add(TheGame());
        host->difficulty = difficulty;
        Start("75_WORDFINDER");
        app->RunFor(1);
        game = Game<Wordfinder>();
    }
    // On Hard, where no letter is given away.
    void BeginWith(const std::vector<WordList>& levels)
    {
        // The same levels go under each English postfix, so it doesn't matter which file the game
        // picks. This must come before Begin, which starts the game.
        std::string text = ToJson(levels);
        for (auto& postfix : PostfixesOf(Language::English))
            Resources::Provide(LevelFileName(Language::English, Difficulty::Hard, postfix),
                               BrotliPack(Bytes(text.begin(), text.end())));
        Begin(Difficulty::Hard);
    }
    void Draw(const std::string& word)
    {
        std::vector<Vec2> places;
        for (auto* key : game->circle->KeysFor(word)) places.push_back(PointToPress(key->object.name));
        gestures::Drag(places);
        app->RunFor(0.1);
    }
    void Solve()
    {
        // RemainingWords gives a copy, so the loop isn't disturbed when a drawn word is added to
        // the found ones.
        for (auto& placement : game->State().RemainingWords())
            if (game->canTap()) Draw(placement.word);
    }
    void ExpectTheViewsToShowTheState()
    {
        // Hidden cells are cleared in a copy of the solution, and the rest must equal the tiles
        // that have a letter. The circle may be shuffled, so there only the set of letters counts.
        auto& crossword = game->CurrentLevel();
        Grid2D<char> expected = crossword.grid, shown(game->grid->Width(), game->grid->Height());
        for (auto hidden : game->State().AllNotGuessedTiles()) expected.Set(hidden.pos, 0);
        for (auto [tile, x, y] : game->grid->AllTilesWithPos())
            if (tile->HasLetter()) shown.Set(x, y, tile->Letter());
        EXPECT_TRUE(shown == expected) << game->DescribeState();
        EXPECT_TRUE(std::ranges::is_permutation(game->circle->Letters(), crossword.GetLetters()));
    }
};

TEST_F(Playing, FourLevelsAreDrawnAndBringAFreeHint)
{
    Begin(Difficulty::Medium);
    for (int level = 0; level < 4; ++level) {
        ASSERT_EQ(game->Level(), level);
        // Levels 1 to 3 bring nothing; the hint comes when the level counter reaches 4, after the
        // loop's last round.
        EXPECT_EQ(game->NumHintsRemaining(), 2);
        TapOn("Shuffle");
        ExpectTheViewsToShowTheState();
        Solve();
        app->RunFor(4.2);
    }
    EXPECT_EQ(game->NumHintsRemaining(), 3);
    game->Restart();
    EXPECT_EQ(game->Level(), 0);
    EXPECT_EQ(game->NumHintsRemaining(), 2);
}

TEST_F(Playing, OnlyNewWordsOfTheCrosswordCount)
{
    BeginWith({{"TEAM", "TEA", "MAT"}});
    // TEA counts once though drawn twice. MEAT can be spelled with the circle but isn't in the
    // crossword.
    for (const char* word : {"TEA", "TEA", "MEAT", "TE", "T"}) Draw(word);
    app->RunFor(1);
    EXPECT_EQ(game->PlacedWords(), std::vector{*game->State().Find("TEA")});
    ExpectTheViewsToShowTheState();
    EXPECT_FALSE(IsSeen("Guess"));
}

TEST_F(Playing, HintsAloneFinishALevelAndOneThatShowsNothingIsFree)
{
    BeginWith({{"TEAM", "MAT"}, {"STAR", "ART"}});
    game->NumHintsRemaining() = 10;
    // TEAM and MAT share the M, which makes 4 + 3 - 1 = 6 tiles. The seventh tap finds nothing to
    // show, so 10 - 6 = 4 hints are left.
    for (int i = 0; i < 7; ++i) TapOn("Hint");
    EXPECT_EQ(game->NumHintsRemaining(), 4) << "the board has six tiles";
    EXPECT_EQ(game->PlacedWords().size(), 2u);
    app->RunFor(4);
    EXPECT_EQ(game->Level(), 1);

    // Fills the state directly, past the counter and the views, so that the next tap has no letter
    // to give.
    while (game->State().AddRandomHint()) {
    }
    TapOn("Hint");
    EXPECT_EQ(game->NumHintsRemaining(), 4);
}

TEST_F(Playing, ALevelWithoutALayoutIsSkipped)
{
    // ABCD comes with the twelve ordered pairs of its letters, for which no layout is expected.
    // The skipped level still counts, so STAR is on level 1.
    BeginWith({Split("ABCD AB AC AD BA BC BD CA CB CD DA DB DC", ' '), {"STAR", "ART"}});
    EXPECT_EQ(game->Level(), 1);
    ExpectTheViewsToShowTheState();
}

TEST_F(Playing, EachLanguageAndDifficultyKeepsItsOwnBoard)
{
    Begin(Difficulty::Easy);
    Draw(game->CurrentLevel().words[1].word);
    std::string english = game->DescribeState();

    // Each change comes while the letters that a new level gives away are still on their way.
    game->language = Language::German;
    app->RunFor(0.1);
    game->_forceDifficulty = Difficulty::Hard;
    app->RunFor(1);
    EXPECT_THAT(game->DescribeState(), testing::HasSubstr("de_levels_hard"));
    ExpectTheViewsToShowTheState();

    // The language changes right after the last word, before the next level can come. The finished
    // level must still count, which the end of the test checks.
    Solve();
    game->language = Language::English;
    game->_forceDifficulty = Difficulty::Easy;
    app->RunFor(4.5);
    EXPECT_EQ(game->DescribeState(), english);
    ExpectTheViewsToShowTheState();

    game->language = Language::German;
    game->_forceDifficulty = Difficulty::Hard;
    app->RunFor(0.5);
    EXPECT_EQ(game->Level(), 1);
}

}  // namespace
}  // namespace lumidor::word_connect
