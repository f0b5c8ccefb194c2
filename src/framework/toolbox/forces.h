// Components that set the world's gravity, or push one body all the time.
#pragma once
#include "platform/physics/world.h"
#include "platform/scene/object.h"

namespace lumidor {

// At its start. The gravity holds for all bodies until something changes it again.
class GravitySetter : public Component {
public:
    Vec2 vettoreGravita;

    explicit GravitySetter(Vec2 gravity = {}) : vettoreGravita(gravity) {}
    void ImpostaGravita() { PhysicsWorld::Current().gravity = vettoreGravita; }
    void OnStart() override { ImpostaGravita(); }
};

// A force, not an acceleration: a heavier body follows it less.
class ApplicaForzaCostante : public Component {
public:
    Vec2 forzaDaAggiungere;
    Ref<Body> myRigid;  // its object's own when none is set

    explicit ApplicaForzaCostante(Vec2 force = {}) : forzaDaAggiungere(force) {}
    void SetGravita(Vec2 force) { forzaDaAggiungere = force; }
    void GravitaNormale() { SetGravita({}); }
    void GravitaDoppia() { SetGravita({0, -9.81f}); }
    void GravitaTripla() { SetGravita({0, -19.62f}); }

    void OnStart() override
    {
        if (!myRigid) myRigid = object.Get<Body>();
    }
    void OnPhysicsStep() override
    {
        if (myRigid) myRigid->AddForce(forzaDaAggiungere);
    }
};

}  // namespace lumidor
