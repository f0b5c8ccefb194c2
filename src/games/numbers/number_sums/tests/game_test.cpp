/*
 * Runs the game in a test app: `Begin` stores a prepared save, registers the game, sets the
 * variants and starts it. The tests then tap things by name, let time pass with `RunFor` and
 * compare the controller's progress. Those times have to outlast the animations in between, so a
 * slower effect can break a test. The last three tests call the loader and the board directly,
 * without a running game.
 */
#include "games/numbers/number_sums/game.h"

#include "foundation/tests/report_lines.h"
#include "gameframework/tests/host_test.h"
#include "games/numbers/number_sums/controller.h"
#include "games/numbers/number_sums/making/solution_counter.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"
#include "platform/store/resources.h"

namespace lumidor::number_sums {
namespace {

using enum NumberSumsAction;

struct NumberSumsGame : HostTest {
    // On a level whose top row is 7 8 7 6, of which the 6 doesn't count.
    void Begin(int levelIndex, bool autoFinishes, bool explains = true)
    {
        MinigameSettings::Instance().NumberSumsAutoFinish = autoFinishes;
        // The save keeps its defaults of 3 lives and 1 hint, from which the tests count. `value()`
        // throws should seed 0 stop giving a solvable level.
        SavedGame game{.currentLevel = levelIndex, .board = NumberSums(SolvedLevel(4, 0).value())};
        StateLoader("numberSums_Medium").SaveState([&] { return game.Serialize(); }, false);
        GameCatalog::Add(TheGame());
        // The variants with the finish toast, and with every strategy or none explained on every difficulty.
        AbSettings variants("111_NUMBERSUMS_ab", "111_NUMBERSUMS", Variants::experiments.ranges);
        variants.OverrideValue(AbIndexes::MarkToCompleteToast, 1);
        variants.OverrideValue(AbIndexes::ShowingCurrentStratToast, explains ? 5 : 0);
        variants.OverrideValue(AbIndexes::ShowingStratToastsInThisDiff, 0);
        Start("111_NUMBERSUMS");
        app->RunFor(1);
    }
    const SavedGame& Now() { return Game<NumberSumsController>().Progress(); }
    // Cells are numbered row by row: on a side of 4, {1, 3} is `Cell13`, from 3 * 4 + 1.
    void TapCell(Vec2i at) { TapOn("Cell" + std::to_string(at.y * Now().board.Size() + at.x)); }
    void TapAll(NumberSumsAction needing)
    {
        // The list is made once, before the first tap. The tool in hand has to fit already: the
        // game starts with the eraser, and tapping `Tool` swaps it.
        for (Vec2i at : Now().board.OpenDigits(needing)) TapCell(at);
    }
};

// Index 3 is the fourth level; the step to 4 adds a hint to the 1 of the save.
TEST_F(NumberSumsGame, IsSolvedWithBothToolsAndTheFifthLevelBringsAHint)
{
    Begin(3, false);
    TapAll(Erase);
    TapOn("Tool");
    TapAll(Mark);
    app->RunFor(6);
    EXPECT_EQ(std::tuple(Now().currentLevel, Now().lives, Now().hintsRemaining), std::tuple(4, 3, 2));
    EXPECT_TRUE(Game().canTap());
}

// With automatic finishing on, the last erasure sets the end of the level going. Closing right
// then must keep the counter at 3, although time runs on.
TEST_F(NumberSumsGame, NoLevelIsSkippedByLeavingBeforeItShows)
{
    Begin(3, true);
    TapAll(Erase);
    Game().OnClosingGame();  // the game still moves while the menu covers it
    app->RunFor(9);
    EXPECT_EQ(Now().currentLevel, 3);
}

TEST_F(NumberSumsGame, IsStillPlayedAboveATallBanner)
{
    Begin(0, false);
    host->LayOutForBanner(400);
    app->RunFor(1);
    EXPECT_GT(CanvasToScreen(PointToPress("Hint")).y, 480);
    TapAll(Erase);
    EXPECT_TRUE(Now().board.OpenDigits(Erase).empty());
}

// The save's one hint is spent and the second level brings none, so 0 remain.
TEST_F(NumberSumsGame, FinishesByItselfWhenAskedTo)
{
    Begin(0, true);
    TapOn("Hint");
    TapAll(Erase);
    app->RunFor(9);
    EXPECT_EQ(std::tuple(Now().currentLevel, Now().hintsRemaining), std::tuple(1, 0));
}

TEST_F(NumberSumsGame, FinishesWithTheOtherEffectsAndWhenOnlyErasingIsLeft)
{
    Begin(0, false);
    auto& game = Game<NumberSumsController>();
    // `Begin` left automatic finishing off, so it is switched on in the running controller.
    // Marking everything leaves just digits to erase, the reverse of the test above.
    game.SetAutoFinishMode(AutoFinishMode::enable, true);
    game.autoFinishAnimationStyle = AutoFinishAnimationStyle::AllAtOnce;
    game.view->lineCompleteAnimationType = LineCompleteAnimationType::EndToSumCell;
    game.view->sumAlwaysGoesLast = true;
    TapOn("Tool");
    TapAll(Mark);
    app->RunFor(7);
    EXPECT_EQ(Now().currentLevel, 1);
}

TEST_F(NumberSumsGame, AFixedDigitShowsTheMistakeBeforeItGoes)
{
    Begin(0, false);
    auto& view = *Game<NumberSumsController>().view;
    NumberSums board = Now().board;
    board.TapAt({4, 3}, Erase, true);
    view.CellEventHappened(board, {4, 3});
    auto& digit = *view.At({4, 3}).object.Child("Value");
    app->RunFor(0.4);
    EXPECT_TRUE(digit.IsActiveSelf());
    app->RunFor(0.5);
    EXPECT_FALSE(digit.IsActiveSelf());
}

TEST_F(NumberSumsGame, ThreeMistakesLeadToTheOfferOfALife)
{
    Begin(7, false);
    // The same digit is erased wrongly three times, as a mistake leaves it open; the numbers are
    // the lives after each tap.
    for (int lives : {2, 1, 0}) {
        TapCell({1, 3});
        app->RunFor(0.5);
        EXPECT_EQ(Now().lives, lives);
    }
    EXPECT_TRUE(Game().IsHeldByApp());
}

TEST_F(NumberSumsGame, ACutOffSaveKeepsItsLevelNumber)
{
    auto level = *NumberSumsLevelLoader({.modelKey = "test", .useModel = false}, {}).GetLevel(77);
    SavedGame game{41, level.LevelID, level.Hash(), 0, 0, NumberSums(level)};
    // At 6 bits a character, 60 characters hold 360 bits: level number, id and hash get through,
    // and what is cut off comes later. So `ReadHeader` can still find the 41.
    StateLoader("numberSums_Medium").SaveState([&] { return game.Serialize().substr(0, 60); }, false);
    GameCatalog::Add(TheGame());
    ReportLines log;
    Start("111_NUMBERSUMS");
    EXPECT_EQ(Now().currentLevel, 41);
}

TEST_F(NumberSumsGame, JumpsAwayFromACelebrationWithOtherVariants)
{
    Begin(0, true);
    TapAll(Erase);
    auto& game = Game<NumberSumsController>();
    game.variants().SetDiffCurve(19);
    game.variants().SetExcludingHardestStrat(true);
    game.variants().SetAutoFinishBothDirs(true);
    game.ApplyAbSettings();
    // Before level 0 comes the last of the 1700, index 1699. The celebration already under way
    // mustn't move the counter on from there.
    game.LoadPrevLevel();
    app->RunFor(9);
    EXPECT_EQ(Now().currentLevel, 1699);
    EXPECT_EQ(game.variants().LoaderOptions().diffCurve, 19);
    EXPECT_TRUE(game.variants().Choice().ExcludingHardestStrat());
    EXPECT_TRUE(game.variants().AutoFinishBothDirs());
    EXPECT_TRUE(game.canTap());
}

TEST_F(NumberSumsGame, TellsHowToFinishWhenOnlyCirclingIsLeft)
{
    Begin(0, false, false);
    auto& game = Game();
    TapAll(Erase);
    // Waits up to a minute but stops at the first sight of the toast, which might be gone again
    // later.
    for (int second = 0; second < 60 && !game.ToastIsShowing(); ++second) app->RunFor(1);
    EXPECT_TRUE(game.ToastIsShowing());
}

TEST_F(NumberSumsGame, TheWrongToolOnTheCoachsDigitCostsNoLife)
{
    Begin(0, false);
    auto move = Now().board.GetNextStrategyToBeUsed().value();
    // Puts the wrong tool in hand: the eraser is there from the start, so it is swapped just when
    // the move is an erasure.
    if (move.action == Erase) TapOn("Tool");
    app->RunFor(17);
    ASSERT_TRUE(Game().ToastIsShowing());
    TapCell(move.gridPosition);
    EXPECT_EQ(Now().lives, 3);
    EXPECT_TRUE(Game().ToastIsShowing());
    TapOn("Tool");
    TapCell(move.gridPosition);
    app->RunFor(1);
    EXPECT_TRUE(Now().board[move.gridPosition].isSolved);
    EXPECT_FALSE(Game().ToastIsShowing());
}

TEST_F(NumberSumsGame, HintsSolveStoredLevels)
{
    NumberSumsLevelLoader loader({.modelKey = "test", .useModel = false}, {});
    for (int id = AllLevelsCount - 1; id >= 0; id -= 40) {
        auto& level = *loader.GetLevel(id);
        EXPECT_TRUE(IsSound(level)) << id;
        NumberSums board(level);
        while (auto move = board.GetNextStrategyToBeUsed()) {
            for (Vec2i at : board.CellsToHighlight(*move))
                EXPECT_EQ(board[at].RightAction(), move->action) << id;
            // `ASSERT` leaves the test at once; after a wrong move the loop could get the same one
            // again without end.
            ASSERT_EQ(board.TapAt(move->gridPosition, move->action), NumberSums::Tap::Right) << id;
        }
        EXPECT_TRUE(board.IsSolved()) << id;
    }
}

TEST_F(NumberSumsGame, WithoutTheLastPacksTheSearchGoesBackwards)
{
    for (int pack : {13, 14, 15}) Resources::Provide(PackName(pack), {});
    ReportLines log;
    NumberSumsLevelLoader loader({.modelKey = "test", .difficulty = Difficulty::ExtraHard, .useModel = false},
                                 {});
    int id = loader.GetCurrentLevel(1699).LevelID;
    // Taken back before the checks, so that later tests read the real packs again.
    Resources::ForgetProvided();
    EXPECT_EQ(id / levelsPerPack, 12);
    EXPECT_THAT(log, testing::Contains(testing::HasSubstr("switching to going backwards")));
}

TEST_F(NumberSumsGame, TheStrictestChoiceFindsNewLevelsToTheEnd)
{
    LevelChoice choice{.limitHardestStart = 12, .exclude5x5InXHard = true};
    for (auto difficulty : {Difficulty::Easy, Difficulty::Hard, Difficulty::ExtraHard}) {
        NumberSumsLevelLoader loader({.modelKey = "test", .difficulty = difficulty, .useModel = false},
                                     choice);
        std::set<int> ids;
        // A repeated index asks the same range twice, and the second answer must still be a new
        // level; `insert` tells when an id was there already.
        for (int index : {0, 0, 1, 1698, 1699, 1699}) {
            auto level = loader.GetCurrentLevel(index);
            EXPECT_FALSE(level.HasHardestStrategy());
            EXPECT_NE(level.n_rows, difficulty == Difficulty::Easy ? 8 : 4);
            EXPECT_TRUE(ids.insert(level.LevelID).second);
        }
    }
    NumberSumsLevelLoader loader({.modelKey = "test", .useModel = false},
                                 {.levelLimit = 1400, .numCycling = 200});
    // From 1400 on, the indices 1200 to 1399 repeat: 1650 is 250 past the limit, 250 % 200 is 50,
    // thus 1250.
    EXPECT_EQ(loader.GetInternalIndex(1400), 1200);
    EXPECT_EQ(loader.GetInternalIndex(1650), 1250);
}

}  // namespace
}  // namespace lumidor::number_sums
