/*
 * Plays the game through its host, with taps on named places and simulated time, and reads the
 * outcome from the text of DescribeState. The fixture turns auto fall off before the game starts,
 * so a block waits for its tap. The drop number in the text tells how many blocks have come, and
 * its last line is the lowest row of the board.
 */
#include "games/numbers/number_drop/game.h"

#include "foundation/tests/report_lines.h"
#include "framework/haptic.h"
#include "gameframework/tests/host_test.h"
#include "games/numbers/number_drop/controller.h"
#include "models/minigame_settings.h"

namespace lumidor::number_drop {
namespace {

struct NumberDropGame : HostTest {
    void SetUp() override
    {
        HostTest::SetUp();
        MinigameSettings::Instance().NumberDropAutoFall = false;
        GameCatalog::Add(TheGame());
        Start("115_NUMBERDROP");
        app->RunFor(1);
    }
    bool StateHolds(const char* text) { return Game().DescribeState().find(text) != std::string::npos; }
};

TEST_F(NumberDropGame, AForcedDifficultyStartsAgainOnItsOwnBoard)
{
    auto numLines = [this] { return std::ranges::count(Game().DescribeState(), '\n'); };
    TapOn("Column0");
    app->RunFor(1);
    auto linesBefore = numLines();
    ReportLines log;
    Game()._forceDifficulty = Difficulty::Hard;
    app->RunFor(1);
    EXPECT_TRUE(StateHolds("drop 1,"));
    EXPECT_EQ(numLines(), linesBefore - 1);
}

TEST_F(NumberDropGame, IsStillPlayedAboveATallBanner)
{
    host->LayOutForBanner(400);
    app->RunFor(1);
    EXPECT_GT(CanvasToScreen(PointToPress("Undo")).y, 440);
    TapOn("Column0");
    app->RunFor(1);
    // One number and four empty cells in the lowest row show that the tap reached the first column
    // in spite of the banner.
    EXPECT_THAT(Game().DescribeState(), testing::ContainsRegex("\n[0-9]+ [.] [.] [.] [.]\n$"));
}

TEST_F(NumberDropGame, ADropGivesOneHapticPulseInEitherSetting)
{
    int pulses = 0;
    auto wasEnabled = std::exchange(Haptic::isEnabled, [] { return true; });
    auto device = std::exchange(Haptic::device, [&pulses](Haptic::Effect) { ++pulses; });
    for (auto [column, atChainEnd] : {std::pair{"Column0", true}, {"Column4", false}}) {
        Game<NumberDropController>().pellamHaptics = atChainEnd;
        TapOn(column);
        app->RunFor(1);
        // Reading the count also clears it, so the second setting is counted from zero.
        EXPECT_EQ(std::exchange(pulses, 0), 1);
    }
    Haptic::isEnabled = wasEnabled;
    Haptic::device = device;
}

TEST_F(NumberDropGame, ATapJustBeforeTheLandingDropsTheNextBlock)
{
    auto tap = [this](const char* column) {
        Input::Press(0, CanvasToScreen(PointToPress(column)));
        app->RunFrame();
        Input::Lift(0);
    };
    tap("Column0");
    // The first block is still on its way here, as the assertion checks. The second tap has to
    // wait as an early touch, which lasts 0.22 seconds after the lift; drop 3 shows that both
    // blocks landed.
    app->RunFor(0.28);
    ASSERT_TRUE(StateHolds("drop 1,"));
    tap("Column4");
    app->RunFor(2);
    EXPECT_TRUE(StateHolds("drop 3,"));
}

}  // namespace
}  // namespace lumidor::number_drop
