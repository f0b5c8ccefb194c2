// Contact and trigger events, and their delivery to components.
#include "platform/base/report.h"
#include "platform/physics/solver.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

std::pair<std::uint32_t, std::uint32_t> Sorted(std::uint32_t a, std::uint32_t b)
{
    return {std::min(a, b), std::max(a, b)};
}

}  // namespace

bool PhysicsWorld::Impl::Meets(const Collider& a, const Collider& b) const
{
    // Only the row of `a` is read, which is enough because SetLayersTouch writes both. The mask
    // wraps a layer round: 33 counts as 1.
    return meets[a.object.layer & 31] >> (b.object.layer & 31) & 1;
}

void PhysicsWorld::Impl::NoteTouching()
{
    touching.clear();
    for (auto* contact = solver.GetContactList(); contact; contact = contact->GetNext()) {
        if (!contact->IsTouching()) continue;
        auto &a = ColliderOf(*contact->GetFixtureA()), &b = ColliderOf(*contact->GetFixtureB());
        touching.push_back(Sorted(a.fixture_->id, b.fixture_->id));
    }
    // BeginContact searches this list in the next step and needs it sorted. A pair with several
    // parts may stand in it more than once, which does no harm there.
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
    // The outlines stand where the step ended, so the bounds are grown to cover the way. A move of
    // (3, -4) grows them by 7, more than its length of 5.
    if (!area.bounds.Grown(std::abs(moved.x) + std::abs(moved.y)).Overlaps(guest.bounds)) return false;
    if (area.world.Touches(guest.world)) return true;
    // What passed through is found by rolling a ball along the guest's way, as the area sees it.
    // It is as thick as the guest's smaller side: 0.2 by 0.4 gives a radius of 0.1.
    Vec2 size = guest.bounds.Size();
    return moved != Vec2{} && area.world.Meet(guest.bounds.Centre() - moved, std::min(size.x, size.y) / 2,
                                              moved.Normalized(), moved.Length());
}

void PhysicsWorld::Impl::NoteTriggers()
{
    std::vector<Collider*> areas, there;
    for (auto* collider : colliders) {
        if (!IsThere(*collider)) continue;
        there.push_back(collider);
        if (collider->trigger) areas.push_back(collider);
    }
    // IsTriggered reads the stored outlines, so each collider is asked for its shape first, now
    // that HandBack has moved the objects.
    if (!areas.empty())
        for (auto* collider : there) collider->Shape();

    std::vector<Pair> now;
    auto moves = [](Body* body) { return body && body->kind != Body::Kind::Static; };
    for (auto* area : areas) {
        for (auto* guest : there) {
            Body *under = area->fixture_->owner, *above = guest->fixture_->owner;
            // Leaves out the collider itself, others of the same body, and pairs in which neither
            // side can move.
            if (under == above || (!moves(under) && !moves(above)) || !Meets(*area, *guest)) continue;
            Pair ids = Sorted(area->fixture_->id, guest->fixture_->id);
            if (guest->trigger && ids.first == area->fixture_->id) continue;  // met from the other side
            // `inside` still holds the pairs of the last step, so only a change makes a notice.
            bool was = std::binary_search(inside.begin(), inside.end(), ids), is = IsTriggered(*area, *guest);
            if (is) now.push_back(ids);
            if (is != was) notices.push_back({is ? Notice::Enter : Notice::Exit, ids, *area, *guest, {}});
        }
    }
    std::sort(now.begin(), now.end());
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
            // Checked just before each call, as an earlier listener may have switched off or
            // destroyed this one.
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
        // Asked again, since the first side's listeners may have switched off or destroyed either
        // collider.
        if (isOn(notice.a) && isOn(notice.b)) tell(notice.kind, there);
    }
}

// --- called by Box2D within its step ----------------------------------------------------------------

// Comes before the hit is solved, so the velocities are those before it.
void PhysicsWorld::Impl::BeginContact(b2Contact* contact)
{
    auto &a = ColliderOf(*contact->GetFixtureA()), &b = ColliderOf(*contact->GetFixtureB());
    // `touching` is still that of the last step, so moving on to another part of the same collider
    // is no new hit. The search in `notices` covers a second part met within this step.
    Pair ids = Sorted(a.fixture_->id, b.fixture_->id);
    // Colliders of many parts touch with several of them, one after the other: that is still one hit.
    if (std::binary_search(touching.begin(), touching.end(), ids)) return;
    if (std::any_of(notices.begin(), notices.end(), [&](auto& notice) { return notice.ids == ids; })) return;
    notices.push_back({Notice::Hit, ids, a, b, ContactOf(*contact)});
}

// Takes the velocity of `b` as seen from `a`, and turns Box2D's normal, which runs from `a` to
// `b`, to point at `a`. A ball `a` that falls at 4 on a resting floor gets the velocity (0, 4) and
// the normal (0, 1).
Contact PhysicsWorld::Impl::ContactOf(b2Contact& contact) const
{
    auto &a = *contact.GetFixtureA(), &b = *contact.GetFixtureB();
    b2WorldManifold manifold;
    contact.GetWorldManifold(&manifold);
    b2Vec2 faster = b.GetBody()->GetLinearVelocity() - a.GetBody()->GetLinearVelocity();
    Contact seen{&ColliderOf(a), &ColliderOf(b), Vec2{faster.x, faster.y} / Metres()};
    seen.point = Vec2{manifold.points[0].x, manifold.points[0].y} / Metres();
    seen.normal = {-manifold.normal.x, -manifold.normal.y};
    return seen;
}

void PhysicsWorld::Impl::PreSolve(b2Contact* contact, const b2Manifold*)
{
    auto *a = contact->GetFixtureA(), *b = contact->GetFixtureB();
    auto &one = ColliderOf(*a).material, &other = ColliderOf(*b).material;
    float bounce = std::max(one.bounce, other.bounce);
    // The geometric mean, 0.6 for 0.4 and 0.9, so a 0 on either side takes away all friction.
    contact->SetFriction(std::sqrt(one.friction * other.friction));
    contact->SetRestitution(bounce);

    // A thing that lies still falls a little in each step. Unless hits of that speed, grown by the bounces
    // that follow each other, count as rest, it would hop for ever.
    auto pull = [](b2Body* body) { return body->GetType() == b2_dynamicBody ? body->GetGravityScale() : 0; };
    float fall = gravity.Length() * std::max(pull(a->GetBody()), pull(b->GetBody())) * Time::physicsStep;
    // With gravity 9.81, a thingSize of 1 and 50 steps a second, `fall` is 4.905 * 0.02 = 0.098. A
    // bounce of 0.8 makes that 1.25 * 0.098 / 0.2 = 0.61, above the 0.25 of the default threshold.
    // The 0.1 keeps a bounce of 1 from dividing by zero.
    float rest = 1.25f * fall / std::max(0.1f, 1 - bounce);
    contact->SetRestitutionThreshold(std::max(world.bounceThreshold * Metres(), rest));
}

// Replaces Box2D's own filter, so its category and mask bits play no part.
bool PhysicsWorld::Impl::ShouldCollide(b2Fixture* a, b2Fixture* b)
{
    return Meets(ColliderOf(*a), ColliderOf(*b));
}

}  // namespace lumidor
