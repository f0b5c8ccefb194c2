/*
 * Plays levels through the running app, with presses on the screen and taps on named buttons, and
 * checks the model, the views, the host and the saved progress. TileGame starts the game at a
 * chosen level and takes tiles where the camera shows them. The tests decide how many frames or
 * seconds go by, so they can act while a tile is in flight or wait until it has landed.
 */
#include "games/tiles/tile_match/game.h"

#include "collections/list_extensions.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "games/tiles/tile_match/controller.h"
#include "games/tiles/tile_match/making/proof.h"
#include "models/game_user.h"
#include "models/popups/popup_manager.h"

namespace lumidor::tile_match {
namespace {

using testing::HasSubstr;

struct TileGame : HostTest {
    void Play(int levelNumber, Difficulty difficulty = Difficulty::Easy)
    {
        // Has to come before Start, so that the game opens at this level.
        GameUser::FindOrInitialize(TapMatchUser::GAME_ID).levelNumber = levelNumber;
        GameCatalog::Add(TheGame());
        host->difficulty = difficulty;
        Start(TapMatchUser::GAME_ID);
        app->RunFor(2.5);
    }
    LevelView& View() { return Game<TapMatchController>().levelView(); }
    Level& level() { return View().level(); }
    std::string State() { return Game().DescribeState(); }

