/*
 * Plays the whole game through its host: a saved state is written, the game started and continued,
 * then taps and drags go in and the text of DescribeState is compared. Resume must come before any
 * play, since it puts the game in the catalogue and opens the board. Hold and Drag turn board
 * squares into finger positions. Boards are written from the top row down, so the last row of a
 * text is y 0 and holds a1.
 */
#include "games/blocks/block_burst/game.h"

#include "foundation/tests/report_lines.h"
#include "gameframework/high_scores.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/blocks/block_burst/controller.h"
#include "games/blocks/block_burst/tests/blocks.h"
#include "games/blocks/block_burst/toolbox/blocks_visualization.h"
#include "games/blocks/block_burst/tutorial.h"
#include "games/blocks/block_burst/view/look.h"
#include "models/temporal_highscores.h"

namespace lumidor::block_burst {
namespace {

using testing::HasSubstr;

// Each line is half full and no two empty squares share a side, so only single squares and
// diagonals fit.
constexpr const char* chequered = "0.0.0.0. .0.0.0.0 0.0.0.0. .0.0.0.0 0.0.0.0. .0.0.0.0 0.0.0.0. .0.0.0.0";

struct BurstGame : HostTest {
    // The state is saved before Start, so that the game finds it and offers Continue. One free
    // undo goes with it; the hand fills slots 0 to 2 in colours 1 to 3.
    void Resume(const char* board, BlockIds hand,
                PowerButtonsAvailable buttons = PowerButtonsAvailable::UndoHammerHint)
    {
        MinigameSettings::Instance().SetPowerButtonsAvailable(buttons);
        BlockBurstLoadedData data{.cells = CellsOf(board),
                                  .blockOptions = {{0, hand[0], 1}, {1, hand[1], 2}, {2, hand[2], 3}},
                                  .freeUndoCount = 1};
        StateLoader("blockBurst_Medium").SaveState([&] { return SerializeState(data); }, false);
        GameCatalog::Add(TheGame());
        Start("116_BLOCKBURST");
        app->RunFor(1);
        TapOn("Continue");
        app->RunFor(1.5);
    }
    std::string State() { return Game().DescribeState(); }

