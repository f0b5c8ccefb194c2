/*
 * Turns the pull of a finger into the speed and direction of a shot, and predicts what the white
 * ball will meet. The predictions rest on one cast of the white ball along a direction, which
 * serves the free distance, the speed at which the aim turns and the guide lines. Aim carries its
 * state from frame to frame: Start fixes the direction from which the turn is counted, and Follow
 * then adds the finger's turn to it.
 */
#include "games/arcade/pool/cue.h"

#include "foundation/log/enforce.h"

namespace lumidor::pool {
namespace {

constexpr float firstHitPredictionLineLengthTargetLine = 7;  // of a ball that is hit full

// Degrees that the aim turns for 60 degrees of the finger, at any frame rate.
constexpr float freeSpeed = 75;
constexpr float speedOnABall[] = {67.5f, 60, 50, 40, 30};  // by strength, from 4 on

constexpr Vec2 Perpendicular1(Vec2 v)
{
    return {v.y, -v.x};
}
constexpr Vec2 Perpendicular2(Vec2 v)
{
    return {-v.y, v.x};
}

// The direction must have length 1, since the cast counts distances in multiples of it. The white
// ball itself is left out, or it would be the first hit.
std::optional<Table::Hit> CastWhite(const Table& table, Vec2 direction)
{
    return table.CircleCast(table.billiards[Round::white].position, direction, Round::white);
}

// The way of the ball that is hit ends early at a cushion or a pocket.
float AdjustTargetTracjectoryLenght(const Table& table, float predictionLength, const Table::Hit& hit)
{
    // The ray starts just beyond the far side of the ball. Another ball in the way doesn't shorten
    // the line.
    Vec2 edge = table.billiards[hit.billiard].position - hit.normal * (Table::billardColliderRadius + 0.05f);
    auto next = table.Raycast(edge, -hit.normal, hit.billiard, predictionLength);
    return next && next->billiard < 0 ? std::min(predictionLength, next->distance + 1) : predictionLength;
}

}  // namespace

Vec2 ShotVelocity(Vec2 pull)
{
    // The pull is cut to 12 before it is scaled, so pulls of 12 and of 20 both give a speed of 60.
    return pull.Normalized() * (std::min(pull.Length(), potenzaMassima) * potenzaLancio);
}

std::optional<float> FreeDistance(const Table& table, Vec2 direction)
{
    auto hit = CastWhite(table, direction);
    return hit ? std::optional(hit->distance) : std::nullopt;
}

// --- the aim ----------------------------------------------------------------------------------------

void Aim::Start(Vec2 pull)
{
    newInitialAimDirection_ = newAimShotDirection_ = pull.Normalized();
    newAimAngleAdjust_ = newAimPreviusAngleAdjust_ = 0;
}

float Aim::Follow(const Round& round, Vec2 pull)
{
    // In the new aim this is still the direction of the last frame, because what it rests on
    // decides how fast this frame may turn it.
    auto hit = CastWhite(round.table, Direction(pull));
    float distance = hit ? hit->distance : Table::farAway;
    if (!NewAimMode()) return distance;
    // The black ball counts here too, even when it is due, since ColourOf gives only red or blue.
    bool hittingABall = hit && hit->billiard >= 0 &&
                        round.table.billiards[hit->billiard].type != ColourOf(round.currentPlayerTurn);
    UpdateAimDirection(pull, hittingABall);
    return distance;
}

void Aim::UpdateAimDirection(Vec2 pull, bool hittingABall)
{
    float angle =
        std::atan2(Cross(newInitialAimDirection_, pull), Dot(newInitialAimDirection_, pull)) * 180 / pi;
    float turn = angle - std::exchange(newAimPreviusAngleAdjust_, angle);
    // The angle jumps where the finger passes opposite its start: from 179 to -179 degrees reads
    // as -358, which becomes a turn of 2.
    if (std::abs(turn) > 300) turn -= std::copysign(360.f, turn);
    // At strength 8, ten degrees of the finger turn the aim by 30 * 10 / 60 = 5 degrees on a ball,
    // and by 12.5 in the open.
    newAimAngleAdjust_ += TurnSpeed(hittingABall) * turn / 60;
    newAimShotDirection_ = newInitialAimDirection_.Rotated(newAimAngleAdjust_);
}

float Aim::TurnSpeed(bool hittingABall) const
{
    if (!hittingABall) return freeSpeed;
    int index = NewAimModeAbValue() - 4;
    if (index >= 0 && index < std::ssize(speedOnABall)) return speedOnABall[index];
    Enforce::Fail(Format("Unexpected abVal for NewAimMode:{0}", NewAimModeAbValue()));
    return freeSpeed;
}

// --- the guide --------------------------------------------------------------------------------------

Guide FirstHitPrediction(const Table& table, Vec2 direction, GuideType type)
{
    if (type == GuideType::None) return {};
    auto hit = CastWhite(table, direction);
    if (!hit || hit->billiard < 0) return {};

    // The fuller the hit, the farther the other ball goes, and the less far the white one.
    float cut = Cross(direction, hit->normal);
    // A full hit has a cut of 0 and gives 7.5 for the target and 0.5 for the white ball. A cut of
    // 0.6 gives 3.3 and 4.7.
    auto lengthFor = [](float share) { return share * firstHitPredictionLineLengthTargetLine + 0.5f; };
    Vec2 target = table.billiards[hit->billiard].position;
    float length = AdjustTargetTracjectoryLenght(table, lengthFor(1 - std::abs(cut)), *hit);
    Guide guide{.target = Guide::Way{target, target - hit->normal * length}};
    if (type == GuideType::Ball8) {
        Vec2 contact = table.billiards[Round::white].position + direction * hit->distance;
        // Both perpendiculars touch the hit ball sideways. The sign of the cut picks the one that
        // leads onward, not back toward the shooter.
        Vec2 aside = cut > 0 ? Perpendicular1(hit->normal) : Perpendicular2(hit->normal);
        guide.white = {contact, contact + aside * lengthFor(std::abs(cut))};
    }
    return guide;
}

}  // namespace lumidor::pool
