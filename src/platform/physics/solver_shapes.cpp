// The shapes of colliders, as Box2D takes them.
#include "platform/physics/solver.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

using Corners = std::vector<Vec2>;

b2Vec2 ToBox2D(Vec2 v)
{
    return {v.x, v.y};
}

std::vector<b2Vec2> ToBox2D(const Corners& corners)
{
    std::vector<b2Vec2> points;
    for (Vec2 corner : corners) points.push_back(ToBox2D(corner));
    return points;
}

// The outline as the rigid thing sees it, which stays the same while that moves and turns.
void SeenFrom(const Pose& pose, const Outline& world, Outline& seen)
{
    float c = std::cos(pose.turn / toDegrees), s = std::sin(pose.turn / toDegrees);
    seen.radius = world.radius;
    seen.closed = world.closed;
    seen.filled = world.filled;
    seen.corners.clear();
    for (Vec2 corner : world.corners) {
        Vec2 way = corner - pose.at;
        seen.corners.push_back({way.x * c + way.y * s, way.y * c - way.x * s});
    }
}

bool IsSame(const Outline& a, const Outline& b, float tolerance)
{
    if (a.corners.size() != b.corners.size() || std::abs(a.radius - b.radius) > tolerance) return false;
    for (std::size_t i = 0; i < a.corners.size(); ++i) {
        Vec2 apart = a.corners[i] - b.corners[i];
        if (std::abs(apart.x) + std::abs(apart.y) > tolerance) return false;
    }
    return true;
}

// The corners in metres, without those that lie closer together than Box2D bears.
Corners Spaced(const Outline& outline, float metres)
{
    Corners corners;
    for (Vec2 corner : outline.corners)
        if (corners.empty() || Distance(corners.back(), corner * metres) > b2_linearSlop)
            corners.push_back(corner * metres);
    if (outline.closed && corners.size() > 1 && Distance(corners[0], corners.back()) <= b2_linearSlop)
        corners.pop_back();
    return corners;
}

// Box2D fails on polygons that are smaller than the gap it leaves.
bool IsLargeEnough(const std::vector<b2Vec2>& part)
{
    float area = 0;
    for (std::size_t i = 2; i < part.size(); ++i)
        area += b2Cross(part[i - 1] - part[0], part[i] - part[0]) / 2;
    for (std::size_t i = 0; i < part.size(); ++i)
        for (std::size_t k = 0; k < i; ++k)
            if (b2Distance(part[i], part[k]) <= b2_linearSlop) return false;
    return area > b2_linearSlop * b2_linearSlop;
}

// Box2D holds shapes apart by a skin. Convex parts shrink by half of it, so that things seem to touch.
Corners WithoutSkin(const Corners& part)
{
    Corners smaller;
    for (std::size_t i = 0, n = part.size(); i < n; ++i) {
        Vec2 in = (part[i] - part[(i + n - 1) % n]).Normalized(),
             out = (part[(i + 1) % n] - part[i]).Normalized();
        Vec2 outwards{in.y + out.y, -in.x - out.x};
        smaller.push_back(part[i] - outwards * (b2_polygonRadius / 2 / std::max(0.3f, 1 + Dot(in, out))));
    }
    return smaller;
}

}  // namespace

void PhysicsWorld::Impl::TakeOver(Collider& collider)
{
    auto& fixture = *collider.fixture_;
    fixture.owner = OwnerOf(collider);
    bool solid = !collider.trigger && IsThere(collider);
    if (solid && !fixture.owner)
        TakeOver(fixture.alone, collider.object, b2_staticBody);
    else
        Remove(fixture.alone);
    auto& rigid = fixture.owner ? fixture.owner->state_->rigid : fixture.alone;
    if (!solid || !rigid.body) return Detach(collider);

    SeenFrom(rigid.shown, collider.Shape(), seen);
    if (fixture.on != rigid.body || !IsSame(seen, fixture.built, 0.002f * thingSize)) {
        Detach(collider);
        fixture.on = rigid.body;
        fixture.built = seen;
        Build(collider);
    } else if (fixture.layer != collider.object.layer || layersChanged) {
        for (auto* part : fixture.parts) part->Refilter();
    }
    fixture.layer = collider.object.layer;
}

// Circles stay as they are, what is filled becomes convex polygons, and lines become chains.
void PhysicsWorld::Impl::Build(Collider& collider)
{
    auto& fixture = *collider.fixture_;
    auto& outline = fixture.built;
    b2FixtureDef made;
    made.density = 1;
    made.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider);
    auto add = [&](const b2Shape& shape) {
        made.shape = &shape;
        fixture.parts.push_back(fixture.on->CreateFixture(&made));
    };

    if (outline.corners.size() == 1) {
        b2CircleShape circle;
        circle.m_radius = outline.radius * Metres();
        circle.m_p = ToBox2D(outline.corners[0] * Metres());
        if (circle.m_radius > b2_linearSlop) add(circle);
        return;
    }
    auto corners = Spaced(outline, Metres());
    if (outline.filled) {
        for (auto& part : ConvexParts(corners, b2_maxPolygonVertices)) {
            auto points = ToBox2D(WithoutSkin(part));
            if (!IsLargeEnough(points)) continue;
            b2PolygonShape polygon;
            polygon.Set(points.data(), int(points.size()));
            add(polygon);
        }
        return;
    }
    // A chain stops only what comes from its right, so there is one for each side.
    for (int side = 0; side < 2 && corners.size() > 1; ++side) {
        auto points = ToBox2D(corners);
        int count = int(points.size());
        b2ChainShape chain;
        if (outline.closed && count > 2)
            chain.CreateLoop(points.data(), count);
        else
            chain.CreateChain(points.data(), count, points[1], points[count - 2]);
        add(chain);
        std::reverse(corners.begin(), corners.end());
    }
}

void PhysicsWorld::Impl::Detach(Collider& collider)
{
    auto& fixture = *collider.fixture_;
    for (auto* part : fixture.parts) fixture.on->DestroyFixture(part);
    fixture.parts.clear();
    fixture.on = nullptr;
}

}  // namespace lumidor
