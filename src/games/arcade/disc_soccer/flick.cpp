/*
 * These functions turn a touch and a drag into numbers: the index of a disc, a point to pull from,
 * a share of force and a camera size. Each result rests on the arguments and on constants alone.
 * Lengths are in world units, except that the distance to the edge is a share of the screen's mean
 * side.
 */
#include "games/arcade/disc_soccer/flick.h"

#include "collections/lowest_two.h"
#include "platform/motion/curve.h"

namespace lumidor::disc_soccer {

std::optional<int> PickDisc(std::span<const Vec2> discs, Vec2 touch)
{
    constexpr float maxDist = 1.5f, minDiff = 0.25f;
    LowestTwo<std::optional<int>> nearest;
    for (int i = 0; i < std::ssize(discs); ++i)
        if (float distance = Distance(discs[i], touch); distance < maxDist + minDiff)
            nearest.Add(i, distance);
    // With discs 1.0 and 1.2 away the touch is ambiguous and picks none; with 1.0 and 1.3 the
    // nearer one wins.
    if (nearest.second && nearest.secondScore - nearest.firstScore <= minDiff) return {};
    return nearest.first;
}

Vec2 DragPoint(Vec2 finger, Vec2 fingerStart, Vec2 disc, float distanceDragged)
{
    float grip = std::max(0.f, 0.5f - distanceDragged / 10);
    return finger + (disc - fingerStart) * grip;
}

float ThrowShare(float dragLength)
{
    constexpr float baseMove = 0.1f, powerless = distanceIgnore - baseMove;
    if (dragLength <= distanceIgnore) return 0;
    // Just beyond 1.15 the share starts near 0.1 / 3.15 = 0.03, and from 4.2 on it stays at 1.
    return (std::min(dragLength, maxDragDistance) - powerless) / (maxDragDistance - powerless);
}

// A mouse may leave the screen, which counts as being on its edge.
float CalculateDistanceToScreenEdge(Vec2 point, Vec2 screen)
{
    float nearest = std::min({point.x, screen.x - point.x, point.y, screen.y - point.y});
    return std::max(0.f, nearest) / ((screen.x + screen.y) / 2);
}

float CameraSize(float dragLength, float distanceToEdge, float zoomMax)
{
    constexpr float nearEdge = 0.12f, farFromEdge = 0.17f, mostRelief = 0.0245f;
    static const Curve cameraSizeCurve =
        Curve::EaseInOut(0.08f, originalCameraSize, 0.7f, 1.07f * originalCameraSize);

    float widening =
        cameraSizeCurve.At(dragLength / (maxDragDistance + maxFrontLength)) / originalCameraSize - 1;
    if (distanceToEdge < nearEdge) widening *= (nearEdge - distanceToEdge) * zoomMax + 1;
    // The relief reaches its cap at 0.17 + 0.049 = 0.219; the clamp below keeps it from narrowing
    // the view past its original size.
    if (distanceToEdge > farFromEdge) widening -= std::min(mostRelief, (distanceToEdge - farFromEdge) / 2);
    return (1 + std::max(0.f, widening)) * originalCameraSize;
}

}  // namespace lumidor::disc_soccer
