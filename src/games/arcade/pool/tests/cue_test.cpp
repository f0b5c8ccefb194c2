#include "games/arcade/pool/cue.h"

#include <gtest/gtest.h>

namespace lumidor::pool {
namespace {

TEST(PoolCue, StrongerPullsShootHarderUpToALimit)
{
    EXPECT_FLOAT_EQ(ShotVelocity({0, 5}).y, 5 * potenzaLancio);
    EXPECT_FLOAT_EQ(ShotVelocity({0, 2 * potenzaMassima}).y, potenzaMassima * potenzaLancio);
}

TEST(PoolCue, AimFollowsTheFingersTurnAndMoreFinelyOnABall)
{
    struct Case {
        int strength;
        float fingerFrom, fingerTo;  // degrees around the ball
        bool onABall;
        float aim;  // where it then points
    };
    for (auto [strength, from, to, onABall, aim] :
         {Case{8, 0, 0, false, 0}, Case{8, 0, 90, false, 112.5f}, Case{8, 0, 90, true, 45},
          Case{4, 0, 80, true, 90}, Case{8, 0, 200, false, 250}, Case{3, 0, 90, false, 90}}) {
        Aim cue;
        cue.newAimModeStrength = strength;
        auto pull = [](float degrees) { return Vec2{4, 0}.Rotated(degrees); };
        cue.Start(pull(from));
        constexpr int frames = 10;
        for (float i = 1; i <= frames; ++i)
            cue.UpdateAimDirection(pull(std::lerp(from, to, i / frames)) * i, onABall);
        EXPECT_LT(Distance(cue.Direction(pull(to)), Vec2{1, 0}.Rotated(aim)), 0.01f)
            << "from " << from << " to " << to << " at strength " << strength;
    }
}

TEST(PoolCue, AimIsFineOnlyOnBallsOfAnotherColour)
{
    using enum BilliardType;
    struct Case {
        Player shooter;
        BilliardType ahead;
        float degrees;  // for 4 of the finger
    };
    for (auto [shooter, ahead, degrees] : {Case{Player::RED, RED, 5}, Case{Player::RED, BLUE, 2},
                                           Case{Player::BLUE, BLUE, 5}, Case{Player::BLUE, BLACK, 2}}) {
        auto round = Round::RetoreGameState(shooter, {{WHITE, {0, 0}}, {ahead, {0, 5}}});
        Aim aim;
        aim.Start({0, 3});
        aim.Follow(round, Vec2{0, 3}.Rotated(4));
        EXPECT_LT(Distance(aim.Direction({}), Vec2{0, 1}.Rotated(degrees)), 0.001f) << EnumName(ahead);
    }
}

TEST(PoolCue, GuideShowsWhatThePlayerChose)
{
    Table table;
    table.billiards = {{BilliardType::WHITE, {0, -8}}, {BilliardType::RED, {0, 0}}};
    struct Case {
        GuideType type;
        Vec2 direction;
        bool target, white;
    };
    for (auto [type, direction, target, white] :
         {Case{GuideType::None, {0, 1}, false, false}, Case{GuideType::TargetLine, {0, 1}, true, false},
          Case{GuideType::Ball8, {0, 1}, true, true}, Case{GuideType::Ball8, {1, 0}, false, false}}) {
        Guide guide = FirstHitPrediction(table, direction, type);
        EXPECT_EQ(guide.target.has_value(), target) << EnumName(type);
        EXPECT_EQ(guide.white.has_value(), white) << EnumName(type);
    }
    Guide full = FirstHitPrediction(table, {0, 1}, GuideType::TargetLine);
    EXPECT_NEAR(full.target->to.y, 7.5f, 0.001f);
    table.billiards[1].position = {0, Table::size.y / 2 - 3};
    Guide short_ = FirstHitPrediction(table, {0, 1}, GuideType::TargetLine);
    EXPECT_LT(Distance(short_.target->from, short_.target->to), Distance(full.target->from, full.target->to));
}

}  // namespace
}  // namespace lumidor::pool
