#include "games/party/five_dice/game.h"

#include "foundation/save/model.h"
#include "gameframework/tests/host_test.h"
#include "games/party/five_dice/saved_game.h"

namespace lumidor::five_dice {
namespace {

using testing::HasSubstr;

struct FiveDiceGame : HostTest {
    // Two people. Each has only the sixes open, and 45 points above them; RED has rolled three sixes.
    FiveDiceGame()
    {
        YazyGameState state;
        state.red = state.blue = {{3, 6, 9, 12, 15, {}, 0, 0, 0, 0, 0, 0, 20}};
        state.Roll({6, 2, 6, 1, 6}, false);
        Model("yatzy_2p").SetString("state", SerializeState(state));
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = false;
        Start("71_YAZY");
        app->RunFor(1);
        if (IsSeen("Continue")) TapOn("Continue");
        app->RunFor(1);
    }
};

TEST_F(FiveDiceGame, TwoPeopleResumeAndFinishAndTheBonusIsPaidOnce)
{
    EXPECT_THAT(Game().DescribeState(), HasSubstr("dice 6 2 6 1 6"));
    TapOn("RED_SIXES");
    Vec2 play = CanvasToScreen(PointToPress("PlayButton"));
    for (int tap = 0; tap < 4; ++tap) {
        Input::Press(0, play);
        app->RunFor(0.05);
        Input::Lift(0);
        app->RunFor(0.35);
    }
    app->RunFor(7);
    EXPECT_EQ(Game().GetPlayerScore(Player::RED), 63 + 35 + 20);

    for (int roll = 0; roll < 3; ++roll) {
        TapOn("RollButton");
        app->RunFor(1);
    }
    EXPECT_FALSE(IsSeen("Extra roll"));
    TapOn("BLUE_SIXES");
    TapOn("PlayButton");
    app->RunFor(8);
    EXPECT_TRUE(IsSeen("Play again"));
    EXPECT_EQ(Model("yatzy_2p").GetString("state", ""), "");
}

}  // namespace
}  // namespace lumidor::five_dice
