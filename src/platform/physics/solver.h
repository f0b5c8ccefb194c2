// The bridge between the scene and Box2D: how objects become bodies there, and what comes back.
//
// Before each step everything that code changed is taken over; after it, objects are placed and what happened
// is told. Nothing of the scene runs while Box2D works. Included by this folder's .cpp files only.
#pragma once
#include <box2d/box2d.h>
#include <array>

#include "platform/physics/outline.h"
#include "platform/physics/world.h"

namespace lumidor {

constexpr float toDegrees = 180 / pi;  // Box2D turns by radians

struct Pose {
    Vec2 at;
    float turn = 0;  // degrees
};

// One thing that moves as a whole: a Body with its colliders, or a collider without a body.
struct Rigid {
    b2Body* body = nullptr;
    Pose before, now;  // after the last two steps
    Pose put, shown;   // where the object was put last, and how it read then: elsewhere, code moved it
};

struct Body::State {
    Rigid rigid;
    Vec2 velocity, solvedVelocity;  // as code sees it, and as the solver left it
    float spin = 0, solvedSpin = 0;
    bool listed = false;
};

struct Collider::Fixture {
    std::uint32_t id = 0;  // a new one each time it is switched on
    int layer = 0;
    Body* owner = nullptr;
    Rigid alone;  // used while there is no owner
    b2Body* on = nullptr;
    std::vector<b2Fixture*> parts;
    Outline built;  // what the parts were made from, seen from the body
    Outline world;  // as it stood when it was last asked for
    Rect bounds;
};

inline Collider& ColliderOf(b2Fixture& fixture)
{
    return *reinterpret_cast<Collider*>(fixture.GetUserData().pointer);
}

struct PhysicsWorld::Impl final : b2ContactListener, b2ContactFilter {
    explicit Impl(PhysicsWorld& world);

    PhysicsWorld& world;
    b2World solver{{0, 0}};
    std::vector<Body*> bodies;  // in the order in which they were switched on, as are the colliders
    std::vector<Collider*> colliders;
    std::uint32_t lastId = 0;
    std::array<std::uint32_t, 32> meets;  // for each layer the bits of those that it touches
    bool layersChanged = false;

    void Step();
    void PutBack();
    void Interpolate(float share);
    void Remove(Body& body);
    void Remove(Collider& collider);
    bool Meets(const Collider& a, const Collider& b) const;
    static Body* OwnerOf(const Collider& collider);  // null while that is switched off
    static bool IsThere(const Collider& collider);   // not destroyed, and its body is simulated
    float Metres() const;                            // in a world unit
    Contact ContactOf(b2Contact& contact) const;     // as its first collider sees it

private:
    using Pair = std::pair<std::uint32_t, std::uint32_t>;
    struct Notice {
        enum Kind { Hit, Enter, Exit } kind;
        Pair ids;
        Ref<Collider> a, b;
        Contact contact;  // as `a` sees it
    };

    void TakeOver();
    void TakeOver(Body& body);
    void TakeOver(Collider& collider);
    void TakeOver(Rigid& rigid, const SceneObject& object, b2BodyType type);
    void Build(Collider& collider);
    void Detach(Collider& collider);
    void Remove(Rigid& rigid);
    void HandBack();
    void NoteTouching();
    void NoteTriggers();
    bool IsTriggered(const Collider& a, const Collider& b) const;
    void Tell();

    void BeginContact(b2Contact* contact) override;
    void PreSolve(b2Contact* contact, const b2Manifold*) override;
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;

    float thingSize = 1;  // with which everything was built
    Outline seen;         // a scratch buffer that keeps its capacity
    b2Vec2 gravity{0, 0};
    std::vector<Notice> notices;
    std::vector<Pair> touching, inside;  // at the end of the last step, sorted
};

}  // namespace lumidor
