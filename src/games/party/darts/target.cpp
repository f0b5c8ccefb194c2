/*
 * Finds what a point on the board scores. The areas are built once and overlap, and
 * GetTargetColliding picks the one worth most. Score, multiplier and text are all read from that
 * area, so they fit together.
 */
#include "games/party/darts/target.h"

#include "foundation/text/format.h"

namespace lumidor::darts {
namespace {

constexpr int numbers[] = {20, 1, 18, 4, 13, 6, 10, 15, 2, 17, 3, 19, 7, 16, 8, 11, 14, 9, 12, 5};
// Turns millimetres into aim units: 170 mm is 1.
constexpr float mm = 1 / 170.f;

std::vector<DartsTargetCollider> MakeColliders()
{
    std::vector<DartsTargetCollider> colliders;
    for (int index = 0; int number : numbers) {
        DartsTargetSlice slice{number, index++};
        colliders.push_back({1, 0, 1, slice});
        colliders.push_back({3, 99 * mm, 107 * mm, slice});
        colliders.push_back({2, 162 * mm, 1, slice});
    }
    colliders.push_back({25, 0, 15.9f * mm, {}});
    colliders.push_back({50, 0, 6.35f * mm, {}});
    return colliders;
}

// With x given first, the angle is 0 at the top and grows clockwise. Rounding gives each slice 9
// degrees to either side of its middle. Straight left is -90 degrees, hence -5, and 20 more makes
// 15, the slice of the 11.
int SliceIndexAt(Vec2 point)
{
    constexpr int count = std::size(numbers);
    float clockwise = std::atan2(point.x, point.y) * 180 / pi;
    return (int(std::lround(clockwise / DartsTargetSlice::degrees)) + count) % count;
}

}  // namespace

bool DartsTargetCollider::Contains(Vec2 point) const
{
    float squared = Dot(point, point);
    if (squared < inner * inner || squared > outer * outer) return false;
    return !slice || slice->index == SliceIndexAt(point);
}

std::string DartsTargetCollider::GetScoreText() const
{
    // Singles and bulls show just the number. A triple 20 shows 60, with its 3 and 20 below.
    if (!slice || scoreMultiplier == 1) return Format("{0}", GetScore());
    return Format(
        "<line-height=50%>{0}\n<size=50%><color=\"white\">{1}<voffset=0.25><size=25%>x</size></voffset>{2}",
        GetScore(), scoreMultiplier, slice->score);
}

const std::vector<DartsTargetCollider>& DartsTarget::Colliders()
{
    static const auto colliders = MakeColliders();
    return colliders;
}

const DartsTargetCollider* DartsTarget::GetTargetColliding(Vec2 point)
{
    const DartsTargetCollider* best = nullptr;
    // Comparing scores first spares most areas the arctangent. In the triple 20, the wedge's 20
    // gives way to 60.
    for (auto& area : Colliders())
        if ((!best || area.GetScore() > best->GetScore()) && area.Contains(point)) best = &area;
    return best;
}

int DartsTarget::GetScore(Vec2 point)
{
    return std::max(0, GetColliderScore(point));
}

int DartsTarget::GetColliderScore(Vec2 point)
{
    auto* area = GetTargetColliding(point);
    return area ? area->GetScore() : -1;
}

int DartsTarget::GetScoreMultiplier(Vec2 point)
{
    auto* area = GetTargetColliding(point);
    return area ? area->GetMultiplier() : -1;
}

std::string DartsTarget::GetScoreText(Vec2 point)
{
    auto* area = GetTargetColliding(point);
    return area ? area->GetScoreText() : "0";
}

}  // namespace lumidor::darts
