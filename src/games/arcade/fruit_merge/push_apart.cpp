#include "games/arcade/fruit_merge/push_apart.h"

#include "games/arcade/fruit_merge/jar.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float pushAwayMinOverlap = 0.13f, overlapFixAmountPerFrame = 0.1f;

struct Rise {
    float above, factor;
};

// The product of the factors whose thresholds the value has passed.
float FactorFor(float value, std::initializer_list<Rise> rises)
{
    float product = 1;
    for (auto [above, factor] : rises)
        if (value > above) product *= factor;
    return product;
}

// A fruit that has been pushing for long puts up with more.
float LeastOverlap(const Fruit& fruit, const NeighbourPush& push)
{
    if (push.requireMoreOverlap) return 0.5f;
    int streak = fruit.framesInARowThatPushedNeighbours;
    return pushAwayMinOverlap * (streak >= 31 ? 2 : streak >= 11 ? 1.5f : 1);
}

Vec2 NeighbourMove(const Fruit& fruit, Vec2 way, float overlap, bool isNewlySpawned)
{
    float amount = overlapFixAmountPerFrame;
    amount *= FactorFor(overlap, {{0.4, 1.5}, {0.7, 1.5}, {1, 1.4}, {1.3, 1.33}, {1.6, 1.25}, {1.9, 1.2}});
    if (int age = fruit.framesSinceSpawn; isNewlySpawned)
        amount *= age <= 4 ? 7.5f : age <= 9 ? 3 : age <= 14 ? 1.5f : 1;
    amount *= FactorFor(fruit.framesInARowThatPushedNeighbours,
                        {{20, 1.1}, {40, 1.1}, {60, 1.1}, {80, 1.1}, {100, 1.1}});
    if (way.y > 0) {  // there is room above, and all the more need of it the longer the floor resists
        int streak = fruit.framesInARowThatPushedFromBottomWall;
        int times = 1 + (streak >= 14) + (streak >= 34);
        amount *= std::pow(1.5f, float(times));
        way.y *= std::pow(1.2f, float(times));
    }
    return way.Normalized() * std::min(amount, overlap + 0.15f);
}

// The longer nothing has happened, the more is put up with, and the harder the rest is pushed.
struct Patience {
    float threshold, factor, cap;
};
constexpr std::array<Patience, 5> patienceEveryTwoSeconds{
    {{0.02, 1, 1}, {0.025, 1.1, 1.15}, {0.03, 1.2, 1.3}, {0.035, 1.3, 1.45}, {0.04, 1.35, 1.5}}};

// 0 to 4: one more after each `length` steps.
int Stage(int streak, int length)
{
    return std::clamp((streak - 1) / length, 0, 4);
}

float SidewaysPush(float depth, int streak)
{
    if (streak >= 10 && streak % 2 == 1) return 0;
    float most = std::abs(depth) * (0.1f + 0.05f * Stage(streak, 7)) + 0.1f;
    return std::clamp(depth, -most, most);
}

float UpwardPush(float depth, int streak, const Patience& patience)
{
    return std::min(patience.factor * (depth * (0.2f + 0.1f * Stage(streak, 5)) + 0.1f),
                    depth * patience.cap);
}

void CountWallPush(Fruit& fruit, bool pushing, bool fromBottom)
{
    float &wall = fruit.framesInARowThatPushedFromWallGradual,
          &bottom = fruit.framesInARowThatPushedFromBottomWallGradual;
    if (pushing) {
        ++fruit.framesInARowThatPushedFromWall;
        ++wall;
        fruit.framesInARowThatPushedFromBottomWall += fromBottom;
        bottom += fromBottom;
    } else {
        fruit.framesInARowThatPushedFromWall = fruit.framesInARowThatPushedFromBottomWall = 0;
        wall = std::max(0.f, wall - 0.25f);
        bottom = std::max(0.f, bottom - 0.25f);
    }
}

// A light fruit that heavy ones keep pressing into a wall gets the mass to hold them off.
void StandUpToPressure(Fruit& fruit)
{
    float wall = fruit.framesInARowThatPushedFromWallGradual,
          bottom = fruit.framesInARowThatPushedFromBottomWallGradual;
    if (bottom < 10 && wall < 15) return;
    float mass = 2 * fruit.NormalWeight() + (bottom < 5 ? 0.5f : 6.5f);
    if (bottom >= 20 || wall >= 30) mass = 2 * mass + 0.5f;
    if (bottom >= 35)
        mass = 2 * mass + 0.5f;
    else if (wall >= 50)
        mass = 1.25f * mass + 0.125f;
    if (mass > fruit.rigidBody.mass) fruit.MakeHeavier(mass);
}

}  // namespace

int PushAwayNeighbours(Fruit& fruit, std::span<const Ref<Fruit>> all, const NeighbourPush& push)
{
    if (!fruit.physicsEnabled) return 0;
    int moved = 0;
    for (auto& each : all) {
        Fruit& other = *each;
        if (other.index == fruit.index || !other.physicsEnabled || &other == push.sourceFruit) continue;
        Vec2 way = other.Pos() - fruit.Pos();
        float overlap = fruit.radius + other.radius - way.Length();
        if ((push.sourceFruit && way.y <= 0) || overlap < LeastOverlap(fruit, push)) continue;
        other.MoveFruit(NeighbourMove(fruit, way, overlap, push.isNewlySpawned));
        ++moved;
        if (!push.sourceFruit && fruit.framesInARowThatPushedFromBottomWall >= 1)
            moved += PushAwayNeighbours(other, all, {.sourceFruit = &fruit});
    }
    fruit.framesInARowThatPushedNeighbours = moved > 0 ? fruit.framesInARowThatPushedNeighbours + 1 : 0;
    return moved;
}

bool PushAwayFromWall(Fruit& fruit, float timeSinceLastDropOrMerge)
{
    Vec2 depth = jar::GetClampedPos(fruit.Pos(), fruit.radius) - fruit.Pos();
    int streak = fruit.framesInARowThatPushedFromWall;
    if (streak >= 21 && std::abs(depth.x) + depth.y < 0.1f) return false;

    auto& patience = patienceEveryTwoSeconds[int(std::min(timeSinceLastDropOrMerge / 2, 4.f))];
    bool sideways = std::abs(depth.x) > patience.threshold, upwards = depth.y > patience.threshold;
    Vec2 push{sideways ? SidewaysPush(depth.x, streak) : 0,
              upwards ? UpwardPush(depth.y, streak, patience) : 0};
    if (upwards && fruit.Velocity().y < 0) fruit.rigidBody.SetVelocity(fruit.Velocity() * Vec2{1, 0.8f});
    CountWallPush(fruit, sideways || upwards, depth.y > 0);
    if (push == Vec2{}) {
        if (streak > 0) fruit.CheckFruitWeight();
        return false;
    }
    fruit.MoveFruit(push);
    StandUpToPressure(fruit);
    return true;
}

}  // namespace lumidor::fruit_merge
