/*
 * Carries the scene into Box2D, runs one step and carries the result back. Each Rigid remembers
 * how its object read when it was last placed: an object that reads otherwise was moved by code,
 * so its body follows it instead of the other way round. Velocities work alike, with the solved
 * value kept beside the one that code may change. Bodies are taken over before colliders, because
 * the shapes are fastened to them, and listeners hear of events only when all of that is done.
 */
#include "platform/physics/solver.h"

#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

// Box2D thinks in metres: things from 0.1 to 10 are its best, nothing moves more than 2 in a step, and 0.005
// is the gap that it leaves. Half a metre to a unit allows 200 units a second and a gap of a hundredth.
constexpr float metresInThing = 0.5f;
constexpr int velocityRounds = 8, positionRounds = 3;

Pose PoseOf(const SceneObject& object)
{
    const Transform& world = object.World();
    return {world.origin.xy(), std::atan2(world.x.y, world.x.x) * toDegrees};
}

// In degrees, the short way round.
float TurnBetween(float from, float to)
{
    // The result lies between -180 and 180: from 350 to 10 it is 20, not -340.
    return std::remainder(to - from, 360.f);
}

// Compares with how the object read after it was placed, not with the pose asked for, so that
// rounding on the way doesn't count as a move by code.
bool WasMoved(const Rigid& rigid, const Pose& here)
{
    return here.at != rigid.shown.at || std::abs(TurnBetween(rigid.shown.turn, here.turn)) > 1e-3f;
}

void Put(Rigid& rigid, SceneObject& object, const Pose& pose)
{
    if (pose.at == rigid.put.at && pose.turn == rigid.put.turn) return;
    object.SetPosition(Vec3(pose.at, object.Position().z));
    // A body's angle counts full turns, while an object reads between -180 and 180. Only the
    // difference is added, so 725 against a shown 5 turns nothing.
    float turn = TurnBetween(rigid.shown.turn, pose.turn);
    if (std::abs(turn) > 1e-3f) object.SetTurn(object.Turn() + turn);
    rigid.put = pose;
    rigid.shown = PoseOf(object);
}

// Moving a body by hand doesn't wake those asleep on it: a crate on a floor that is taken away
// would hang in the air.
void WakeNeighbours(b2Body& body)
{
    for (auto* edge = body.GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
}

bool IsFinite(const Pose& pose)
{
    return std::isfinite(pose.at.x + pose.at.y + pose.turn);
}

b2BodyType TypeOf(Body::Kind kind)
{
    return kind == Body::Kind::Dynamic     ? b2_dynamicBody
           : kind == Body::Kind::Kinematic ? b2_kinematicBody
                                           : b2_staticBody;
}

}  // namespace

PhysicsWorld::Impl::Impl(PhysicsWorld& world) : world(world)
{
    meets.fill(~0u);
    solver.SetContactListener(this);
    solver.SetContactFilter(this);
}

float PhysicsWorld::Impl::Metres() const
{
    // With a thingSize of 100 a unit is 0.005 metres, so 100 units are half a metre to Box2D.
    return metresInThing / thingSize;
}

Body* PhysicsWorld::Impl::OwnerOf(const Collider& collider)
{
    auto* owner = collider.Owner();
    return owner && owner->state_->listed ? owner : nullptr;
}

bool PhysicsWorld::Impl::IsThere(const Collider& collider)
{
    if (!collider.life().Lasts()) return false;
    auto* owner = OwnerOf(collider);
    return !owner || owner->simulated;
}

// --- a step -----------------------------------------------------------------------------------------

void PhysicsWorld::Impl::Step()
{
    if (bodies.empty()) return;
    PutBack();
    TakeOver();
    solver.Step(Time::physicsStep, velocityRounds, positionRounds);
    // HandBack comes before NoteTriggers, which needs the way made in this step. NoteTouching
    // replaces the pairs that BeginContact compared with during the solve.
    HandBack();
    NoteTouching();
    NoteTriggers();
    Tell();
}

void PhysicsWorld::Impl::PutBack()
{
    for (auto* body : bodies) {
        auto& rigid = body->state_->rigid;
        if (rigid.body && !WasMoved(rigid, PoseOf(body->object))) Put(rigid, body->object, rigid.now);
    }
}

void PhysicsWorld::Impl::Interpolate(float share)
{
    for (auto* body : bodies) {
        auto& rigid = body->state_->rigid;
        if (!rigid.body || WasMoved(rigid, PoseOf(body->object))) continue;
        // Turns blend as plain numbers, as Box2D's angle runs on past 360: halfway from 350 to 370
        // is 360.
        Put(rigid, body->object,
            {Lerp(rigid.before.at, rigid.now.at, share), Lerp(rigid.before.turn, rigid.now.turn, share)});
    }
}

// --- from the scene ---------------------------------------------------------------------------------

