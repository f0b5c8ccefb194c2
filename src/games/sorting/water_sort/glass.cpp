/*
 * Works out a bottle's outline and its liquid at a tilt by plain geometry. The inside is a polygon
 * turned about the lip; cutting it at a height gives an area, and bisection finds the height or
 * angle that matches an amount.
 */
#include "games/sorting/water_sort/glass.h"

#include <algorithm>

namespace lumidor::water_sort {
namespace {

// One segment is (122 - 20) * 104 = 10608 square pixels, as if the foot weren't rounded.
constexpr float segmentArea = (Glass::width - 2 * Glass::wall) * Glass::segmentHeight;

// Where a condition that holds at `low` stops holding.
float Bisect(float low, float high, auto holds)
{
    // The condition may change only once in the range. Eighteen halvings bring 90 degrees down to
    // about 0.0003.
    for (int i = 0; i < 18; ++i) {
        float middle = (low + high) / 2;
        (holds(middle) ? low : high) = middle;
    }
    return (low + high) / 2;
}

}  // namespace

Outline RoundedOutline(Rect box, float lowerRadius, float upperRadius)
{
    constexpr int stepsPerCorner = 6;
    constexpr Vec2 corners[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    Outline outline;
    for (int i = 0; i < 4; ++i) {
        float radius = i < 2 ? upperRadius : lowerRadius;
        Vec2 centre = box.Centre() + corners[i] * (box.Size() / 2 - Vec2{radius, radius});
        // A round corner gets 7 points, 15 degrees apart; a sharp one gets a single point instead
        // of 7 equal ones.
        for (int step = 0; step <= (radius > 0 ? stepsPerCorner : 0); ++step)
            outline.push_back(centre + Vec2{radius, 0}.Rotated(90 * (i + float(step) / stepsPerCorner)));
    }
    return outline;
}

Outline Glass::Tilted(Outline outline, float angle) const
{
    for (Vec2& corner : outline) corner = Tilted(corner, angle);
    return outline;
}

Outline Glass::Inside(float angle) const
{
    return Tilted(RoundedOutline({{wall - width / 2, wall}, {width / 2 - wall, Height()}}, 36, 0), angle);
}

float Glass::LevelOf(float amount, float angle) const
{
    Outline inside = Inside(angle);
    auto [lowest, highest] = std::ranges::minmax(inside, {}, &Vec2::y);
    return Bisect(lowest.y, highest.y,
                  [&](float level) { return AreaOf(CutAt(inside, level)) < amount * segmentArea; });
}

float Glass::CapacityAt(float angle) const
{
    return AreaOf(CutAt(Inside(angle), Lip(angle).y)) / segmentArea;
}

float Glass::AngleFor(float amount) const
{
    // Capacity falls as the bottle tips. Upright, four segments leave room for about 4.35, so a
    // larger amount gives an angle near 0.
    return Bisect(0, 90, [&](float angle) { return CapacityAt(angle) > amount; });
}

}  // namespace lumidor::water_sort
