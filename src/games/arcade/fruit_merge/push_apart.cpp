/*
 * Moves fruits out of each other and out of the walls, a little with each call. PushAwayNeighbours
 * shifts the others away from one fruit and can pass the push on in a chain, while
 * PushAwayFromWall shifts the fruit itself. Both keep streaks on the fruit that steer later calls:
 * how much overlap is put up with, how strong a push is and how heavy the fruit becomes. The floor
 * streak that the wall push counts also strengthens upward neighbour pushes and permits chains, so
 * the order of the two calls matters.
 */
#include "games/arcade/fruit_merge/push_apart.h"

#include "foundation/log/enforce.h"
#include "platform/physics/outline.h"
#include "platform/scene/time.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float pushAwayMinOverlap = 0.13f, overlapFixAmountPerFrame = 0.1f;
constexpr float largeFruitOverlapThreshold = 0.4f, largeWallOverlapThreshold = 0.41f;

// A large overlap counts as a medium one too: against 0.4, an overlap of 0.42 raises both counts
// and 0.37 only the medium one.
void CountOverlap(float overlap, float largeThreshold, TamingCounts& counts)
{
    counts.mediumOverlappingCount += overlap > largeThreshold - 0.05f;
    counts.largeOverlappingCount += overlap > largeThreshold;
}

// Of two fruits that touch, as if both were round.
std::optional<float> Overlap(const Fruit& a, const Fruit& b)
{
    float distance = Distance(a.Centre(), b.Centre());
    // The comparison of radii settles distant pairs before the real outlines are tested.
    if (distance > a.radius + b.radius || !a.activeCollider.Shape().Touches(b.activeCollider.Shape()))
        return {};
    auto reach = [](Vec2 extents) { return std::max(extents.x, extents.y); };
    return reach(a.Extents()) + reach(b.Extents()) - distance;
}

struct Rise {
    float above, factor;
};

// The product of the factors whose thresholds the value has passed.
float FactorFor(float value, std::initializer_list<Rise> rises)
{
    // Factors add up by multiplication: with the steps used for overlaps, 0.8 passes 0.4 and 0.7
    // and gives 1.5 * 1.5 = 2.25.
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
    // That is 0.13 at first, 0.195 from a streak of 11 and 0.26 from 31.
    return pushAwayMinOverlap * (streak >= 31 ? 2 : streak >= 11 ? 1.5f : 1);
}

std::string DescribeHighPush(const Fruit& fruit, const Fruit& other, float amount, float overlap, bool isNew)
{
    float drawnShare = fruit.picture.Scale().x;
    return Format("Very high 'fixAmount' of {0} - dir:{1}, overlapFixAmountPerFrame:{2}, ", amount,
                  PointText(other.Centre() - fruit.Centre()), overlapFixAmountPerFrame) +
           Format("overlap:{0}, nInARowN:{1}, nInARowB:{2}, ", overlap,
                  fruit.framesInARowThatPushedNeighbours, fruit.framesInARowThatPushedFromBottomWall) +
           Format("new:{0}, nSinceSpawn:{1}, fixedTimeDelta:{2}, ", isNew, fruit.framesSinceSpawn,
                  Time::physicsStep) +
           Format("fSizeRatio:{0}, ", drawnShare) +
           Format("boundsRatio:{0}, fSize:{1},fExtents:{2}, ", fruit.Extents().x / fruit.radius,
                  2 * fruit.radius, 2 * fruit.Extents().Length()) +
           Format("otherSize:{0},otherExtents:{1}, ", 2 * other.radius, 2 * other.Extents().Length()) +
           Format("f:{0}, other:{1}", fruit, other);
}

