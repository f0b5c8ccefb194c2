#include "platform/physics/solver.h"

#include "platform/base/report.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

// Box2D thinks in metres: things from 0.1 to 10 are its best, nothing moves more than 2 in a step, and 0.005
// is the gap that it leaves. Half a metre to a unit allows 200 units a second and a gap of a hundredth.
constexpr float metresInThing = 0.5f;
constexpr int velocityRounds = 8, positionRounds = 4;

constexpr float toDegrees = 180 / pi;

Collider& ColliderOf(b2Fixture& fixture)
{
    return *reinterpret_cast<Collider*>(fixture.GetUserData().pointer);
}

Pose PoseOf(const SceneObject& object)
{
    const Transform& world = object.World();
    return {world.origin.xy(), std::atan2(world.x.y, world.x.x) * toDegrees};
}

// In degrees, the short way round.
float TurnBetween(float from, float to)
{
    return std::remainder(to - from, 360.f);
}

bool WasMoved(const Rigid& rigid, const Pose& here)
{
    return here.at != rigid.shown.at || std::abs(TurnBetween(rigid.shown.turn, here.turn)) > 1e-3f;
}

void Put(Rigid& rigid, SceneObject& object, const Pose& pose)
{
    if (pose.at == rigid.put.at && pose.turn == rigid.put.turn) return;
    object.SetPosition(Vec3(pose.at, object.Position().z));
    float turn = TurnBetween(rigid.shown.turn, pose.turn);
    if (std::abs(turn) > 1e-3f) object.SetTurn(object.Turn() + turn);
    rigid.put = pose;
    rigid.shown = PoseOf(object);
}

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

