/*
 * Checks how held variants become settings, and how a saved position survives or is refused. With
 * turns a few experiment numbers and variants into Settings and leaves the other experiments
 * unset. SomePosition is the valid starting point of both save tests: one expects it back, the
 * other spoils one thing at a time and expects a throw.
 */
#include <gtest/gtest.h>

#include <map>

#include "games/arcade/fruit_merge/saved_game.h"
#include "games/arcade/fruit_merge/variants.h"

namespace lumidor::fruit_merge {
namespace {

Settings With(std::map<int, int> held, Difficulty difficulty = Difficulty::Medium)
{
    Variants variants;
    for (auto [index, variant] : held) variants.values[index] = variant;
    return variants.ApplyAbSettings(difficulty);
}

TEST(FruitSettings, OlderExperimentsWinAndEachDifficultyHasItsOwn)
{
    // All three drop weights are held: 28 gives 1, 24 replaces it with 1.05, and 0, applied last,
    // with 2.7.
    EXPECT_FLOAT_EQ(With({{0, 9}, {24, 0}, {28, 0}}).extraWeightFirstDropMultiplier, 2.7f);
    // Variant 10 is past the ten listed (0 to 9), so it counts as unset and variant 8 of the
    // newest gives 1.2.
    EXPECT_FLOAT_EQ(With({{0, 10}, {28, 8}}).extraWeightFirstDropMultiplier, 1.2f);
    // Medium ignores experiment 8, which is Easy's; variant 3 of experiment 9 shifts the line by
    // -0.1.
    EXPECT_FLOAT_EQ(With({{8, 0}, {9, 3}}).OutOfBoundsTopY(), 6.9f);
    EXPECT_EQ(With({}, Difficulty::Hard).numPreviewFruits, 3);
    EXPECT_EQ(With({{27, 1}}, Difficulty::Hard).numPreviewFruits, 1);
    EXPECT_LT(With({}, Difficulty::Easy).fruitSizes[watermelon],
              With({}, Difficulty::Hard).fruitSizes[watermelon]);
}

Position SomePosition()
{
    FruitRecord lying{.state = {.index = 7, .ballId = 5, .framesSinceSpawn = 999999, .timeOutOfBounds = 0.5f},
                      .pos = {1.5f, -9},
                      .turn = -120,
                      .velocity = {0.25f, -3}};
    return {
        .nextPreviewFruits = {{}}, .allBalls = {lying}, .pile = {.newlySpawnedFruits = {5}, .score = 321}};
}

TEST(FruitSavedGame, APositionComesBack)
{
    Position back = DeserializeStateCore(SerializeStateCore(SomePosition()));
    auto& fruit = back.allBalls.at(0);
    EXPECT_EQ(fruit.pos, Vec2(1.5f, -9));
    EXPECT_NEAR(fruit.turn, -120, 0.01);
    EXPECT_EQ(fruit.velocity, Vec2(0.25f, -3));
    // Saved as 999999: a long age comes back capped.
    EXPECT_EQ(fruit.state.framesSinceSpawn, 100000);
    EXPECT_EQ(fruit.state.timeOutOfBounds, 0.5f);
    EXPECT_EQ(back.pile.score, 321);
    EXPECT_EQ(back.pile.lastDroppedFruitId, -1);
}

TEST(FruitSavedGame, DamageIsRefused)
{
    // Each entry breaks one thing, for example by naming new fruit 6 when the only ballId is 5.
    void (*damages[])(Position&) = {
        [](Position& p) { p.allBalls[0].state.index = 11; },
        [](Position& p) { p.allBalls[0].pos.x = 40; },
        [](Position& p) { p.allBalls[0].velocity.y = NAN; },
        [](Position& p) { p.nextPreviewFruits.clear(); },
        [](Position& p) { p.pile.newlySpawnedFruits = {6}; },
        [](Position& p) {
            p.pile.lastDropFruitCollisionPoint = Vec2{1000, 0};
        },
    };
    for (auto damage : damages) {
        Position position = SomePosition();
        damage(position);
        EXPECT_ANY_THROW(DeserializeStateCore(SerializeStateCore(position)));
    }
    std::string text = SerializeStateCore(SomePosition());
    EXPECT_ANY_THROW(DeserializeStateCore(text.replace(text.size() - 4, 4, "////")));
}

}  // namespace
}  // namespace lumidor::fruit_merge
