// Ties the place, angle or size of an object to another one, or holds it within limits.
//
// All work after the frame's other steps, so that they see where the others have come to. A target that is
// gone leaves its follower where it stands.
#pragma once
#include <array>
#include <deque>
#include <optional>

#include "framework/vespin_framework.h"
#include "platform/scene/object.h"

namespace lumidor {

// Keeps the distance that it has at the start.
class Segui : public Component {
public:
    Ref<SceneObject> target;
    float velocitaFollow = 0;  // share of the way it catches up in a second; 0: at once
    bool isShadow = false;     // goes when the target goes
    struct {
        bool x = false, y = false, z = false;
    } bloccaAssi;  // where it keeps its own
    bool copiaRotazione = false;

    explicit Segui(SceneObject& target) : target(target) {}
    void OnStart() override;
    void OnLateFrame() override;

private:
    Vec3 offset_, rotation_;
};

// Like the wagon of a train: never nearer than the distance.
class SeguiCatena : public Component {
public:
    Ref<SceneObject> target;
    float velocitaFollow = 20, distanzaMinima = 1;

    explicit SeguiCatena(SceneObject& target) : target(target) {}
    void OnFrame() override;
};

// Goes the target's own way, so many physics steps later.
class SeguiCatenaFisso : public Component {
public:
    Ref<SceneObject> target;
    int frameDiDistacco = 30;
    bool attivo = true;

    explicit SeguiCatenaFisso(SceneObject& target) : target(target) {}
    void SvuotaLista() { past_.clear(); }
    void OnPhysicsStep() override;

private:
    std::deque<Vec3> past_;  // newest first
};

// Turns one of its axes away from the target: a picture with the axis Z then shows it its face.
class LookAt : public Component {
public:
    Ref<SceneObject> target;  // the main camera when none is set
    Asse asseLocalUp = Asse::Z;
    bool invertiAsse = false;  // towards the target instead
    bool soloOnStart = false;

    explicit LookAt(SceneObject* target = nullptr) : target(target) {}
    void OnStart() override;
    void OnLateFrame() override;

private:
    void Turn();
};

class LimitaPosizione : public Component {
public:
    // In the world, for x, y and z. The lower limit wins over the upper one.
    std::array<std::optional<float>, 3> minimo, massimo;

    void OnLateFrame() override;
};

// Holds parts of its place or its angle in the world as they are at the start.
class ModificaAsse : public Component {
public:
    bool bloccaX = false, bloccaY = false, bloccaZ = false;
    bool bloccaRotazione = false;

    void OnStart() override;
    void OnLateFrame() override;

private:
    Vec3 position_, rotation_;
};

class CopiaAttributi : public Component {
public:
    Ref<SceneObject> target;
    Vec3 offsetPosizione;
    bool posizione = true, scala = true, rotazione = true;
    float velocitaLerp = 0;  // share of the way in a second; 0: at once

    explicit CopiaAttributi(SceneObject& target) : target(target) {}
    void OnLateFrame() override;
};

// A shadow lies on the ground however its owner is turned: it takes over the angle of another object.
class ShadowPositioner : public Component {
public:
    Ref<SceneObject> parentTransform;

    explicit ShadowPositioner(SceneObject& parent) : parentTransform(parent) {}
    void UpdateShadowPosition();
    void OnCreate() override { UpdateShadowPosition(); }
    void OnFrame() override { UpdateShadowPosition(); }
};

}  // namespace lumidor