std::pair<std::uint32_t, std::uint32_t> Sorted(std::uint32_t a, std::uint32_t b)
{
    return {std::min(a, b), std::max(a, b)};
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

// Box2D fails on shapes that are smaller than the gap it leaves.
bool IsLargeEnough(const std::vector<Vec2>& part)
{
    float area = 0;
    for (std::size_t i = 2; i < part.size(); ++i) area += Cross(part[i - 1] - part[0], part[i] - part[0]) / 2;
    for (std::size_t i = 0; i < part.size(); ++i)
        for (std::size_t k = 0; k < i; ++k)
            if (Distance(part[i], part[k]) <= b2_linearSlop) return false;
    return area > b2_linearSlop * b2_linearSlop;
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
    return metresInThing / thingSize;
}

bool PhysicsWorld::Impl::Meets(const Collider& a, const Collider& b) const
{
    return meets[a.object.layer & 31] >> (b.object.layer & 31) & 1;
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
    rigid.before = rigid.now = rigid.put = rigid.shown = here;
}

void PhysicsWorld::Impl::TakeOver(Body& each)
{
    auto& state = *each.state_;
    if (!each.simulated || !each.life().Lasts()) return Remove(state.rigid);
    if (!state.rigid.body) {
        state.solvedVelocity = {};
        state.solvedSpin = 0;
    }
    TakeOver(state.rigid, each.object, TypeOf(each.kind));
    if (!state.rigid.body) return;

    auto& body = *state.rigid.body;
    if (body.GetType() != TypeOf(each.kind)) {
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

    static Outline seen;  // keeps its memory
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

void PhysicsWorld::Impl::Build(Collider& collider)
{
    auto& fixture = *collider.fixture_;
    b2FixtureDef made;
    made.density = 1;
    made.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider);
    auto add = [&](const b2Shape& shape) {
        made.shape = &shape;
        fixture.parts.push_back(fixture.on->CreateFixture(&made));
    };
    std::vector<Vec2> corners;  // in metres
    for (Vec2 corner : fixture.built.corners) {
        corner = corner * Metres();
        if (corners.empty() || Distance(corners.back(), corner) > b2_linearSlop) corners.push_back(corner);
    }
    if (fixture.built.closed && corners.size() > 1 && Distance(corners[0], corners.back()) <= b2_linearSlop)
        corners.pop_back();
    auto vectors = [](const std::vector<Vec2>& corners) {
        std::vector<b2Vec2> vectors;
        for (Vec2 corner : corners) vectors.push_back({corner.x, corner.y});
        return vectors;
    };

    if (fixture.built.corners.size() == 1) {
        b2CircleShape circle;
        circle.m_radius = fixture.built.radius * Metres();
        circle.m_p = {corners[0].x, corners[0].y};
        if (circle.m_radius > b2_linearSlop) add(circle);
    } else if (fixture.built.filled) {
        for (auto& part : ConvexParts(corners, b2_maxPolygonVertices)) {
            if (!IsLargeEnough(part)) continue;
            auto points = vectors(part);
            b2PolygonShape polygon;
            polygon.Set(points.data(), int(points.size()));
            add(polygon);
        }
    } else {
        // A chain stops only what comes from its right, so there is one for each side.
        for (int side = 0; side < 2; ++side, std::reverse(corners.begin(), corners.end())) {
            auto points = vectors(corners);
            b2ChainShape chain;
            if (fixture.built.closed && points.size() > 2)
                chain.CreateLoop(points.data(), int(points.size()));
            else if (points.size() > 1)
                chain.CreateChain(points.data(), int(points.size()), points[1], points[points.size() - 2]);
            else
                continue;
            add(chain);
        }
    }
}

void PhysicsWorld::Impl::Detach(Collider& collider)
{
    auto& fixture = *collider.fixture_;
    for (auto* part : fixture.parts) fixture.on->DestroyFixture(part);
    fixture.parts.clear();
    fixture.on = nullptr;
}

void PhysicsWorld::Impl::Remove(Rigid& rigid)
{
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

void PhysicsWorld::Impl::NoteTouching()
{
    touching.clear();
    for (auto* contact = solver.GetContactList(); contact; contact = contact->GetNext()) {
        if (!contact->IsTouching()) continue;
        auto &a = ColliderOf(*contact->GetFixtureA()), &b = ColliderOf(*contact->GetFixtureB());
        touching.push_back(Sorted(a.fixture_->id, b.fixture_->id));
    }
    std::sort(touching.begin(), touching.end());
}

// Whether one of the two lies in the other, or went through it in this step.
bool PhysicsWorld::Impl::IsTriggered(const Collider& a, const Collider& b) const
{
    auto &area = *a.fixture_, &guest = *b.fixture_;
    auto way = [](const Collider::Fixture& fixture) {
        if (!fixture.owner) return Vec2{};
        auto& rigid = fixture.owner->state_->rigid;
        return rigid.now.at - rigid.before.at;
    };
    Vec2 moved = way(guest) - way(area);
    if (!area.bounds.Grown(std::abs(moved.x) + std::abs(moved.y)).Overlaps(guest.bounds)) return false;
    if (area.world.Touches(guest.world)) return true;
    Vec2 size = guest.bounds.Size();
    return moved != Vec2{} && area.world.Meet(guest.bounds.Centre() - moved, std::min(size.x, size.y) / 2,
                                              moved.Normalized(), moved.Length());
}

void PhysicsWorld::Impl::NoteTriggers()
{
    std::vector<Pair> now;
    std::vector<Collider*> there;
    bool any = std::any_of(colliders.begin(), colliders.end(), [](auto* each) { return each->trigger; });
    for (auto* collider : colliders) {
        if (!any || !IsThere(*collider)) continue;
        collider->Shape();
        there.push_back(collider);
    }
    auto moves = [](Body* body) { return body && body->kind != Body::Kind::Static; };
    for (std::size_t i = 0; i < there.size(); ++i) {
        for (std::size_t k = 0; k < i; ++k) {
            auto *a = there[i], *b = there[k];
            if (!a->trigger) std::swap(a, b);
            Body *ownerA = a->fixture_->owner, *ownerB = b->fixture_->owner;
            if (!a->trigger || (!moves(ownerA) && !moves(ownerB)) || ownerA == ownerB) continue;
            if (!Meets(*a, *b) || !IsTriggered(*a, *b)) continue;
            Pair ids = Sorted(a->fixture_->id, b->fixture_->id);
            now.push_back(ids);
            if (!std::binary_search(inside.begin(), inside.end(), ids))
                notices.push_back({Notice::Enter, ids, *a, *b, {}});
        }
    }
    std::sort(now.begin(), now.end());
    auto find = [&](std::uint32_t id) {
        auto it =
            std::find_if(there.begin(), there.end(), [&](auto* each) { return each->fixture_->id == id; });
        return it == there.end() ? nullptr : *it;
    };
    for (auto& ids : inside) {
        if (std::binary_search(now.begin(), now.end(), ids)) continue;
        auto *a = find(ids.first), *b = find(ids.second);
        if (a && b) notices.push_back({Notice::Exit, ids, *a, *b, {}});
    }
    inside = std::move(now);
}

void PhysicsWorld::Impl::Tell()
{
    // Told to the object of the collider, and to that of the body above it.
    auto tell = [](Notice::Kind kind, const Contact& contact) {
        std::vector<Component*> listeners = contact.own->object.GetEach<Component>();
        if (auto* owner = contact.own->Owner(); owner && &owner->object != &contact.own->object)
            for (auto* component : owner->object.GetEach<Component>()) listeners.push_back(component);
        for (auto* component : listeners) {
            if (!component->IsActive() || !component->life().Lasts()) continue;
            Guarded(component->object.name + ": contact", [&] {
                if (kind == Notice::Hit) component->OnContactBegin(contact);
                if (kind == Notice::Enter) component->OnTriggerEnter(*contact.other);
                if (kind == Notice::Exit) component->OnTriggerExit(*contact.other);
            });
        }
    };
    auto isOn = [](const Ref<Collider>& collider) { return collider && collider->IsActive(); };
    for (auto& notice : std::exchange(notices, {})) {
        auto there = notice.contact;
        there.own = notice.a.get();
        there.other = notice.b.get();
        if (isOn(notice.a) && isOn(notice.b)) tell(notice.kind, there);
        std::swap(there.own, there.other);
        there.relativeVelocity = -there.relativeVelocity;
        there.normal = -there.normal;
        if (isOn(notice.a) && isOn(notice.b)) tell(notice.kind, there);
    }
}

// --- called by Box2D within its step ----------------------------------------------------------------

// Comes before the hit is solved, so the velocities are those before it.
void PhysicsWorld::Impl::BeginContact(b2Contact* contact)
{
    auto &a = ColliderOf(*contact->GetFixtureA()), &b = ColliderOf(*contact->GetFixtureB());
    Pair ids = Sorted(a.fixture_->id, b.fixture_->id);
    // Colliders of many parts touch with several of them, one after the other: that is still one hit.
    if (std::binary_search(touching.begin(), touching.end(), ids)) return;
    if (std::any_of(notices.begin(), notices.end(), [&](auto& notice) { return notice.ids == ids; })) return;

    b2WorldManifold manifold;
    contact->GetWorldManifold(&manifold);
    b2Vec2 faster = contact->GetFixtureB()->GetBody()->GetLinearVelocity() -
                    contact->GetFixtureA()->GetBody()->GetLinearVelocity();
    Contact seen{&a, &b, Vec2{faster.x, faster.y} / Metres()};
    seen.point = Vec2{manifold.points[0].x, manifold.points[0].y} / Metres();
    seen.normal = {-manifold.normal.x, -manifold.normal.y};
    notices.push_back({Notice::Hit, ids, a, b, seen});
}

void PhysicsWorld::Impl::PreSolve(b2Contact* contact, const b2Manifold*)
{
    auto *a = contact->GetFixtureA(), *b = contact->GetFixtureB();
    auto &one = ColliderOf(*a).material, &other = ColliderOf(*b).material;
    float bounce = std::max(one.bounce, other.bounce);
    contact->SetFriction(std::sqrt(one.friction * other.friction));
    contact->SetRestitution(bounce);

    // A thing that lies still falls a little in each step. Unless hits of that speed, grown by the bounces
    // that follow each other, count as rest, it would hop for ever.
    auto pull = [](b2Body* body) { return body->GetType() == b2_dynamicBody ? body->GetGravityScale() : 0; };
    float fall = gravity.Length() * std::max(pull(a->GetBody()), pull(b->GetBody())) * Time::physicsStep;
    float rest = 1.25f * fall / std::max(0.1f, 1 - bounce);
    contact->SetRestitutionThreshold(std::max(world.bounceThreshold * Metres(), rest));
}

bool PhysicsWorld::Impl::ShouldCollide(b2Fixture* a, b2Fixture* b)
{
    return Meets(ColliderOf(*a), ColliderOf(*b));
}

}  // namespace lumidor
