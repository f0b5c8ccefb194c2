// The pile's rules one by one, on fruits that are put in place by hand and that no physics moves.
#include "games/arcade/fruit_merge/pile.h"

#include "games/arcade/fruit_merge/jar.h"
#include "games/arcade/fruit_merge/variants.h"
#include "ui/tests/ui_test.h"

namespace lumidor::fruit_merge {
namespace {

struct FruitPile : UiTest {
    Pile& pile = app->Scene().Add("Pile").With<Pile>();
    TamingCounts counts;

    FruitPile()
    {
        pile.Build(Variants().ApplyAbSettings(Difficulty::Medium));
        // Gives merges something harmless to call, as no game is listening here.
        pile.onMerge = [](const Merge&) {};
    }
    // Puts the fruit straight into the pile without a drop, so it doesn't become the last dropped
    // one. Taking the id from ballN keeps the ids distinct.
    Fruit& Add(int kind, Vec2 at)
    {
        auto& fruit = pile.CreateFruit({.state = {.index = kind, .ballId = pile.ballN++}, .pos = at});
        fruit.EnablePhysics();
        return *pile.allBalls.emplace_back(fruit);
    }
    // Reports the contact by hand, as no physics runs to find it. The merged fruit is the last in
    // the list afterwards.
    Fruit& Merged(Fruit& older, Fruit& younger)
    {
        younger.OnContactBegin({&younger.activeCollider, &older.activeCollider});
        return *pile.allBalls.back();
    }
    float Radius(int kind) const { return pile.settings.fruitSizes[kind] / 2; }
    // Two fruits jump to and fro.
    void Jiggle(float seconds)
    {
        // There are 50 steps to a second. Each move of 0.06 is above the 0.05 that Taming counts
        // as a jump, and the alternating sign keeps the fruits from drifting away.
        for (int step = 0; step < seconds * 50; ++step) {
            for (int i : {0, 1}) pile.allBalls[i]->MoveFruit({0, step % 2 ? -0.06f : 0.06f});
            pile.Step(false);
        }
    }
};

TEST_F(FruitPile, ANeighbourIsPushedByOverlapAgeAndStreak)
{
    // The streak belongs to the pushing fruit, which is of kind 6, while `kind` is its
    // neighbour's. After 31 steps of pushing, an overlap of 0.25 is tolerated but 0.27 is not. In
    // the last case both are of kind 6, so they are left to merge.
    struct Case {
        float overlap;
        bool isNew;
        int streak, kind;
        float moved;
    };
    const Case cases[] = {{0.12, false, 0, 1, 0},     {0.2, false, 0, 1, 0.1},   {0.5, false, 0, 1, 0.15},
                          {0.5, true, 0, 1, 0.65},    {1.1, false, 0, 1, 0.315}, {0.25, false, 31, 1, 0},
                          {0.27, false, 31, 1, 0.11}, {0.5, false, 0, 6, 0}};
    for (auto [overlap, isNew, streak, kind, moved] : cases) {
        pile.Restore({}, {});
        auto &fruit = Add(6, {}), &other = Add(kind, {});
        // Centres as far apart as both radii together would just touch, so taking off the overlap
        // sets its depth.
        Vec2 apart{Radius(6) + Radius(kind) - overlap, 0};
        other.MoveFruit(fruit.Centre() + apart - other.Centre());
        float x = other.Pos().x;
        fruit.framesInARowThatPushedNeighbours = streak;
        PushAwayNeighbours(fruit, pile.allBalls, counts, {.isNewlySpawned = isNew});
        EXPECT_NEAR(other.Pos().x - x, moved, 1e-4) << overlap << " " << streak;
    }
}

TEST_F(FruitPile, AFruitThatIsKeptInTheFloorGrowsHeavyAtTheTenthPush)
{
    auto& fruit = Add(1, {});
    for (int push = 1; push <= 10; ++push) {
        // Checked before each push, so the weight must still be normal after nine of them; only
        // the tenth changes it.
        EXPECT_EQ(fruit.rigidBody.mass, fruit.NormalWeight());
        // Puts the fruit back half a unit deep each time. One push takes out half of that, which
        // is why 0.25 remains at the end.
        fruit.object.SetAt({0, jar::bottomY + fruit.radius - 0.5f});
        EXPECT_TRUE(PushAwayFromWall(fruit, 0, counts));
    }
    EXPECT_NEAR(fruit.Pos().y, jar::bottomY + fruit.radius - 0.25f, 1e-4);
    EXPECT_FLOAT_EQ(fruit.rigidBody.mass, 2 * fruit.NormalWeight() + 6.5f);
}

TEST_F(FruitPile, AMergedFruitAppearsTowardsTheOneFromAbove)
{
    auto &left = Add(0, {0, 0}), &right = Add(0, {1, 0});
    EXPECT_EQ(Merged(left, right).Pos(), Vec2(0.5f, 0));
    auto &upper = Add(2, {1, 1}), &lower = Add(2, {0, 0});
    EXPECT_EQ(Merged(upper, lower).Pos(), Vec2(0.9f, 0.6f));

    auto& lying = Add(3, {0, 0});
    auto& falling = pile.CreateFruit({.state = {.index = 3, .ballId = pile.ballN++}, .pos = {2, 0}});
    pile.Drop(falling);
    EXPECT_EQ(Merged(lying, falling).Pos(), Vec2(1.8f, 0));
}

TEST_F(FruitPile, OnlyAMergeThatFollowsAnotherGetsStars)
{
    pile.settings.doSecondaryMergeEffect = true;
    auto stars = [this] {
        return std::ranges::count_if(pile.object.FindAll<Particles>(),
                                     [](auto* effect) { return effect->burst.picture == "star"; });
    };
    // The count is taken before each merge, so the second round proves that the first merge made
    // no stars. That merge followed no other.
    for (int kind : {0, 2}) {
        EXPECT_EQ(stars(), 0);
        auto &older = Add(kind, {0, 0}), &younger = Add(kind, {1, 0});
        Merged(older, younger);
    }
    EXPECT_EQ(stars(), 1);
}

// Lying flat, the lemon's upper edge is only 0.877 of its radius above the centre; a quarter turn
// brings the full radius to the top.
TEST_F(FruitPile, ALemonIsLongerThanHigh)
{
    auto& fruit = Add(lemon, {});
    EXPECT_NEAR(*pile.FruitBelow({0, 5}), 0.877f * fruit.radius, 0.01);
    fruit.object.SetTurn(90);
    EXPECT_NEAR(fruit.Top(), fruit.radius, 0.01);
}

TEST_F(FruitPile, APileThatKeepsJigglingIsWeighedDownForAWhile)
{
    // One fruit for each case: the highest keeps its weight, one at least 5 below it gets the
    // first increase, and one on the floor gets both.
    auto &top = Add(0, {-5, 0}), &low = Add(1, {5, -6}), &bottom = Add(2, {0, jar::bottomY + Radius(2)});
    Jiggle(11);
    EXPECT_EQ(top.rigidBody.mass, top.NormalWeight());
    EXPECT_FLOAT_EQ(low.rigidBody.mass, low.NormalWeight() * 1.5f + 1.5f);
    EXPECT_FLOAT_EQ(bottom.rigidBody.mass, (bottom.NormalWeight() * 1.5f + 1.5f) * 1.5f + 3);
    // The weighing down begins a little after 10 seconds and lasts 4, so it is over by the 16th.
    // Without a drop or merge it doesn't happen again.
    Jiggle(5);
    EXPECT_EQ(bottom.rigidBody.mass, bottom.NormalWeight());
    EXPECT_EQ(pile.Counts().timesMadeLowerBallsHeavier, 1);
}

TEST_F(FruitPile, WhilePushingIsStoppedAFruitStaysInTheWall)
{
    auto& fruit = Add(1, {jar::minX, 0});
    Taming taming;
    auto run = [&](int steps) {
        while (steps--) taming.Step(pile, [] {});
    };
    // At 50 steps a second, the first 45 steps last 0.9 seconds and end before pushing resumes.
    // The next 45 leave about 0.8 seconds for pushing, enough although a wall is tried in only
    // about half of the steps.
    taming.StopPushing(1);
    run(45);
    EXPECT_EQ(fruit.Pos().x, jar::minX);
    run(45);
    EXPECT_NEAR(fruit.Pos().x, jar::minX + fruit.radius, 0.03);
}

TEST_F(FruitPile, TimeInWhichNobodyWatchedTheLineDoesNotEndTheGame)
{
    Add(0, {-5, 0});
    Add(1, {5, 0});
    Jiggle(3.5f);
    Add(2, {0, 7});
    Jiggle(6);  // the pile is left alone after half a second of these
    pile.DidDropOrMerge();
    Jiggle(0.5f);
    // Had the five and a half unwatched seconds been counted, the pile would already be overfull
    // here.
    EXPECT_FALSE(pile.IsOverfull());
    Jiggle(1.5f);
    EXPECT_TRUE(pile.IsOverfull());
}

}  // namespace
}  // namespace lumidor::fruit_merge
