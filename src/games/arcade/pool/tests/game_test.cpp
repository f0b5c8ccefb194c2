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

}  // namespace
}  // namespace lumidor::pool
