#include "games/arcade/pool/cue.h"

#include "foundation/log/enforce.h"
#include "games/arcade/pool/round.h"

namespace lumidor::pool {
namespace {

constexpr float firstHitPredictionLineLength = 7;  // of a ball that is hit full

// Degrees that the aim turns for each degree of the finger.
constexpr float whileFree = 1.25f;
constexpr float whileOnABall[] = {1.125f, 1, 0.83f, 0.67f, 0.5f};  // by strength, from 4 on

// A predicted way ends early at a cushion or in a pocket.
Guide::Way AdjustTargetTracjectoryLenght(const Table& table, Guide::Way way, int billiard)
{
    Vec2 direction = (way.to - way.from).Normalized();
    auto hit = table.Cast(way.from, direction, billiard, Distance(way.from, way.to));
    if (hit && hit->billiard < 0) way.to = way.from + direction * hit->distance;
    return way;
}

}  // namespace

Vec2 ShotVelocity(Vec2 pull)
{
    return pull.Normalized() * (std::min(pull.Length(), potenzaMassima) * potenzaLancio);
}

void Aim::Turn(Vec2 pullBefore, Vec2 pull, bool hittingABall)
{
    if (newAimModeStrength < 4) return Start(pull);
    float degrees = std::atan2(Cross(pullBefore, pull), Dot(pullBefore, pull)) * 180 / pi;
    newAimShotDirection = newAimShotDirection.Rotated(degrees * TurnPerDegree(hittingABall)).Normalized();
}

float Aim::TurnPerDegree(bool hittingABall) const
{
    if (!hittingABall) return whileFree;
    int index = newAimModeStrength - 4;
    if (index >= 0 && index < std::ssize(whileOnABall)) return whileOnABall[index];
    Enforce::Fail(Format("Unexpected abVal for NewAimMode:{0}", newAimModeStrength));
    return whileFree;
}

Guide FirstHitPrediction(const Table& table, Vec2 direction, GuideType type)
{
    Vec2 from = table.billiards[Round::white].position;
    auto hit = table.Cast(from, direction, Round::white);
    Guide guide{.ghost = from + direction * (hit ? hit->distance : Table::farAway)};
    guide.hitsABall = hit && hit->billiard >= 0;
    if (!guide.hitsABall || type == GuideType::None) return guide;

    // The fuller the hit, the farther the other ball goes, and the less far the white one.
    float cut = Cross(direction, hit->normal);
    auto lengthFor = [](float share) { return share * firstHitPredictionLineLength + 0.5f; };
    Vec2 target = table.billiards[hit->billiard].position;
    guide.target = AdjustTargetTracjectoryLenght(
        table, {target, target - hit->normal * lengthFor(1 - std::abs(cut))}, hit->billiard);
    if (type == GuideType::Ball8) {
        Vec2 aside = cut > 0 ? Vec2{hit->normal.y, -hit->normal.x} : Vec2{-hit->normal.y, hit->normal.x};
        guide.white = {guide.ghost, guide.ghost + aside * lengthFor(std::abs(cut))};
    }
    return guide;
}

}  // namespace lumidor::pool
