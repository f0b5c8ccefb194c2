/*
 * Implements the collider and body components, which enter the lists of the current physics world
 * when activated and are removed when deactivated. A collider traces its outline in local space,
 * and Shape places it in the world; bounds, point tests and overlap queries build on that. A body
 * keeps velocity and spin in its own state, and pushes and forces work by changing these two
 * values.
 */
#include "platform/physics/body.h"

#include "platform/base/report.h"
#include "platform/physics/solver.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

// A NaN or an infinity would spread through everything that the body touches.
bool IsUsable(float value)
{
    if (std::isfinite(value)) return true;
    WriteReport(ReportLevel::Error, "a body was given a speed that is not a number");
    return false;
}

}  // namespace

// --- colliders --------------------------------------------------------------------------------------

Collider::Collider() : fixture_(std::make_unique<Fixture>()) {}

Collider::~Collider() = default;

void Collider::OnActivated()
{
    auto& physics = *PhysicsWorld::Current().impl_;
    fixture_->id = ++physics.lastId;
    physics.colliders.push_back(this);
}

void Collider::OnDeactivated()
{
    PhysicsWorld::Current().impl_->Remove(*this);
}

Body* Collider::Owner() const
{
    return object.FindAbove<Body>();
}

const Outline& Collider::Shape() const
{
    // The outline is kept in the fixture and written over by each call, so a reference from an
    // earlier call changes with it.
    auto& shape = fixture_->world;
    Trace(shape);
    // Bounds reads the first corner, so an empty outline becomes a single point.
    if (shape.corners.empty()) shape.corners.emplace_back();
    const Transform& world = object.World();
    // The offset is added before the transform, so it turns and scales with the object.
    for (Vec2& corner : shape.corners) corner = world.Point(corner + offset).xy();
    // A circle stays a circle under uneven scaling: the longer axis counts, so radius 0.5 with
    // axes of length 2 and 3 becomes 1.5.
    shape.radius *= std::max(world.x.xy().Length(), world.y.xy().Length());
    fixture_->bounds = shape.Bounds();
    return shape;
}

Rect Collider::Bounds() const
{
    Shape();
    return fixture_->bounds;
}

bool Collider::Contains(Vec2 point) const
{
    return Shape().Contains(point);
}

std::vector<Collider*> Collider::Overlapping(unsigned layers) const
{
    // A copy, because the reference could change if Shape is called again during the query.
    Outline shape = Shape();
    auto found = PhysicsWorld::Current().Touching(shape, layers);
    // Colliders of the same body are left out. Without a body above it, only the collider itself
    // is.
    std::erase_if(found,
                  [&](auto* other) { return other == this || (Owner() && other->Owner() == Owner()); });
    return found;
}

std::optional<Contact> Collider::ContactWith(Collider& other)
{
    for (auto* edge = fixture_->on ? fixture_->on->GetContactList() : nullptr; edge; edge = edge->next) {
        // Box2D also lists pairs whose bounding boxes merely overlap.
        if (!edge->contact->IsTouching()) continue;
        Contact seen = PhysicsWorld::Current().impl_->ContactOf(*edge->contact);
        if (seen.own == this && seen.other == &other) return seen;
        // The pair may be stored the other way round. Velocity and normal are relative to the own
        // side, so both change sign; the point stays.
        if (seen.own == &other && seen.other == this)
            return Contact{this, &other, -seen.relativeVelocity, seen.point, -seen.normal};
    }
    return {};
}

void CircleCollider::Trace(Outline& outline) const
{
    outline.corners.assign(1, {});
    outline.radius = radius;
    outline.closed = outline.filled = true;
}

void BoxCollider::Trace(Outline& outline) const
{
    Vec2 half = size / 2;
    // Counterclockwise from the lower left: size (2, 4) gives (-1,-2), (1,-2), (1,2), (-1,2).
    outline.corners = {-half, {half.x, -half.y}, half, {-half.x, half.y}};
    outline.closed = outline.filled = true;
}

void OutlineCollider::Trace(Outline& outline) const
{
    outline.corners = corners;
    outline.closed = outline.filled = true;
}

void EdgeCollider::Trace(Outline& outline) const
{
    outline.corners = points;
    outline.closed = closed;
}

// --- bodies -----------------------------------------------------------------------------------------

Body::Body(Kind kind) : kind(kind), state_(std::make_unique<State>()) {}

Body::~Body() = default;

void Body::OnActivated()
{
    state_->listed = true;
    PhysicsWorld::Current().impl_->bodies.push_back(this);
}

// What was switched off starts anew from rest.
void Body::OnDeactivated()
{
    PhysicsWorld::Current().impl_->Remove(*this);
    *state_ = {};
}

Vec2 Body::Velocity() const
{
    return state_->velocity;
}

void Body::SetVelocity(Vec2 velocity)
{
    // One test covers both parts, as a NaN or an infinity in either makes the sum unusable too.
    // The old velocity then stays.
    if (IsUsable(velocity.x + velocity.y)) state_->velocity = velocity;
}

float Body::Spin() const
{
    return state_->spin;
}

void Body::SetSpin(float degrees)
{
    if (IsUsable(degrees)) state_->spin = degrees;
}

void Body::Push(Vec2 impulse)
{
    // An impulse of 6 on a mass of 2 adds 3 to the velocity. The lower limit keeps a mass of 0
    // from dividing by zero.
    if (kind == Kind::Dynamic) SetVelocity(Velocity() + impulse / std::max(mass, 1e-3f));
}

void Body::AddForce(Vec2 force)
{
    Push(force * Time::physicsStep);
}

void Body::AddForce(Vec2 force, Vec2 point)
{
    AddForce(force);
    auto* body = state_->rigid.body;
    // Without a Box2D body there is no inertia to work with, so the force has moved the body but
    // doesn't turn it.
    if (!body || kind != Kind::Dynamic || !turns) return;
    // Box2D gives the inertia about the body's origin, in metres.
    float metres = PhysicsWorld::Current().impl_->Metres();
    // The parallel axis theorem moves it to the centre of mass: inertia 10 with mass 2 and a
    // centre 2 metres off gives 10 - 2 * 4 = 2.
    float inertia = body->GetInertia() - body->GetMass() * body->GetLocalCenter().LengthSquared();
    Vec2 arm = point * metres - Vec2{body->GetWorldCenter().x, body->GetWorldCenter().y};
    // Torque times step over inertia is in radians a second, while spin is kept in degrees.
    if (inertia > 0) SetSpin(Spin() + Cross(arm, force * metres) * Time::physicsStep / inertia * toDegrees);
}

}  // namespace lumidor