void PhysicsWorld::Impl::TakeOver()
{
    if (thingSize != world.thingSize) {
        for (auto* body : bodies) Remove(body->state_->rigid);
        for (auto* collider : colliders) Remove(collider->fixture_->alone);
        thingSize = world.thingSize;
    }
    b2Vec2 pull{world.gravity.x * Metres(), world.gravity.y * Metres()};
    if (pull.x != gravity.x || pull.y != gravity.y) {
        gravity = pull;
        solver.SetGravity(gravity);
        for (auto* body = solver.GetBodyList(); body; body = body->GetNext()) body->SetAwake(true);
    }
    for (auto* body : bodies) TakeOver(*body);
    for (auto* collider : colliders) TakeOver(*collider);
    layersChanged = false;

    // Comes after the colliders, as adding or removing parts makes Box2D work out the mass anew
    // from the density. Inertia is scaled along: parts of mass 4 and inertia 2 with a wanted mass
    // of 1 get 0.5.
    for (auto* each : bodies) {
        auto* body = each->state_->rigid.body;
        float mass = std::max(1e-3f, each->mass);
        if (!body || body->GetType() != b2_dynamicBody || body->GetMass() == mass) continue;
        body->ResetMassData();
        b2MassData data;
        body->GetMassData(&data);
        data.I *= data.mass > 0 ? mass / data.mass : 0;
        data.mass = mass;
        body->SetMassData(&data);
    }
}

void PhysicsWorld::Impl::TakeOver(Rigid& rigid, const SceneObject& object, b2BodyType type)
{
    Pose here = PoseOf(object);
    if (rigid.body && !WasMoved(rigid, here)) return;
    if (!IsFinite(here)) return Remove(rigid);
    b2Vec2 at{here.at.x * Metres(), here.at.y * Metres()};
    if (rigid.body) {
        WakeNeighbours(*rigid.body);
        rigid.body->SetTransform(at, here.turn / toDegrees);
        rigid.body->SetAwake(true);
    } else {
        b2BodyDef made;
        made.type = type;
        made.position = at;
        made.angle = here.turn / toDegrees;
        rigid.body = solver.CreateBody(&made);
    }
    // Both steps get the new pose, so Interpolate doesn't draw a slide from the old place.
    rigid.before = rigid.now = rigid.put = rigid.shown = here;
}

void PhysicsWorld::Impl::TakeOver(Body& each)
{
    auto& state = *each.state_;
    if (!each.simulated || !each.life().Lasts()) return Remove(state.rigid);
    // A new Box2D body starts at rest. With the solved values cleared, a velocity kept from a
    // removed body differs from them and is passed on below.
    if (!state.rigid.body) {
        state.solvedVelocity = {};
        state.solvedSpin = 0;
    }
    TakeOver(state.rigid, each.object, TypeOf(each.kind));
    if (!state.rigid.body) return;

    auto& body = *state.rigid.body;
    if (body.GetType() != TypeOf(each.kind)) {
        // SetType destroys the contacts, so the neighbours are woken while the list still holds
        // them.
        WakeNeighbours(body);
        body.SetType(TypeOf(each.kind));
    }
    if (body.GetGravityScale() != each.gravityScale) {
        body.SetGravityScale(each.gravityScale);
        body.SetAwake(true);
    }
    body.SetLinearDamping(each.drag);
    body.SetAngularDamping(each.spinDrag);
    body.SetBullet(each.fast);
    body.SetFixedRotation(!each.turns);
    if (state.velocity != state.solvedVelocity)
        body.SetLinearVelocity({state.velocity.x * Metres(), state.velocity.y * Metres()});
    if (state.spin != state.solvedSpin) body.SetAngularVelocity(state.spin / toDegrees);
}

void PhysicsWorld::Impl::Remove(Rigid& rigid)
{
    // DestroyBody would free the fixtures itself and leave dangling pointers in the colliders'
    // `parts`. Each Detach clears one collider, until the list is empty.
    if (!rigid.body) return;
    while (auto* part = rigid.body->GetFixtureList()) Detach(ColliderOf(*part));
    solver.DestroyBody(rigid.body);
    rigid = {};
}

void PhysicsWorld::Impl::Remove(Body& body)
{
    Remove(body.state_->rigid);
    std::erase(bodies, &body);
}

void PhysicsWorld::Impl::Remove(Collider& collider)
{
    Detach(collider);
    Remove(collider.fixture_->alone);
    std::erase(colliders, &collider);
}

// --- back to the scene ------------------------------------------------------------------------------

void PhysicsWorld::Impl::HandBack()
{
    for (auto* each : bodies) {
        auto& state = *each->state_;
        auto* body = state.rigid.body;
        if (!body) continue;
        b2Vec2 at = body->GetPosition(), velocity = body->GetLinearVelocity();
        state.rigid.before = state.rigid.now;
        state.rigid.now = {Vec2{at.x, at.y} / Metres(), body->GetAngle() * toDegrees};
        state.velocity = state.solvedVelocity = Vec2{velocity.x, velocity.y} / Metres();
        state.spin = state.solvedSpin = body->GetAngularVelocity() * toDegrees;
        Put(state.rigid, each->object, state.rigid.now);
    }
}

}  // namespace lumidor
