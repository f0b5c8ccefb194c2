// Aiming, throwing and restarting in the real scene.
#include "games/party/darts/game.h"

#include "gameframework/tests/host_test.h"
#include "games/party/darts/controller.h"

namespace lumidor::darts {
namespace {

// Aims are in board radii from the centre, with y upwards. The first lies at 0.6 of 170 mm, so 102
// mm out in the triple ring; the last is about 1.27 radii out, past the board.
constexpr Vec2 triple20{0, 0.6f}, single1{0.25f, 0.76f}, wall{0.9f, 0.9f};

struct DartsGame : HostTest {
    DartsGame()
    {
        GameCatalog::Add(TheGame());
        Start("105_DARTS");
        host->playingAgainstBot = false;
        AwaitDart();
        // Either side may begin. If blue does, a miss passes the turn on and leaves both at 301,
        // so the tests can count on red.
        if (!Says("RED")) Throw(wall);
    }

    ControllerDarts& Darts() { return Game<ControllerDarts>(); }
    DartsSlider& Across() { return *Darts().sight->horizontalSlider; }
    DartsSlider& Upright() { return *Darts().sight->verticalSlider; }
    bool Says(const std::string& start) { return Darts().DescribeState().starts_with(start); }

    void RunUntil(const std::function<bool()>& condition, float frame)
    {
        for (float time = 0; !condition(); time += frame) {
            if (time > 20) throw std::runtime_error("it takes too long");
            app->RunFrame(frame);
        }
    }

    void AwaitDart()
    {
        // Waits at most six seconds and doesn't complain. After a win no further dart comes, so
        // that ends the wait too.
        for (int i = 0; i < 60 && !Across().IsPlaying() && !Darts().gameWon(); ++i) app->RunFor(0.1);
    }

    void Launch(Vec2 aim)
    {
        Across().SetValue(aim.x);
        Darts().OnInputDirection();
        // The pause lets the touch area take presses again and the second slider start. A shorter
        // one would throw at the centre line.
        app->RunFor(0.2);
        Upright().SetValue(aim.y);
        Darts().OnInputDirection();
        app->RunFor(0.5);
    }

    void Throw(Vec2 aim)
    {
        Launch(aim);
        AwaitDart();
    }
};

// Red falls by 60 five times, from 301 to 1, and the sixth triple overshoots. Blue scores a single
// 1 once and then misses.
TEST_F(DartsGame, GoesFrom301ToExactlyZero)
{
    for (int i = 0; i < 6; ++i) {
        Throw(triple20);  // the sixth is too much
        Throw(i == 0 ? single1 : wall);
    }
    EXPECT_TRUE(Says("RED to throw, 1 : 300"));
    EXPECT_EQ(Darts().GetPlayerScore(Player::RED), 1);
    EXPECT_EQ(Darts().object.FindAll<Dart>().size(), 2u);
    Throw(single1);
    EXPECT_TRUE(Darts().gameWon());
    // Until the win this gave the rest; now it gives the points made, so blue's 300 left reads as
    // 1.
    EXPECT_EQ(Darts().GetPlayerScore(Player::RED), 301);
    EXPECT_EQ(Darts().GetPlayerScore(Player::BLUE), 1);

    app->RunFor(3);
    EXPECT_TRUE(IsSeen("Red wins!"));
    EXPECT_FALSE(IsSeen("0 : 300"));  // the rests would make the winner look beaten
}

TEST_F(DartsGame, TheSliderNeverSticksAtAnEnd)
{
    // Starts beyond an end matter: a slider that turned whenever it was outside would flip on each
    // step. A sweep takes about 100 steps, so 3000 steps give about 30 turns.
    for (float start : {-1.f, -1.03f, 1.03f}) {
        Across().SetValue(start);
        int turns = 0;
        for (int step = 0; step < 3000; ++step) {
            int direction = Across().Direction();
            Across().OnPhysicsStep();
            turns += direction != Across().Direction();
        }
        EXPECT_NEAR(turns, 30, 1) << start;
    }
}

TEST_F(DartsGame, TheDetailViewAndTheRestartQuestionHoldTheSlider)
{
    app->RunFor(0.4);
    TapOn("Details");
    float held = Across().Value();
    TapOn("TouchArea");
    EXPECT_EQ(Across().Value(), held);
    // The first back key closes the detail view and is used up by that. The second finds nothing
    // to close.
    EXPECT_TRUE(Darts().OnBackKey());
    app->RunFor(0.4);
    EXPECT_GT(Across().Value(), held);
    EXPECT_FALSE(Darts().OnBackKey());

    Darts().OnInputDirection();
    Darts().OnRestartDialogOpen();  // before the second slider has started
    app->RunFor(0.5);
    EXPECT_EQ(Upright().Value(), 0);
    Darts().OnRestartDialogClose();
    app->RunFor(0.5);
    EXPECT_LT(Upright().Value(), 0);
}

// At 0.8 across and 0 up the dart hits the single 6, so 301 becomes 295. The second tap comes
// after 0.12 s, when presses count again but the upright slider still rests at 0.
TEST_F(DartsGame, ADoubleTapCountsOnceAndAHastySecondTapThrowsAtTheCentreLine)
{
    Across().SetValue(0.8f);
    Darts().OnInputDirection();
    app->RunFor(0.05);
    EXPECT_FALSE(Darts().touchArea->TakesPresses());
    app->RunFor(0.07);
    EXPECT_TRUE(Darts().touchArea->TakesPresses());
    Darts().OnInputDirection();
    app->RunFor(0.25);
    EXPECT_FALSE(Upright().IsPlaying());
    app->RunFor(1);
    EXPECT_TRUE(Says("BLUE to throw, 295"));
}

TEST_F(DartsGame, ADartInFlightDoesNotScoreAfterARestart)
{
    Launch(triple20);
    Darts().DoRestart();
    app->RunFor(3);
    // Only the end of the text is compared, because either side may begin the new round.
    EXPECT_TRUE(Darts().DescribeState().ends_with("301 : 301"));
    EXPECT_EQ(Darts().object.FindAll<Dart>().size(), 1u);
    EXPECT_TRUE(Across().IsPlaying());
}

// If the restart kept the one dart already thrown, the next two would be split between the sides
// as 300 : 300. A whole turn takes 2 from one side, whichever begins.
TEST_F(DartsGame, ATurnOfTwoDartsIsWholeAfterARestartInItsMiddle)
{
    Darts().dartsPerPlayer = 2;
    Throw(single1);
    Darts().DoRestart();
    AwaitDart();
    for (int dart = 0; dart < 2; ++dart) Throw(single1);
    EXPECT_THAT(Darts().DescribeState(), testing::ContainsRegex("299 : 301|301 : 299"));
}

TEST_F(DartsGame, TheComputerThrowsTheSameAtAnyFrameRate)
{
    std::vector<Vec2> aims;
    for (float rate : {30.f, 60.f, 120.f}) {
        Random random(5);
        Random::Use(&random);
        Darts().CalculateDifficulty();
        Darts().bot->Play(301);
        RunUntil([&] { return Upright().IsPlaying(); }, 1 / rate);
        RunUntil([&] { return !Upright().IsPlaying(); }, 1 / rate);
        aims.push_back(Darts().sight->Aim());
        // The generator is a local of this loop pass, so it must be unhooked before it goes out of
        // scope.
        Random::Use(nullptr);
        Darts().DoRestart();
        AwaitDart();
    }
    EXPECT_EQ(aims[0], aims[1]);
    EXPECT_EQ(aims[1], aims[2]);
}

}  // namespace
}  // namespace lumidor::darts
