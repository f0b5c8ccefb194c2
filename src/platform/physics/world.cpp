/*
 * Answers spatial queries and passes the app's calls on to the simulation. Queries don't ask
 * Box2D: they go through the list of switched-on colliders and test their outlines, so a move
 * counts before the next step. Overlap queries meet in Touching and are then put in drawing order;
 * rays and circles meet in Cast, which sorts by distance.
 */
#include "platform/physics/world.h"

#include "platform/draw/graphic.h"
#include "platform/draw/order.h"
#include "platform/physics/solver.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

PhysicsWorld* currentWorld = nullptr;

// An object without a picture of its own counts by the first one below it.
DrawOrder OrderOf(const Collider& collider)
{
    auto* graphic = collider.object.Find<Graphic>();
    return DrawOrder(graphic ? graphic->object : collider.object);
}

// Into drawing order, the one on top first.
std::vector<Collider*> TopFirst(std::vector<Collider*> found)
{
    if (found.size() < 2) return found;
    // The order of each collider is worked out once, before sorting, rather than in each
    // comparison. Equal ones keep the order in which they were found.
    std::vector<std::pair<DrawOrder, Collider*>> ordered;
    for (auto* collider : found) ordered.emplace_back(OrderOf(*collider), collider);
    std::stable_sort(ordered.begin(), ordered.end(), [](auto& a, auto& b) { return b.first < a.first; });
    std::transform(ordered.begin(), ordered.end(), found.begin(), [](auto& each) { return each.second; });
    return found;
}

}  // namespace

PhysicsWorld::PhysicsWorld() : impl_(std::make_unique<Impl>(*this))
{
    currentWorld = this;
}

PhysicsWorld::~PhysicsWorld()
{
    currentWorld = nullptr;
}

PhysicsWorld& PhysicsWorld::Current()
{
    if (!currentWorld) throw std::logic_error("there is no physics world");
    return *currentWorld;
}

void PhysicsWorld::SetLayersTouch(int a, int b, bool touch)
{
    // Both rows are written because Meets reads just one: for layers 1 and 3 that is bit 3 of row
    // 1 and bit 1 of row 3.
    auto set = [&](int from, int to) {
        auto& bits = impl_->meets[from & 31];
        bits = touch ? bits | 1u << (to & 31) : bits & ~(1u << (to & 31));
    };
    set(a, b);
    set(b, a);
    // Box2D keeps its answer for pairs already in contact, so the next TakeOver has to have them
    // filtered again.
    impl_->layersChanged = true;
}

std::vector<Collider*> PhysicsWorld::Touching(const Outline& shape, unsigned layers)
{
    std::vector<Collider*> found;
    Rect bounds = shape.Bounds().Grown(1e-6f);
    for (auto* collider : impl_->colliders)
        if (layers >> (collider->object.layer & 31) & 1 && bounds.Overlaps(collider->Bounds().Grown(1e-6f)) &&
            collider->fixture_->world.Touches(shape) && Impl::IsThere(*collider))
            found.push_back(collider);
    return found;
}

std::vector<Collider*> PhysicsWorld::At(Vec2 point, unsigned layers)
{
    return InCircle(point, 0, layers);
}

std::vector<Collider*> PhysicsWorld::InCircle(Vec2 centre, float radius, unsigned layers)
{
    return TopFirst(Touching({{centre}, radius}, layers));
}

std::vector<Collider*> PhysicsWorld::InBox(Rect box, unsigned layers)
{
    // Filled, so that a collider wholly inside the box counts too, not just one that crosses its
    // edge.
    Outline shape{{box.min, {box.max.x, box.min.y}, box.max, {box.min.x, box.max.y}}, 0, true, true};
    return TopFirst(Touching(shape, layers));
}

RayHit PhysicsWorld::Ray(Vec2 from, Vec2 direction, float length, unsigned layers)
{
    return CastCircle(from, 0, direction, length, layers);
}

std::vector<RayHit> PhysicsWorld::RayAll(Vec2 from, Vec2 direction, float length, unsigned layers)
{
    return Cast(from, 0, direction, length, layers);
}

RayHit PhysicsWorld::CastCircle(Vec2 from, float radius, Vec2 direction, float length, unsigned layers)
{
    auto hits = Cast(from, radius, direction, length, layers);
    return hits.empty() ? RayHit{} : hits[0];
}

std::vector<RayHit> PhysicsWorld::Cast(Vec2 from, float radius, Vec2 direction, float length, unsigned layers)
{
    direction = direction.Normalized();
    std::vector<RayHit> hits;
    for (auto* collider : impl_->colliders) {
        if (!(layers >> (collider->object.layer & 31) & 1)) continue;
        auto meeting = collider->Shape().Meet(from, radius, direction, length);
        if (!meeting || !Impl::IsThere(*collider)) continue;
        // A ball of radius 1 that rolls right from (0, 0) meets a wall at x = 5 after 4. Its
        // centre is then at (4, 0), and one radius against the normal (-1, 0) gives the point (5,
        // 0).
        Vec2 centre = from + direction * meeting->distance;
        hits.push_back({collider, centre - meeting->normal * radius, meeting->normal, meeting->distance});
    }
    std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) {
        if (a.distance != b.distance) return a.distance < b.distance;
        // Whatever the ball touches from the start has distance 0, so there the drawing order
        // decides.
        return OrderOf(*b.collider) < OrderOf(*a.collider);
    });
    return hits;
}

void PhysicsWorld::BeginStep()
{
    impl_->PutBack();
}

void PhysicsWorld::Step()
{
    impl_->Step();
}

void PhysicsWorld::Interpolate(float share)
{
    // A share of 0 is the step before the last, 1 the last.
    impl_->Interpolate(share);
}

}  // namespace lumidor
