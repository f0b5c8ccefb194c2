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

TEST_F(HostTest, APoolShotIsTheSameHoweverFewFramesThePullTakes)
{
    GameCatalog::Add(TheGame());
    Start("3_POOL");
    app->RunFor(1);
    auto& input = *Game<ControllerPool>().cueInput;
    for (auto& pull : {std::vector<Vec2>{{0, -200}}, {{0, -200}, {100, -200}}}) {
        std::vector<Vec2> shots;
        input.onShot = [&](Vec2 shot) { shots.push_back(shot); };
        for (int frames : {60, 3, 1}) {
            Vec2 white = PointToPress("WHITE"), from;
            Input::Press(0, CanvasToScreen(white));
            for (Vec2 to : pull) {
                for (int i = 1; i <= frames; ++i) {
                    app->RunFrame();
                    Input::Move(0, CanvasToScreen(white + Lerp(from, to, float(i) / float(frames))));
                }
                from = to;
            }
            Input::Lift(0);
            app->RunFor(1);
        }
        ASSERT_EQ(shots.size(), 3u);
        for (Vec2 shot : shots) EXPECT_LT(Distance(shot, shots[0]), 0.01f) << pull.size();
    }
}

}  // namespace
}  // namespace lumidor::pool
