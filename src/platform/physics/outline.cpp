/*
 * Tests outlines against points, other outlines and moving balls, and cuts outlines into convex
 * parts. An outline is a row of corners joined by sides and widened by a radius; one corner alone
 * makes a circle. The tests combine a check for the inside, which applies to filled outlines, with
 * distances to the sides. Bounds and Touches read the first corner unasked, so an outline needs at
 * least one. ConvexParts works on bare corners and takes off one piece after another.
 */
#include "platform/physics/outline.h"

#include <algorithm>

namespace lumidor {
namespace {

float DistanceToSide(Vec2 point, Vec2 a, Vec2 b)
{
    Vec2 side = b - a;
    float length2 = Dot(side, side);
    // The share is where the nearest point lies along the side. For (5,3) and the side (0,0) to
    // (4,0) it is 20 / 16, clamped to 1, so the distance is measured to (4,0). A side without
    // length counts as its first corner.
    float share = length2 > 0 ? std::clamp(Dot(point - a, side) / length2, 0.f, 1.f) : 0;
    return Distance(point, a + side * share);
}

bool DoCross(Vec2 a, Vec2 b, Vec2 c, Vec2 d)
{
    auto side = [](Vec2 from, Vec2 to, Vec2 point) { return Cross(to - from, point - from); };
    // Both products must be negative, so sides that just touch or lie in one line don't count as
    // crossing; the end distances in DistanceOfSides give 0 for those.
    return side(a, b, c) * side(a, b, d) < 0 && side(c, d, a) * side(c, d, b) < 0;
}

float DistanceOfSides(Vec2 a, Vec2 b, Vec2 c, Vec2 d)
{
    if (DoCross(a, b, c, d)) return 0;
    // Sides that don't cross are nearest to each other at an end of one of them.
    return std::min(
        {DistanceToSide(a, c, d), DistanceToSide(b, c, d), DistanceToSide(c, a, b), DistanceToSide(d, a, b)});
}

}  // namespace

Rect Outline::Bounds() const
{
    Rect all{corners[0], corners[0]};
    for (Vec2 c : corners) {
        all.min = {std::min(all.min.x, c.x), std::min(all.min.y, c.y)};
        all.max = {std::max(all.max.x, c.x), std::max(all.max.y, c.y)};
    }
    return all.Grown(radius);
}

// By the number of sides that a line from the point to the right crosses.
bool Outline::IsInside(Vec2 point) const
{
    bool inside = false;
    for (std::size_t i = 0; filled && i < corners.size(); ++i) {
        Vec2 a = corners[i], b = Next(i);
        // A corner exactly at the point's height counts as not above it, so a line through a
        // corner isn't counted twice where the outline passes on upwards. Level sides are skipped
        // too, which keeps the division below from being by zero.
        if ((a.y > point.y) == (b.y > point.y)) continue;
        if (point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

bool Outline::IsWithin(Vec2 point, float reach) const
{
    if (corners.size() == 1) return Distance(point, corners[0]) <= reach;
    for (std::size_t i = 0; i < Sides(); ++i)
        if (DistanceToSide(point, corners[i], Next(i)) <= reach) return true;
    return false;
}

bool Outline::Contains(Vec2 point) const
{
    return IsInside(point) || IsWithin(point, radius);
}

bool Outline::Touches(const Outline& other) const
{
    if (other.corners.size() == 1)
        return IsInside(other.corners[0]) || IsWithin(other.corners[0], radius + other.radius);
    // The swapped call ends in the branch above, as this outline has the single corner there.
    if (corners.size() == 1) return other.Touches(*this);
    // If one lies wholly inside the other, their sides may be far apart, so one corner of each is
    // tested first.
    if (IsInside(other.corners[0]) || other.IsInside(corners[0])) return true;
    // Only sides that reach into the other's bounds can come near it.
    float reach = radius + other.radius;
    auto sidesWithin = [reach](const Outline& outline, const Rect& bounds) {
        std::vector<std::pair<Vec2, Vec2>> sides;
        for (std::size_t i = 0; i < outline.Sides(); ++i) {
            Vec2 a = outline.corners[i], b = outline.Next(i);
            if (std::max(a.x, b.x) >= bounds.min.x - reach && std::min(a.x, b.x) <= bounds.max.x + reach &&
                std::max(a.y, b.y) >= bounds.min.y - reach && std::min(a.y, b.y) <= bounds.max.y + reach)
                sides.emplace_back(a, b);
        }
        return sides;
    };
    // The bounds are already grown by their own radius and the filter adds the reach to that, so
    // it may keep too many sides but loses none that matter.
    auto own = sidesWithin(*this, other.Bounds()), others = sidesWithin(other, Bounds());
    for (auto& [a, b] : own)
        for (auto& [c, d] : others)
            if (DistanceOfSides(a, b, c, d) <= reach) return true;
    return false;
}

// The direction must have length 1, as distances are measured along it. The ball is treated as a
// point, while corners and sides are grown by its radius instead.
std::optional<Outline::Meeting> Outline::Meet(Vec2 from, float ball, Vec2 direction, float length) const
{
    float reach = radius + ball;
    if (IsInside(from) || IsWithin(from, reach)) return Meeting{0, -direction};
    std::optional<Meeting> first;
    auto note = [&](float distance, Vec2 normal) {
        if (distance >= 0 && distance <= length && (!first || distance < first->distance))
            first = Meeting{distance, normal};
    };
    for (Vec2 corner : corners) {
        Vec2 way = corner - from;
        float aside = Cross(direction, way);
        // Also passes over every corner when the reach is 0, so the normal below is never divided
        // by zero.
        if (std::abs(aside) >= reach) continue;
        // With reach 1, a corner 5 ahead and 0.6 aside is hit after 5 - 0.8 = 4.2.
        float distance = Dot(direction, way) - std::sqrt(reach * reach - aside * aside);
        note(distance, (from + direction * distance - corner) / reach);
    }
    if (corners.size() == 1) return first;
    for (std::size_t i = 0; i < Sides(); ++i) {
        Vec2 side = Next(i) - corners[i];
        float slant = Cross(direction, side);
        // Moving parallel to a side, the ball can first meet it at its end corners, which were
        // handled above.
        if (slant == 0) continue;
        Vec2 normal = Vec2{side.y, -side.x}.Normalized();
        if (Dot(normal, direction) > 0) normal = -normal;
        // The side is shifted by the reach towards the ball. From (0,0) along (1,0) with reach 1,
        // the side (5,-1) to (5,1) moves to x = 4; the share is 0.5 and the distance 4.
        Vec2 way = corners[i] + normal * reach - from;
        float share = Cross(way, direction) / slant;
        if (share >= 0 && share <= 1) note(Cross(way, side) / slant, normal);
    }
    return first;
}

// --- convex parts -----------------------------------------------------------------------------------

namespace {

using Corners = std::vector<Vec2>;

// Positive when the corners run counterclockwise, negative when clockwise; ConvexParts takes the
// direction from this sign.
float Area(const Corners& corners)
{
    float twice = 0;
    for (std::size_t i = 2; i < corners.size(); ++i)
        twice += Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    return twice / 2;
}

// The sine of the turn to the left; 0 also where two corners are one.
float TurnAt(Vec2 a, Vec2 b, Vec2 c)
{
    return Cross((b - a).Normalized(), (c - b).Normalized());
}

constexpr float straight = 1e-5f;

bool TurnsLeft(Vec2 a, Vec2 b, Vec2 c)
{
    return TurnAt(a, b, c) > straight;
}

void DropStraightCorners(Corners& corners)
{
    for (std::size_t i = 0; i < corners.size() && corners.size() > 2;) {
        std::size_t n = corners.size();
        if (std::abs(TurnAt(corners[(i + n - 1) % n], corners[i], corners[(i + 1) % n])) > straight) {
            ++i;
        } else {
            corners.erase(corners.begin() + std::ptrdiff_t(i));
            // Removing a corner changes the turns at its neighbours, so the check begins again.
            i = 0;
        }
    }
}

// Whether the corner may join a convex run that begins with the given ones.
bool Extends(const Corners& run, Vec2 corner)
{
    // The run needs at least two corners. The turns at its last corner, at the new one and at the
    // first are tested, so that the closing side keeps it convex as well.
    std::size_t n = run.size();
    return TurnsLeft(run[n - 2], run[n - 1], corner) && TurnsLeft(run[n - 1], corner, run[0]) &&
           TurnsLeft(corner, run[0], run[1]);
}

// Points on the border count as covered, but those that coincide with a corner of the run don't.
// The run must be counterclockwise.
bool Covers(const Corners& run, Vec2 point)
{
    for (std::size_t i = 0; i < run.size(); ++i)
        if (Cross(run[(i + 1) % run.size()] - run[i], point - run[i]) < 0) return false;
    return std::find(run.begin(), run.end(), point) == run.end();
}

// The longest convex piece that can be cut off from the corner on.
Corners PieceFrom(const Corners& rest, std::size_t start, std::size_t most)
{
    auto at = [&](std::size_t i) { return rest[(start + i) % rest.size()]; };
    Corners run{at(0), at(1)}, best;
    for (std::size_t i = 2; i < std::min(most, rest.size()) && Extends(run, at(i)); ++i) {
        run.push_back(at(i));
        // Another corner inside the run means that the piece would reach beyond the outline. The
        // last run without one is kept; it stays empty if even the first triangle fails.
        if (std::any_of(rest.begin(), rest.end(), [&](Vec2 point) { return Covers(run, point); })) break;
        best = run;
    }
    return best;
}

}  // namespace

std::vector<Corners> ConvexParts(Corners corners, std::size_t most)
{
    // The tests for left turns expect counterclockwise corners.
    if (Area(corners) < 0) std::reverse(corners.begin(), corners.end());
    std::vector<Corners> parts;
    while (true) {
        DropStraightCorners(corners);
        Corners best;
        std::size_t start = 0;
        for (std::size_t i = 0; i < corners.size() && corners.size() > 2; ++i) {
            auto piece = PieceFrom(corners, i, most);
            if (piece.size() <= best.size()) continue;
            best = piece;
            start = i;
        }
        if (best.empty()) return parts;  // all is cut up, or the outline crosses itself
        std::rotate(corners.begin(), corners.begin() + std::ptrdiff_t(start), corners.end());
        // The piece's first and last corners stay, joined by the cut. The L (0,0), (2,0), (2,1),
        // (1,1), (1,2), (0,2) with `most` at 8 first yields the four corners from (0,0) on; (2,0)
        // and (2,1) go, and the remaining four form the second part. A piece has at least three
        // corners, so each round removes one or more and the loop ends.
        corners.erase(corners.begin() + 1, corners.begin() + std::ptrdiff_t(best.size()) - 1);
        parts.push_back(std::move(best));
    }
}

}  // namespace lumidor
