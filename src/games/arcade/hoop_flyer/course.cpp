/*
 * Plans the hoops one after another, with curves read at the number of hoops placed so far. Start
 * sets the first place and draws the thresholds of a run; each call of Next then moves the place,
 * the cooldowns and the count on. While the walls are about to close or closed, heights are
 * narrowed and new hoops stand still, until OnWallsOpening lifts this. The draws share one
 * generator, so adding or reordering one changes the rest of the course.
 */
#include "games/arcade/hoop_flyer/course.h"

#include <utility>

namespace lumidor::hoop_flyer {
namespace {

constexpr float firstHoopAhead = 4, heightBetweenClosedWalls = 2.7f;

}  // namespace

void Course::Start(float ballX, bool extraLife)
{
    if (!extraLife) spawnCount_ = 0;
    nextHoopPosX_ = ballX + firstHoopAhead;
    // Drawn anew for an extra life too, although the count goes on.
    startInSetting_ = configs.StartInGroups[random_.Int(0, int(configs.StartInGroups.size()))];
    isFirst_ = true;
    OnWallsOpening();
    OnWallsOpen();
}

HoopPlan Course::Next(bool ballHasShield)
{
    bool first = std::exchange(isFirst_, false);
    HoopPlan plan{.scale = Now(configs.HoopScale)};
    // Asked before HeightRange, because it may switch on the limits that already apply to this
    // hoop. After a moving hoop it is not asked at all, so the walls' cooldown rests as well.
    plan.closesWalls = !first && !wasLastMovingHoop_ && TryToShrinkingWalls();
    Vec2 range = HeightRange();
    plan.at = {nextHoopPosX_, first ? 0 : random_.Float(range.x, range.y)};
    nextHoopPosX_ += Between(configs.HoopDistMin, configs.HoopDistMax);
    if (first) {
        --shieldCooldown_;
        --hazardCooldown_;
    } else {
        AddFeatures(plan, ballHasShield);
    }
    wasLastMovingHoop_ = plan.movement.has_value();
    ++spawnCount_;
    return plan;
}

// The walls wait until all hoops on the field have been placed within their limits.
bool Course::TryToShrinkingWalls()
{
    // Say hoop A sets the limits and the count to 2. Hoop B finds 2 and leaves 1, hoop C finds 1
    // and closes the walls, with A, B and C all inside the limits. Later hoops find 0 or less, so
    // the walls are not told twice.
    if (enableShrinkingWallsLimits_) return shrinkingWallsStartCooldown_-- == 1;
    if (shrinkingWallsCooldown_ < 1 && Occurs(startInSetting_.ShrinkingWalls, configs.ShrinkingWallsChance)) {
        enableShrinkingWallsLimits_ = true;
        shrinkingWallsStartCooldown_ = numHoops - 1;
    } else {
        --shrinkingWallsCooldown_;
    }
    return false;
}

Vec2 Course::HeightRange() const
{
    if (!enableShrinkingWallsLimits_) return {Now(configs.HoopMinY), Now(configs.HoopMaxY)};
    // Measured from the middle: 2.7 less a wall distance of 1.6 lets hoops hang from -1.1 to 1.1.
    float maxY = std::max(heightBetweenClosedWalls - std::max(Now(configs.HoopMinWallDist), 0.f), 0.f);
    return {-maxY, maxY};
}

void Course::AddFeatures(HoopPlan& plan, bool ballHasShield)
{
    using enum HoopPlan::Kind;
    // The first kind that occurs wins and returns, so only plain hoops are tilted or moved. A
    // cooldown of 8 keeps the next 8 hoops free of shields; the ninth may have one.
    if (!ballHasShield && shieldCooldown_ <= 0 &&
        Occurs(startInSetting_.ShieldHoops, configs.HoopShieldChance)) {
        plan.kind = Shield;
        shieldCooldown_ = int(Now(configs.HoopShieldCooldown));
        --hazardCooldown_;
        return;
    }
    --shieldCooldown_;
    if (hazardCooldown_ <= 0 && Occurs(startInSetting_.HazardHoops, configs.HoopHazardChance)) {
        plan.kind = Hazard;
        plan.scale = Now(configs.HoopHazardScale);
        hazardCooldown_ = int(Now(configs.HoopHazardCooldown));
        return;
    }
    --hazardCooldown_;
    if (Occurs(startInSetting_.InvertedHoops, configs.HoopInvertedChance)) {
        plan.kind = Inverted;
        // With -35 to -15 this gives 145 to 165 degrees: upside down and leaning.
        plan.angle = 180 + Between(configs.HoopInvertedRotMin, configs.HoopInvertedRotMax);
        return;
    }
    if (Occurs(startInSetting_.TiltedHoops, configs.HoopTiltChance))
        plan.angle = Between(configs.HoopRotMin, configs.HoopRotMax);
    if (!enableShrinkingWallsLimits_ && Occurs(startInSetting_.MovingHoops, configs.HoopMoveChance))
        AddMovement(plan);
}

void Course::AddMovement(HoopPlan& plan)
{
    Vec2 direction{0, random_.Value() < 0.5f ? 1.f : -1.f};
    bool isHorizontal = Roll(configs.HoopMoveHorizontalChance);
    if (isHorizontal) direction = {1, 0};
    // Turned with the hoop, so that a vertical path leads through a tilted ring and a horizontal
    // one along it.
    Vec2 offset = (direction * Between(configs.HoopMoveDistMin, configs.HoopMoveDistMax)).Rotated(plan.angle);
    float start = random_.Int(15, 85) / 100.f;
    float speed = Between(configs.HoopMoveSpeedMin, configs.HoopMoveSpeedMax);

    auto fits = [&, range = HeightRange()](Vec2 to) {
        return range.x < plan.at.y + to.y && plan.at.y + to.y < range.y;
    };
    // A vertical path that would leave the height range is tried the other way; if neither fits,
    // the hoop stands still.
    if (fits(offset))
        plan.movement = {offset, start, speed, isHorizontal};
    else if (!isHorizontal && fits(-offset))
        plan.movement = {-offset, start, speed, false};
    nextHoopPosX_ += std::abs(offset.x);
}

}  // namespace lumidor::hoop_flyer
