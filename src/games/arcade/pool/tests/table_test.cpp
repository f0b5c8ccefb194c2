#include "games/arcade/pool/table.h"

#include <gtest/gtest.h>

#include "games/arcade/pool/cue.h"
#include "games/arcade/pool/round.h"

namespace lumidor::pool {
namespace {

float DegreesBetween(Vec2 a, Vec2 b)
{
    return std::abs(std::atan2(Cross(a, b), Dot(a, b))) * 180 / pi;
}

// The white ball in the middle of the lower half, and one other ball.
Table TwoBalls(Vec2 other)
{
    Table table;
    table.billiards = {{BilliardType::WHITE, {0, -8}}, {BilliardType::RED, other}};
    return table;
}

// Rolls until something of this kind has happened.
std::optional<TableEvent> RollUntil(Table& table, TableEvent::Kind kind)
{
    std::vector<TableEvent> events;
    while (!table.IsAtRest()) {
        events.clear();
        table.Step(Table::stepSeconds, events);
        for (auto& event : events)
            if (event.kind == kind) return event;
    }
    return {};
}

TEST(PoolTable, BallsPartAtARightAngleAndFollowTheGuide)
{
    for (float aside : {-1.3f, -0.9f, -0.4f, 0.4f, 0.9f, 1.3f}) {
        Table table = TwoBalls({aside, 2});
        Vec2 target = table.billiards[1].position;
        Guide guide = FirstHitPrediction(table, {0, 1}, GuideType::Ball8);
        ASSERT_TRUE(guide.target && guide.white) << aside;

        table.billiards[0].velocity = {0, 30};
        RollUntil(table, TableEvent::Kind::Touch);
        Vec2 white = table.billiards[0].velocity, red = table.billiards[1].velocity;
        EXPECT_NEAR(DegreesBetween(white, red), 90, 5) << aside;
        EXPECT_LT(DegreesBetween(red, guide.target->to - target), 0.5f) << aside;
        EXPECT_LT(DegreesBetween(white, guide.white->to - guide.white->from), 5) << aside;

        std::vector<TableEvent> events;
        for (int i = 0; i < 10; ++i) table.Step(Table::stepSeconds, events);
        EXPECT_LT(DegreesBetween(table.billiards[1].position - target, guide.target->to - target), 0.5f)
            << aside;
    }
}

TEST(PoolTable, PocketsTakeWhatRollsIntoThem)
{
    constexpr float x = Table::size.x / 2, y = Table::size.y / 2;
    constexpr float along =
        x - Table::cushionWidth - Table::billardColliderRadius;  // touching the long cushion
    struct Case {
        const char* name;
        Vec2 from, direction;
        int pocket;  // -1: none
    };
    for (auto [name, from, direction, pocket] :
         {Case{"across the table", {0, 8}, {1, 1}, 1}, Case{"along a cushion", {along, 5}, {0, 1}, 1},
          Case{"into the middle", {0, 0}, {-1, 0}, 2}, Case{"past the middle", {along, 5}, {0, -1}, 5},
          Case{"against a cushion", {0, 5}, {1, 0}, -1},
          Case{"beside a corner", {0, y - 6}, {x - 3, 6}, -1}}) {
        Table table = TwoBalls(from);
        table.billiards[1].velocity = direction.Normalized() * 15;
        auto drop = RollUntil(table, TableEvent::Kind::Drop);
        EXPECT_EQ(drop ? drop->other : -1, pocket) << name;
        EXPECT_EQ(table.billiards[1].isScored, pocket >= 0) << name;
    }
}

TEST(PoolTable, BallThatCreepsToAPocketStaysOnTheTable)
{
    auto& pocket = Table::Pockets()[3];
    Table table = TwoBalls(pocket.position - Vec2{pocket.reach + 0.01f, 0});
    table.billiards[1].velocity = {Table::velocitaMassimaPerEntrareInBuca, 0};
    EXPECT_FALSE(RollUntil(table, TableEvent::Kind::Drop));
    EXPECT_LT(Distance(table.billiards[1].position, pocket.position), pocket.reach);
    table.billiards[1].velocity = {2, 0};
    EXPECT_TRUE(RollUntil(table, TableEvent::Kind::Drop)) << "the next push takes it in";
}

TEST(PoolTable, FullRacksBurstAndComeToRestOnTheTable)
{
    for (unsigned seed = 1; seed <= 40; ++seed) {
        Random random(seed);
        Table table = Round::ConfigureNewGameBilliards(Player::RED, random).table, twin = table;
        Vec2 shot = Vec2{random.Float(-0.04f, 0.04f), 1}.Normalized() * (potenzaMassima * potenzaLancio);
        std::vector<TableEvent> events;
        table.billiards[0].velocity = twin.billiards[0].velocity = shot;
        int steps = 0;
        for (; !table.IsAtRest() && steps < 600; ++steps) table.Step(Table::stepSeconds, events);
        EXPECT_LT(steps, 600) << "still rolling after 12 s, seed " << seed;
        EXPECT_GT(events.size(), 20u);
        for (int i = 0; i < steps; ++i) twin.Step(Table::stepSeconds, events);

        for (std::size_t i = 0; i < table.billiards.size(); ++i) {
            auto& ball = table.billiards[i];
            EXPECT_EQ(ball.position, twin.billiards[i].position) << "the same shot ended differently";
            if (ball.isScored) continue;
            Vec2 room = Table::size / 2 - Vec2{1, 1} * Table::billardColliderRadius;
            EXPECT_TRUE(std::abs(ball.position.x) <= room.x && std::abs(ball.position.y) <= room.y) << seed;
            for (std::size_t k = 0; k < i; ++k) {
                auto& other = table.billiards[k];
                float apart = other.isScored ? Table::farAway : Distance(ball.position, other.position);
                EXPECT_GT(apart, 1.99f * Table::billardColliderRadius) << seed;
            }
        }
    }
}

}  // namespace
}  // namespace lumidor::pool
