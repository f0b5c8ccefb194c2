#include "games/arcade/pool/game.h"

#include "gameframework/tests/host_test.h"
#include "games/arcade/pool/controller.h"

namespace lumidor::pool {
namespace {

TEST_F(HostTest, PoolGoesOnFromATestPosition)
{
    using enum BilliardType;
    GameCatalog::Add(TheGame());
    host->playingAgainstBot = true;
    Start("3_POOL");
    app->RunFor(1);
    auto& game = Game<ControllerPool>();
    game.OnTestLevelChanged({Player::BLUE, {{WHITE, {0, -5}}, {BLACK, {5, 5}}, {BLUE, {0, 0}}}});
    EXPECT_THAT(game.DescribeState(), testing::HasSubstr("BLUE to shoot, 7 : 6, balls rest"));
    app->RunFor(2.5);
    EXPECT_THAT(game.DescribeState(), testing::HasSubstr("balls roll")) << "it is the computer's turn";
}

TEST_F(HostTest, APoolShotIsAsStrongHoweverFewFramesThePullTakes)
{
    GameCatalog::Add(TheGame());
    Start("3_POOL");
    app->RunFor(1);
    auto& input = *Game<ControllerPool>().cueInput;
    std::vector<float> strengths;
    input.onShot = [&](Vec2 pull) { strengths.push_back(pull.Length()); };
    for (int frames : {1, 3, 60}) {
        Vec2 white = PointToPress("WHITE");
        Input::Press(0, CanvasToScreen(white));
        app->RunFrame();
        for (int i = 1; i <= frames; ++i) {
            Input::Move(0, CanvasToScreen(white + Vec2{0, 350.f * float(i) / float(frames)}));
            if (i < frames) app->RunFrame();
        }
        Input::Lift(0);
        app->RunFor(1);
    }
    ASSERT_EQ(strengths.size(), 3u);
    EXPECT_THAT(strengths, testing::Each(testing::FloatNear(strengths[2], 0.01f)));
}

}  // namespace
}  // namespace lumidor::pool
