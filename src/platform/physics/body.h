// 2D rigid bodies and their colliders.
//
// Positions are those of the scene objects, in world units; a body follows its object when that is moved by
// code, and moves it otherwise. Contacts and triggers are reported after the simulation, to all components of
// both objects (that of the collider, and that of the body above it); whatever is gone or switched off by
// then is skipped, so anything may be destroyed in them. What touches what is settled by the layers of the
// objects, see PhysicsWorld.
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "platform/base/math.h"
#include "platform/base/ref.h"
#include "platform/scene/component.h"

namespace lumidor {

class Body;
class Collider;
struct Outline;

struct Contact {
    Collider* own;
    Collider* other;
    Vec2 relativeVelocity;  // of the other, before the hit
    Vec2 point, normal;     // towards this object
};

struct Material {
    float friction = 0.4f, bounce = 0;
};

class Collider : public Component {
public:
    Vec2 offset;           // from the object's position, in local units
    bool trigger = false;  // notices bodies, but lets them pass, at any speed
    Material material;     // may change at any time

    Rect Bounds() const;           // in the world, as the object stands now
    const Outline& Shape() const;  // the same, exactly; good until the next call
    bool Contains(Vec2 point) const;
    std::vector<Collider*> Overlapping(unsigned layers = ~0u) const;
    std::optional<Contact> ContactWith(Collider& other);  // if they touched at the end of the last step
    Body* Owner() const;                                  // the body on this object or above it
    ~Collider() override;
    void OnActivated() override;
    void OnDeactivated() override;

protected:
    Collider();
    virtual void Trace(Outline& outline) const = 0;  // in local space, without the offset
    friend class PhysicsWorld;
    struct Fixture;
    std::unique_ptr<Fixture> fixture_;
};

class CircleCollider : public Collider {
public:
    float radius;
    explicit CircleCollider(float radius) : radius(radius) {}
    void Trace(Outline& outline) const override;
};

class BoxCollider : public Collider {
public:
    Vec2 size;
    explicit BoxCollider(Vec2 size) : size(size) {}
    void Trace(Outline& outline) const override;
};

// Any outline without crossings, also hollow ones with many corners.
class OutlineCollider : public Collider {
public:
    std::vector<Vec2> corners;
    explicit OutlineCollider(std::vector<Vec2> corners) : corners(std::move(corners)) {}
    void Trace(Outline& outline) const override;
};

// A wall without thickness.
class EdgeCollider : public Collider {
public:
    std::vector<Vec2> points;
    bool closed;
    explicit EdgeCollider(std::vector<Vec2> points, bool closed = false)
        : points(std::move(points)), closed(closed)
    {}
    void Trace(Outline& outline) const override;
};

class Body : public Component {
public:
    enum class Kind { Dynamic, Kinematic, Static };  // Kinematic: moves as it is told, whatever is in the way

    explicit Body(Kind kind = Kind::Dynamic);
    ~Body() override;

    Kind kind;
    bool simulated = true;  // off: it stands still, and nothing meets it or its colliders
    float mass = 1;
    float gravityScale = 1;
    float drag = 0, spinDrag = 0.05f;
    bool fast = false;  // never passes through other moving things; walls stop all
    bool turns = true;

    Vec2 Velocity() const;
    void SetVelocity(Vec2 velocity);
    float Spin() const;  // degrees a second
    void SetSpin(float degrees);
    void Push(Vec2 impulse);
    // For one physics step, so call it in each. At a point of the world it turns the body as well.
    void AddForce(Vec2 force);
    void AddForce(Vec2 force, Vec2 point);
    void OnActivated() override;
    void OnDeactivated() override;

private:
    friend class PhysicsWorld;
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace lumidor