// How far the other fruit is moved, along the line between the centres. An overlap of 0.8 sideways
// gives 0.1 * 2.25 = 0.225; for a fruit spawned at most 4 frames ago that becomes 1.69, which the
// cap at the end cuts to 0.95.
Vec2 NeighbourMove(const Fruit& fruit, const Fruit& other, float overlap, bool isNewlySpawned)
{
    Vec2 way = other.Centre() - fruit.Centre();
    float amount = overlapFixAmountPerFrame;
    amount *= FactorFor(overlap, {{0.4, 1.5}, {0.7, 1.5}, {1, 1.4}, {1.3, 1.33}, {1.6, 1.25}, {1.9, 1.2}});
    if (int age = fruit.framesSinceSpawn; isNewlySpawned)
        amount *= age <= 4 ? 7.5f : age <= 9 ? 3 : age <= 14 ? 1.5f : 1;
    amount *= FactorFor(fruit.framesInARowThatPushedNeighbours,
                        {{20, 1.1}, {40, 1.1}, {60, 1.1}, {80, 1.1}, {100, 1.1}});
    if (way.y > 0) {  // there is room above, and all the more need of it the longer the floor resists
        int streak = fruit.framesInARowThatPushedFromBottomWall;
        // The comparisons add 0 or 1, so the factor is 1.5 at first, 2.25 from a streak of 14 and
        // 3.375 from 34.
        int times = 1 + (streak >= 14) + (streak >= 34);
        amount *= std::pow(1.5f, float(times));
        // Only turns the push more upwards, since the direction is normalized at the end.
        way.y *= std::pow(1.2f, float(times));
    }
    // Only a warning: a large fruit that is made in a corner gets there in fair play.
    SoftEnforce::LessThanOrEqual(
        amount, 2, [&] { return DescribeHighPush(fruit, other, amount, overlap, isNewlySpawned); });
    return way.Normalized() * std::min(amount, overlap + 0.15f);
}

// The longer nothing has happened, the more is put up with, and the harder the rest is pushed.
struct Patience {
    // The depth that is put up with, the factor on the upward push, and the largest such push as a
    // share of the depth.
    float threshold, factor, cap;
};
constexpr std::array<Patience, 5> patienceEveryTwoSeconds{
    {{0.02, 1, 1}, {0.025, 1.1, 1.15}, {0.03, 1.2, 1.3}, {0.035, 1.3, 1.45}, {0.04, 1.35, 1.5}}};

// 0 to 4: one more after each `length` steps.
int Stage(int streak, int length)
{
    // With a length of 5, streaks up to 5 give 0, 6 gives 1, and 21 or more give 4.
    return std::clamp((streak - 1) / length, 0, 4);
}

float SidewaysPush(float depth, int streak)
{
    // From a streak of 10 on, every second step rests.
    if (streak >= 10 && streak % 2 == 1) return 0;
    // A depth of 1 moves by at most 0.2 at first, while one of 0.1 is undone in full. The clamp
    // keeps the sign, and so the side.
    float most = std::abs(depth) * (0.1f + 0.05f * Stage(streak, 7)) + 0.1f;
    return std::clamp(depth, -most, most);
}

float UpwardPush(float depth, int streak, const Patience& patience)
{
    // In the first row a depth of 1 gives 0.3, and a depth of 0.1 is capped at 0.1. In the last
    // row the cap of 1.5 lets the fruit go beyond the floor's edge by half its depth.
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
        // The plain streaks end at once, but the gradual ones lose a quarter per quiet step, so 20
        // pushes take 80 steps to fade.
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
    // With a normal weight of 1, a floor count of 10 gives 8.5, 20 gives 17.5 and 35 gives 35.5. A
    // wall count of 15 alone gives just 2.5.
    float mass = 2 * fruit.NormalWeight() + (bottom < 5 ? 0.5f : 6.5f);
    if (bottom >= 20 || wall >= 30) mass = 2 * mass + 0.5f;
    if (bottom >= 35)
        mass = 2 * mass + 0.5f;
    else if (wall >= 50)
        mass = 1.25f * mass + 0.125f;
    // Only ever raises the mass; a fruit that is already heavier keeps what it has.
    if (mass > fruit.rigidBody.mass) fruit.MakeHeavier(mass);
}

}  // namespace

