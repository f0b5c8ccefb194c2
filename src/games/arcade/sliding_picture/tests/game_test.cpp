/*
 * Runs the whole game in a test host, to check what depends on frames and on the screen: the
 * length of the shuffle and the room left for a banner.
 */
#include "games/arcade/sliding_picture/game.h"

#include "gameframework/tests/host_test.h"
#include "games/arcade/sliding_picture/board_view.h"

namespace lumidor::sliding_picture {
namespace {

struct SlidingGame : HostTest {
    SlidingGame()
    {
        GameCatalog::Add(TheGame());
        Start("53_SLIDINGPICTURE");
    }
};

struct SlidingGameAtRate : SlidingGame, testing::WithParamInterface<int> {};

TEST_P(SlidingGameAtRate, TheShuffleTakesAsLong)
{
    int rate = GetParam(), frames = 0;
    // The limit of five seconds turns a shuffle that doesn't end into a failure instead of a hang.
    for (; frames < 5 * rate && !Game().canTap(); ++frames) app->RunFrame(1.f / rate);
    EXPECT_NEAR(double(frames) / rate, 2.25, 0.1);  // it began in the last tenth of a second
}

INSTANTIATE_TEST_SUITE_P(FramesASecond, SlidingGameAtRate, testing::Values(30, 60, 120));

TEST_F(SlidingGame, TheBoardMakesRoomForABanner)
{
    host->LayOutForBanner(400);
    app->RunFor(3);
    auto& tray = *Game().object.Find<SlidingPuzzleLayoutOrganizer>()->object.Children().front();
    // World units times 100 give layout units. The tray has to end above -960 + 400 = -560, with 1
    // allowed for rounding.
    EXPECT_GE(tray.WorldRect().min.y * 100, -960 + 400 - 1);
}

}  // namespace
}  // namespace lumidor::sliding_picture
