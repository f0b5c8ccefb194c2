/*
 * Plays whole games through the user interface: each test saves a state, starts the game from it,
 * then draws, taps or asks for hints. Results are mostly read back from the saved state, so the
 * tests cover saving as well as play. Cells are named by column letter and row number, so a1 is
 * the top left one and c2 is (2, 1). Most tests share one board of ten cells whose solution has to
 * be found by the solver.
 */
#include "games/paths/fill/game.h"

#include "gameframework/widgets/power_button.h"
#include "games/paths/fill/level_loader.h"
#include "games/paths/fill/saved_game.h"
#include "games/paths/shared/tests/path_game_test.h"
#include "models/minigame_settings.h"

namespace lumidor::fill {
namespace {

using paths::NamesOf;

struct FillGame : paths::PathGameTest {
    static constexpr const char *id = "108_FILL", *key = "fill_Medium";

    FillGame() { GameCatalog::Add(TheGame()); }
    // No solution is stored; the solver finds a1 a2 a3 b3 c3 c2 d2 d1 c1 b1.
    void StartWith(Round round = {FillLevel::Parse("S... .#.. ...#")}, int level = 0)
    {
        StateForDiff state;
        state.level = level;
        state.round = std::move(round);
        state.melodyThisLevel = Melody::Pentatonic;
        // Goes through the saved form, as a real start does, so the round must pass the checks
        // made on reading.
        StartFrom(id, key, SerializeState(state));
    }
    Round SavedRound() { return DeserializeState(Saved(key)).round.value(); }
    std::string Line() { return NamesOf(SavedRound().line); }
    void Hint()
    {
        TapOn("Hint");
        app->RunFor(2);
    }
};

TEST_F(FillGame, ASloppyFingerSolvesEverySize)
{
    // The nine places are starting points for widths 3 to 11. From each, the loop below walks on
    // to the first level of the wanted width.
    FillLevelLoader loader({});
    int width = 3;
    for (int place : {0, 500, 3000, 8000, 13000, 18000, 22000, 26000, 27000}) {
        while (loader.GetLevelSafe(place)->width != width) ++place;
        auto& level = *loader.GetLevelSafe(place);
        StartWith({level}, 7);
        DrawSloppily(level.solution);
        EXPECT_EQ(Line(), NamesOf(level.solution)) << width;
        EXPECT_FALSE(Game().canTap());
        host->OnCloseButtonTapped();
        app->RunFor(1);
        ++width;
    }
}

TEST_F(FillGame, ASolvedLevelLeadsToTheNext)
{
    StartWith();
    Draw("a1 a2 a3 b3 c3");
    // Starts on c3, where the first drag ended, and so continues that line up to the tenth cell.
    Draw("c3 c2 d2 d1 c1 b1");
    app->RunFor(4);
    EXPECT_TRUE(Game().canTap() && IsSeen("Level 2"));
    EXPECT_EQ(Line(), "");
    // The board that was set up has been replaced by one from the loader.
    EXPECT_GT(SavedRound().level.id, 0);
}

TEST_F(FillGame, TheLineIsTakenBackCutAndContinued)
{
    StartWith();
    // Each drag works on the line left by the one before. The first steps back from d2 to d1, the
    // second cuts the line at c1 and turns off, and the third goes back from the end to b1. The
    // fourth begins on c3, which is no longer on the line, so nothing changes. The last starts
    // afresh from a1.
    for (auto [drawn, line] : {std::pair{"a1 b1 c1 d1 d2 d1", "a1 b1 c1 d1"},
                               {"c1 c2 c3", "a1 b1 c1 c2 c3"},
                               {"c3 b1", "a1 b1"},
                               {"c3 b3", "a1 b1"},
                               {"a1 a2", "a1 a2"}}) {
        Draw(drawn);
        EXPECT_EQ(Line(), line) << drawn;
    }
    TapOn("Restart");
    EXPECT_EQ(Line(), "");
    EXPECT_TRUE(IsSeen("RestartInactive"));
}

TEST_F(FillGame, AHintMendsAWrongLineAndItsMovesStay)
{
    StartWith();
    // Only a1 agrees with the solution, so the hint drops three cells and lays two moves after it.
    Draw("a1 b1 c1 c2");
    Hint();
    EXPECT_EQ(Line(), "a1 a2 a3");
    EXPECT_TRUE(Says("hints 1, used 1"));
    // Drags that go back into the hinted cells leave them in place, while those that go on from a3
    // count. The tap on a1 removes just b3 and c3.
    for (auto [drawn, line] : {std::pair{"a2 a1 b1", "a1 a2 a3"},
                               {"a3 b3 c3 a3 a2 a1", "a1 a2 a3"},
                               {"a3 b3 c3", "a1 a2 a3 b3 c3"},
                               {"a1", "a1 a2 a3"},
                               {"a3 b3", "a1 a2 a3 b3"}}) {
        Draw(drawn);
        EXPECT_EQ(Line(), line) << drawn;
    }
    TapOn("Restart");
    EXPECT_EQ(Line(), "a1 a2 a3");

    // Nine of ten cells are filled, so the second hint completes the level. The next one shows no
    // hints left, and its count of used ones starts at 0.
    Draw("a3 b3 c3 c2 d2 d1 c1");
    Hint();
    app->RunFor(3);
    EXPECT_TRUE(Says("level 2, hints 0, used 0"));
}

TEST_F(FillGame, ADragFromTheStartOfHintedMovesShowsAtOnceWhereTheLineGoesOn)
{
    StartWith();
    Hint();
    // The finger rests on the start, though the hinted line ends at a3.
    Move({0, 0});
    app->RunFor(0.2);
    EXPECT_GT(Game().object.FindObject("Head")->Scale().x, 1.2);
}

TEST_F(FillGame, HintedMovesThatAreMissingComeBackForNothing)
{
    // Index 4 is the fifth cell, c3, but the line has two cells. The three that are missing are
    // laid while the number of hints stays at 2.
    StartWith({FillLevel::Parse("S... .#.. ...#"), paths::ParsePath("a1 a2"), 4});
    Hint();
    EXPECT_EQ(Line(), "a1 a2 a3 b3 c3");
    EXPECT_TRUE(Says("hints 2"));
}

TEST_F(FillGame, ALevelWithoutASolutionCostsNoHint)
{
    expectsErrors = true;
    // Of nine cells coloured like a chessboard, five share the colour of the corners. A line
    // through all of them must begin on that colour, and b1 has the other one.
    StartWith({FillLevel::Parse(".S. ... ...")});
    Hint();
    EXPECT_TRUE(Game().canTap() && Says("hints 2"));
}

TEST_F(FillGame, ASolvedBoardThatIsRestoredCostsNoHint)
{
    StateForDiff state;
    // All nine cells are filled, so there is no move left to hint at when the game starts.
    state.round = Round{FillLevel::Parse("S.. ... ..."), paths::ParsePath("a1 a2 a3 b3 b2 b1 c1 c2 c3")};
    state.melodyThisLevel = Melody::Pentatonic;
    StateLoader(key).SaveState([&] { return SerializeState(state); }, false);
    Start(id);
    ASSERT_TRUE(Game().canTap());
    // Invokes the button's callback directly. The level is passed and both hints remain.
    Game().object.Find<PowerButton>()->button->callback.onTap.Invoke();
    app->RunFor(5);
    EXPECT_TRUE(Says("level 2, hints 2"));
}

TEST_F(FillGame, APauseInMidDrawKeepsTheLine)
{
    StartWith();
    Draw("a1 a2 a3");
    Move({0, 2});
    Move({1, 2});
    Game().DoOnAppPause();
    // The pause saves the line as it was before the unfinished drag. Blocking the game then ends
    // the drag, which commits b3.
    EXPECT_EQ(Line(), "a1 a2 a3");
    Game().Block(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    app->RunFor(0.1);
    EXPECT_EQ(Line(), "a1 a2 a3 b3");
}

TEST_F(FillGame, ATapInsteadOfADragIsAnsweredWithAdvice)
{
    StartWith();
    // c2 is neither the start nor on a line, so no drag can begin there.
    Draw("c2");
    app->RunFor(1);
    EXPECT_TRUE(Game().ToastIsShowing());
}

TEST_F(FillGame, ProgressIsResetOnRequest)
{
    MinigameSettings::Instance().AddPendingProgressReset(id, Difficulty::Medium);
    StartWith({FillLevel::Parse("S.. ... ...")}, 30);
    EXPECT_TRUE(IsSeen("Level 1"));
    // The request is used up, or the next start would reset the progress again.
    EXPECT_FALSE(MinigameSettings::Instance().HasPendingProgressReset(id, Difficulty::Medium, false));
}

TEST_F(FillGame, WithoutAnyPackThereIsStillALevel)
{
    expectsErrors = true;
    for (int altDiffN : {-1, 1, 3})
        for (int section = 0; section < LevelSet::numSections; ++section)
            Resources::Provide(LevelSet{altDiffN}.PackName(section), {});
    // An empty text means no saved game, so the level must come from the loader, whose packs were
    // just emptied.
    StartFrom(id, key, "");
    Hint();
    // The start and two hinted moves, so the level that steps in can be solved too.
    EXPECT_EQ(SavedRound().line.size(), 3u);
}

}  // namespace
}  // namespace lumidor::fill