int PushAwayNeighbours(Fruit& fruit, std::span<const Ref<Fruit>> all, TamingCounts& counts,
                       const NeighbourPush& push)
{
    if (!fruit.physicsEnabled) return 0;
    int moved = 0;
    for (auto& each : all) {
        Fruit& other = *each;
        // Two of a kind are left to merge. The same test leaves out the fruit itself, which may be
        // in the list.
        if (other.index == fruit.index || !other.physicsEnabled || &other == push.sourceFruit) continue;
        auto overlap = Overlap(fruit, other);
        // A chained push only goes to fruits whose centre is higher.
        if (!overlap || (push.sourceFruit && other.Centre().y <= fruit.Centre().y)) continue;
        CountOverlap(*overlap, largeFruitOverlapThreshold, counts);
        if (*overlap < LeastOverlap(fruit, push)) continue;
        other.MoveFruit(NeighbourMove(fruit, other, *overlap, push.isNewlySpawned));
        ++moved;
        // Chains need a fruit that was itself pushed up from the floor, and each link uses up one
        // of canChainPush, which ends the recursion.
        if (push.canChainPush < 1 || fruit.framesInARowThatPushedFromBottomWall < 1) continue;
        ++counts.chainPushCount;
        moved += PushAwayNeighbours(other, all, counts,
                                    {.canChainPush = push.canChainPush - 1, .sourceFruit = &fruit});
    }
    // A chained call updates the pushed fruit's streak as well, so one round can change it more
    // than once.
    fruit.framesInARowThatPushedNeighbours = moved > 0 ? fruit.framesInARowThatPushedNeighbours + 1 : 0;
    return moved;
}

bool PushAwayFromWall(Fruit& fruit, float timeSinceLastDropOrMerge, TamingCounts& counts)
{
    // Points from the fruit back into the jar, and is zero when it fits.
    Vec2 depth = fruit.ClampedPos(fruit.Pos()) - fruit.Pos();
    // The flag is set on the first report, so that a stray fruit isn't reported in each step.
    if (std::max(std::abs(depth.x), depth.y) >= 4 && !std::exchange(counts.failedEnforceAlready, true))
        Enforce::Fail(Format("Fruit is waaaay out of bounds!?: {0}", fruit));
    CountOverlap(std::max(depth.x, depth.y), largeWallOverlapThreshold, counts);
    int streak = fruit.framesInARowThatPushedFromWall;
    // Returns before the counters are touched, so the streak keeps its value.
    if (streak >= 21 && std::abs(depth.x) + depth.y < 0.1f) return false;

    // One row for every 2 seconds: 5 seconds give row 2, and 8 or more the last, row 4.
    auto& patience = patienceEveryTwoSeconds[int(std::min(timeSinceLastDropOrMerge / 2, 4.f))];
    bool sideways = std::abs(depth.x) > patience.threshold, upwards = depth.y > patience.threshold;
    Vec2 push{sideways ? SidewaysPush(depth.x, streak) : 0,
              upwards ? UpwardPush(depth.y, streak, patience) : 0};
    if (upwards && fruit.Velocity().y < 0) fruit.rigidBody.SetVelocity(fruit.Velocity() * Vec2{1, 0.8f});
    // Counts whether the depth is past the threshold, not whether a push follows. Otherwise a
    // resting step of SidewaysPush would end the streak that it depends on.
    CountWallPush(fruit, sideways || upwards, depth.y > 0);
    if (push == Vec2{}) {
        fruit.framesInARowThatActuallyPushedFromWall = fruit.framesInARowThatActuallyPushedFromBottomWall = 0;
        if (streak > 0) fruit.CheckFruitWeight();
        return false;
    }
    ++fruit.framesInARowThatActuallyPushedFromWall;
    ++fruit.framesInARowThatActuallyPushedFromBottomWall;
    fruit.MoveFruit(push);
    StandUpToPressure(fruit);
    return true;
}

}  // namespace lumidor::fruit_merge
