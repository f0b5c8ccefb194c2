#include "platform/physics/world.h"

#include "platform/scene/app.h"

namespace lumidor {

struct PhysicsWorld::Impl {};

PhysicsWorld::PhysicsWorld() : impl_(std::make_unique<Impl>()) {}

PhysicsWorld::~PhysicsWorld() = default;

PhysicsWorld& PhysicsWorld::Current()
{
    return App::Current().Physics();
}

void PhysicsWorld::Step() {}

void PhysicsWorld::Interpolate(float) {}

}  // namespace lumidor
