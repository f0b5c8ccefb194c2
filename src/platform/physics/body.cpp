#include "platform/physics/body.h"

#include "platform/base/report.h"
#include "platform/physics/solver.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

// One wrong number would spread through everything that the body touches.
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
    auto& shape = fixture_->world;
    Trace(shape);
    if (shape.corners.empty()) shape.corners.emplace_back();
    const Transform& world = object.World();
    for (Vec2& corner : shape.corners) corner = world.Point(corner + offset).xy();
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
    Outline shape = Shape();
    auto found = PhysicsWorld::Current().Touching(shape, layers);
    std::erase_if(found,
                  [&](auto* other) { return other == this || (Owner() && other->Owner() == Owner()); });
    return found;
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
    if (kind == Kind::Dynamic) SetVelocity(Velocity() + impulse / std::max(mass, 1e-3f));
}

void Body::Sleep()
{
    state_->velocity = state_->solvedVelocity = {};
    state_->spin = state_->solvedSpin = 0;
    if (auto* body = state_->rigid.body) body->SetAwake(false);
}

}  // namespace lumidor