    // Within two frames, so that the tile is still in flight afterwards.
    void Take(const Tile& tile)
    {
        Input::Press(0, Camera::Main()->WorldToScreen(View().FindTileView(tile).object.Position()));
        app->RunFrame();
        Input::Lift(0);
        app->RunFrame();
    }
    void FillStack()
    {
        // Taking an icon that waits least often puts off triples. Seven waiting tiles without
        // three alike need at least four icons, as 2 + 2 + 2 + 1 = 7.
        auto numWaiting = [this](Tile* tile) {
            return std::ranges::count(level().stack.unsolvedTiles(), tile->iconNumber, &Tile::iconNumber);
        };
        while (!level().stack.isFull()) Take(*MinElement(level().accessibleTiles, numWaiting));
        app->RunFor(1.5);
    }
};

TEST_F(TileGame, TilesInFlightTogetherEndInTheirSlotsAndWin)
{
    Play(7);
    int taken = 0;
    for (auto* tile : InReverseOrderOfDealing(level())) {
        Take(*tile);
        ASSERT_TRUE(tile->removed());
        // Eleven tiles are taken at two frames each before the pause, so their flights overlap.
        // Slots shift as like tiles are grouped, and each tile must still end in the slot of its
        // final index.
        if (++taken % 11 != 0) continue;
        app->RunFor(1.5);
        for (auto* waiting : level().stack.tiles())
            EXPECT_LT(Distance(View().FindTileView(*waiting).object.At().xy(),
                               LevelStackView::GetSlotPosition(level().stack.IndexOf(*waiting))),
                      0.001f);
    }
    EXPECT_FALSE(host->finished);
    EXPECT_EQ(TapMatchUser::currentLevelNumberUncapped(), 8)
        << "the app may be closed while the last tile flies";
    EXPECT_TRUE(Game().ResultCounts());
    app->RunFor(2);
    EXPECT_TRUE(host->finished);
    // Still 8: the end of the last flight must not raise the number a second time.
    EXPECT_EQ(TapMatchUser::currentLevelNumberUncapped(), 8);
    EXPECT_EQ(Statistics::GetLevel(TapMatchUser::GAME_ID, Difficulty::Easy), 8);
}

TEST_F(TileGame, AFullStackGoesOnForATokenOrIsLost)
{
    TokenManager::Instance().SetTokenCount(1);
    Play(30);
    FillStack();
    TapOn("Save Me");
    app->RunFor(1.5);
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 0);
    EXPECT_FALSE(View().inputBlocked());
    // This needs the room that the token has made: with a full stack the loop would take no tile
    // at all.
    FillStack();
    TapOn("No, thanks");
    EXPECT_TRUE(host->finished);
    EXPECT_EQ(TapMatchUser::currentLevelNumberUncapped(), 30);
    // A new TapMatchUser loads its record when constructed, so this checks that the loss was
    // saved.
    EXPECT_TRUE(TapMatchUser().hasEverLost);
}

TEST_F(TileGame, TheOfferMakesWayForTheOneOfAVideoAndComesBackWithoutOne)
{
    auto& popups = PopupManager::Instance();
    AddPopup<BuyTokensPopupView>(popups.object);
    popups.Initialize();
    popups.AddPopupsContainer(popups.object);
    Play(30);
    FillStack();
    // Looks at the card inside the game over view, because that card is what makes way for the
    // popup.
    auto isOffered = [&card = *Game<TapMatchController>().gameOver->object.Child("Wrapper")] {
        return card.IsActive();
    };
    EXPECT_TRUE(isOffered());
    TapOn("Save Me");
    EXPECT_FALSE(isOffered());
    // The key stays down for one frame so that the app can notice it. Leaving the popup this way
    // brings no token, so the offer has to return.
    Input::KeyDown(Key::Back);
    app->RunFrame();
    Input::KeyUp(Key::Back);
    app->RunFor(1);
    EXPECT_TRUE(isOffered());
    TapOn("Save Me");
    TapOn("Watch a video");
    app->RunFor(1.5);
    EXPECT_FALSE(isOffered());
    EXPECT_FALSE(View().inputBlocked());
}

TEST_F(TileGame, APowerCostsOnlyWhenItActs)
{
    // Level 20 lies beyond the levels that unlock the three powers: 5, 9 and 12.
    Play(20);
    auto& powers = Game<TapMatchController>().powerViews;
    Tile& tile = *level().accessibleTiles.front();
    Take(tile);
    // A tile in flight is stacking, and RemoveLastEntry skips it, so there is nothing to take back
    // and the stock stays at 1.
    powers[0]->ButtonPressed();  // the tile hasn't landed
    app->RunFor(0.5);
    EXPECT_THAT(State(), HasSubstr("back 1"));
    powers[0]->ButtonPressed();
    powers[1]->ButtonPressed();  // it is on its way back
    powers[2]->ButtonPressed();
    app->RunFor(0.5);
    EXPECT_THAT(State(), HasSubstr("back 0, complete 1, reshuffle 1\nstack []"));
    EXPECT_EQ(level().accessibleTiles.front(), &tile);

    // Completing takes away one triple and reshuffling takes nothing, so exactly 3 tiles go. The
    // host's score has to follow the number of tiles left.
    int before = level().TilesLeft();
    TapOn("CompletePower");
    TapOn("ReshufflePower");
    app->RunFor(1.5);
    EXPECT_THAT(State(), HasSubstr("complete 0, reshuffle 0"));
    EXPECT_EQ(level().TilesLeft(), before - 3);
    EXPECT_EQ(host->scores.Get(Player::RED), before - 3);
}

TEST_F(TileGame, HardTakesTheOtherPowersAwayAndLateLevelsComeAgain)
{
    // Saved before the game starts, so the 0 expected below comes from the difficulty and not from
    // an empty stock.
    Power("complete", TutorialLevel::CompletePower).Increase(2);
    Play(521, Difficulty::Hard);
    EXPECT_THAT(State(),
                testing::AllOf(HasSubstr("level 521"), HasSubstr("back 1, complete 0, reshuffle 0")));
    EXPECT_EQ(level().number, 51);
    Game<TapMatchController>().JumpToLevelFast(990);
    // 990 is the end of a round: 51 + 939 % 470 = 51 + 469 = 520.
    EXPECT_EQ(TapMatchUser::currentLevelNumberCapped(), 520);
}

TEST_F(TileGame, TheLessonOfTheFirstLossGoesOnForFreeOrGivesUp)
{
    Play(30);
    auto& controller = Game<TapMatchController>();
    auto& lessons = *controller.tutorialsView;
    // Fills the stack, requests the lesson directly and answers it with the given button. It runs
    // twice in one game, so the first answer must leave room in the stack for the second loss.
    auto loseAndAnswer = [&](const char* button) {
        FillStack();
        controller.gameOver->object.SetActive(false);
        EXPECT_TRUE(lessons.RequestActivation(lessons.Find("FirstTimeLose")));
        // While one lesson is active, a request for another is refused.
        EXPECT_FALSE(lessons.RequestActivation(lessons.Find("PowerBack")));
        app->RunFor(0.5);
        TapOn(button);
        app->RunFor(2);
    };
    loseAndAnswer("ButtonContinue");
    EXPECT_FALSE(View().inputBlocked());
    EXPECT_FALSE(host->finished);
    loseAndAnswer("CloseButton");
    EXPECT_TRUE(host->finished);
}

TEST_F(TileGame, ALevelIsNotLostWhileARoutineWaitsInTheQueue)
{
    Play(30);
    auto wait = [](double seconds) -> Routine { co_await Seconds(seconds); };
    View().routineQueueComponent.QueueRoutine(wait(5));
    // Waits behind the first routine, so the queue is busy for about 5.1 seconds.
    View().routineQueueComponent.QueueRoutine(View().StartFinishableRoutineCo(wait(0.1)));
    FillStack();
    EXPECT_FALSE(level().finished);
    // FillStack has already let at least 1.5 seconds pass, so 5 more make 6.5, which is longer
    // than the queue needs.
    app->RunFor(5);
    EXPECT_TRUE(level().finished);
}

TEST_F(TileGame, ThePointerDragsInEachDirection)
{
    using enum TutorialStepView::PointerState;
    Play(1);
    auto& step = *Game().object.Find<TutorialStepView>();
    auto& pointer = *step.object.Child("PointerHolder")->Child("Pointer");
    for (auto [state, direction] : {std::pair{POINTER_DRAG_UP, Vec2{0, 1}},
                                    {POINTER_DRAG_DOWN, {0, -1}},
                                    {POINTER_DRAG_LEFT, {-1, 0}},
                                    {POINTER_DRAG_RIGHT, {1, 0}}}) {
        step.SetPointerAnimation(state);
        // Read after the switch, so a jump of the pointer to a new starting place doesn't count as
        // part of the drag.
        Vec3 start = pointer.At();
        app->RunFor(0.5);
        EXPECT_LT(Distance((pointer.At() - start).xy().Normalized(), direction), 0.01f);
    }
}

TEST_F(TileGame, ATapToContinueTakesNoTile)
{
    Play(30);
    int landed = 0;
    auto& controller = Game<TapMatchController>();
    controller.stackController->OnTileStacked.Add([&landed](Tile&) { ++landed; });
    controller.StartRoutine(controller.tutorialsView->TapToContinueCo());
    // Lets the routine begin to wait before the first tap comes.
    app->RunFor(0.1);
    // The same gesture is made twice. The first tap is used up by the routine and no tile lands;
    // the second takes a tile, which lands within the second that follows.
    for (int expected : {0, 1}) {
        Take(*level().accessibleTiles.front());
        app->RunFor(1);
        EXPECT_EQ(landed, expected);
    }
}

}  // namespace
}  // namespace lumidor::tile_match
