// The 2D physics of the scene: 50 steps a second, and spatial queries.
//
// Queries see every object where it stands at this moment, also when it was moved or switched in this
// frame, and answer in drawing order where several things overlap: the one on top first.
//
// Objects stand exactly where the last step left them while components run their physics hooks and hear of
// contacts. In the rest of the frame they stand between the last two steps, as they are drawn, so that what
// follows them (cameras, shadows, trails) moves as smoothly as they do. An object that is put elsewhere by
// code stays there, and its body goes on from that place.
#pragma once
#include <memory>
#include <vector>

#include "platform/physics/body.h"

namespace lumidor {

struct RayHit {
    Collider* collider = nullptr;
    Vec2 point, normal;
    float distance = 0;  // 0 when the ray starts inside
    explicit operator bool() const { return collider != nullptr; }
};

class PhysicsWorld {
public:
    PhysicsWorld();
    ~PhysicsWorld();
    static PhysicsWorld& Current();

    Vec2 gravity{0, -9.81f};
    float bounceThreshold = 0.5f;  // slower hits don't bounce, in units a second
    // The size of a middling thing that moves, in world units. Bodies may be ten times as large or small, and
    // as fast as 200 times this in a second. A world that counts canvas pixels needs about 100.
    float thingSize = 1;

    // Layers 0 to 31 all touch each other unless told otherwise.
    void SetLayersTouch(int a, int b, bool touch);

    std::vector<Collider*> At(Vec2 point, unsigned layers = ~0u);
    std::vector<Collider*> InCircle(Vec2 centre, float radius, unsigned layers = ~0u);
    std::vector<Collider*> InBox(Rect box, unsigned layers = ~0u);
    RayHit Ray(Vec2 from, Vec2 direction, float length = 1e6f, unsigned layers = ~0u);
    std::vector<RayHit> RayAll(Vec2 from, Vec2 direction, float length = 1e6f,
                               unsigned layers = ~0u);  // by distance
    RayHit CastCircle(Vec2 from, float radius, Vec2 direction, float length = 1e6f, unsigned layers = ~0u);

    // Called by the app.
    void BeginStep();               // before the physics hooks: puts objects where the last step left them
    void Step();                    // one simulation step, then contacts and triggers
    void Interpolate(float share);  // places objects between the last two steps

private:
    friend class Body;
    friend class Collider;
    std::vector<Collider*> Touching(const Outline& shape, unsigned layers);
    std::vector<RayHit> Cast(Vec2 from, float radius, Vec2 direction, float length, unsigned layers);
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace lumidor