    // Moves the finger so that the block's anchor comes to lie at `to`, in squares from a1.
    void Hold(int slot, Vec2 to)
    {
        auto& table = *Game<BlockBurstController>().table;
        auto onScreen = [&](Vec2 at) {
            return Camera::Main()->WorldToScreen(table.object.ToWorld(at * pitch));
        };
        Vec2 finger = BlockOptionController::PositionOf(slot);
        Input::Press(0, onScreen(finger));
        app->RunFor(0.05);
        // Measured after the press, so that a shift of the block on being grabbed is counted in.
        // The drag multiplies the finger's way by extraTouchDeltaAcceleration, hence the division
        // below.
        Vec2 way = GridController::CenterOf({0, 0}) + to -
                   table.currentBlockOptions[slot]->CurrentBlock()->Position();
        Input::Move(0, onScreen(finger + way / BlockDrag::extraTouchDeltaAcceleration));
        app->RunFor(0.05);
    }
    void Drag(int slot, Vec2 to)
    {
        Hold(slot, to);
        Input::Lift(0);
        app->RunFor(0.3);
    }
};

TEST_F(BurstGame, BlocksSnapToANearPlaceOrGoBack)
{
    Resume("44...... 444444.4", {single, square, single});
    Drag(1, {1, 0});
    EXPECT_THAT(State(), HasSubstr("score 0,"));
    // 5.45 rounds to 5, which is filled, yet the block goes to the free square at 6. One square
    // and a line of 10 make 11.
    Drag(0, {5.45f, 0});
    EXPECT_THAT(State(), HasSubstr("score 11,"));
    EXPECT_EQ(Game().GetScore(), 11);
    TapOn("Undo");
    EXPECT_THAT(State(), testing::AllOf(HasSubstr("score 0,"), HasSubstr("undo 0"), HasSubstr("444444.4")));
    EXPECT_EQ(Game().GetScore(), 0);

    Hold(0, {6, 0});
    // A pause ends the drag, so the lift that follows drops nothing.
    Game().DoOnAppPause();
    Input::Lift(0);
    app->RunFor(0.3);
    EXPECT_THAT(State(), HasSubstr("score 0,"));
}

TEST_F(BurstGame, IsPlayedAboveATallBannerOnAWideScreen)
{
    Resume("44...... 444444.4", {single, square, single});
    Screen::Resize({1440, 1920});
    host->LayOutForBanner(400);
    app->RunFor(1);
    // The button has to clear the banner of 400 by more than 40.
    EXPECT_GT(CanvasToScreen(PointToPress("Hint")).y, 440);
    Drag(0, {6, 0});
    EXPECT_THAT(State(), HasSubstr("score 11,"));
}

TEST_F(BurstGame, APowerThatDoesNothingCostsNothing)
{
    Resume(chequered, {single, bigSquare, bigSquare});
    TapOn("Undo");
    TapOn("Hint");
    EXPECT_TRUE(Game().ToastIsShowing());
    EXPECT_THAT(State(), HasSubstr("undo 1, refresh 1, hammer 1, hint 1"));
    Game().HideToast(true);

    TapOn("Hammer");
    TapOn("a1");
    // a1 is empty, so the tap there uses up nothing and the hammer stays armed for b1.
    EXPECT_THAT(State(), HasSubstr("hammer armed"));
    TapOn("b1");
    EXPECT_THAT(State(), testing::AllOf(HasSubstr("hammer 0"), HasSubstr("...0.0.0"),
                                        testing::Not(HasSubstr("armed"))));
}

TEST_F(BurstGame, OneMoreLifeGoesOnAndALostGameCountsItsSquares)
{
    TokenManager::Instance().SetTokenCount(1);
    Resume(chequered, {single, bigSquare, bigSquare});
    Drag(0, {0, 0});
    app->RunFor(3);
    TapOn("Save Me");
    app->RunFor(1);
    EXPECT_TRUE(Game().canTap());
    EXPECT_THAT(State(), HasSubstr("undos 0"));

    host->Exit();
    app->RunFor(1);
    // Resume adds the game to the catalogue again, so the first entry has to go.
    GameCatalog::Clear();
    Resume(chequered, {bigSquare, bigSquare, bigSquare});
    app->RunFor(2);
    TapOn("No, thanks");
    app->RunFor(0.4);
    // Half of the 64 squares are filled and bring 10 points each. The score and the stored record
    // are complete while the squares still pop, but the text with the record is not up yet.
    EXPECT_EQ(Game().GetScore(), 320);  // while the first squares pop: the app may be closed now
    EXPECT_EQ(LoadTemporalHighScores(TheGame().info, host->difficulty).GetAllTime(), 320);
    EXPECT_FALSE(IsSeen("Best 320"));
    EXPECT_TRUE(Game().gameWon());
    app->RunFor(3.6);
    TapOn("Play again");
    app->RunFor(2);
    EXPECT_TRUE(Game().canTap());
    EXPECT_THAT(State(), HasSubstr("score 0,"));
}

TEST_F(BurstGame, TheViewerShowsTheWholeCatalogue)
{
    auto& page = app->Scene().Add("Page");
    BuildBlocksVisualization(page);
    app->RunFrame();
    EXPECT_EQ(page.FindAll<BlockController>().size(), AllBlocks().size());
}

TEST_F(BurstGame, VariantsSetByHandTakeEffectOnATestLevel)
{
    Resume(chequered, {single, single, single});
    auto& game = Game<BlockBurstController>();
    auto& set = *game.abSettings();
    EXPECT_TRUE(Variants::SetVariant(set, AbIndexes::HammerMode, 1));
    // Opened after the accepted change, so the two lines counted below are those of the two
    // refusals.
    ReportLines log;
    EXPECT_FALSE(Variants::SetVariant(set, AbIndexes::HammerMode, 2));
    EXPECT_FALSE(Variants::SetVariant(set, AbIndexes::SmallPiecesOdds, 0));
    EXPECT_EQ(log.Take().size(), 2u);
    game.OnTestLevelChanged({"Two colours", {.cells = CellsOf("1212.1..")}});
    TapOn("Hammer");
    // The first back key disarms the hammer unused, the second finds nothing to close.
    EXPECT_TRUE(game.OnBackKey());
    EXPECT_FALSE(game.OnBackKey());
    EXPECT_THAT(State(), HasSubstr("hammer 1"));
    app->RunFor(0.5);  // not as a double-click
    TapOn("Hammer");
    TapOn("a1");
    // Variant 1 takes a whole colour: the 1s at a1, c1 and f1 go together.
    EXPECT_THAT(State(), HasSubstr(".2.2...."));

    Variants values(set.Values());
    Variants::SetEasy(set);
    // values was made before SetEasy and still follows it, so it reads the numbers of the set and
    // holds no copy.
    EXPECT_EQ(values.Tuning(Difficulty::Medium).bestProbProgSpeed, 0.83f);
    Variants::SetDefault(set);
    EXPECT_EQ(values.Tuning(Difficulty::Medium).bestProbProgSpeed, 1);
}

TEST_F(BurstGame, TheTutorialExplainsOnlyThePlayersButtons)
{
    using enum PowerButtonsAvailable;
    auto& settings = MinigameSettings::Instance();
    // With explains at 1 page 8 is left out, without a hint button 14 goes, and at 0 just the
    // three basic pages remain.
    for (auto [explains, buttons, expected] : {std::tuple{2, UndoRefreshHint, "0 2 5 8 10 14 "},
                                               {1, UndoRefreshHint, "0 2 5 10 14 "},
                                               {2, UndoHammer, "0 2 5 10 "},
                                               {2, None, "0 2 5 "},
                                               {0, UndoHint, "0 2 5 "}}) {
        settings.Values().OverrideValue(20, explains);
        settings.SetPowerButtonsAvailable(buttons);
        std::string shown;
        for (int marker : tutorialMarkers)
            if (ShowsTutorialPage(marker)) shown += Format("{0} ", marker);
        EXPECT_EQ(shown, expected);
    }
}

}  // namespace
}  // namespace lumidor::block_burst
