// Followers: they tie the position, rotation or scale of an object to another one.
//
// A target that is gone leaves its follower where it is.
#pragma once
#include <deque>

#include "platform/scene/object.h"

namespace lumidor {

// Keeps the distance that it has at the start.
class Segui : public Component {
public:
    Ref<SceneObject> target;
    float velocitaFollow = 0;  // share of the way it catches up in a second; 0: at once
    // Detached from the target at the start, and destroyed with it. It keeps the local distance.
    bool isShadow = false;
    struct {
        bool x = false, y = false, z = false;
    } bloccaAssi;  // where it keeps its own
    bool copiaRotazione = false;

    explicit Segui(SceneObject& target) : target(target) {}
    void OnStart() override;
    void OnLateFrame() override;

private:
    Vec3 offset_, rotation_;
    bool hidden_ = false;  // because the target is switched off
};

// Follows like a link of a chain: never nearer than the distance.
class SeguiCatena : public Component {
public:
    Ref<SceneObject> target;
    float velocitaFollow = 20, distanzaMinima = 1;

    explicit SeguiCatena(SceneObject& target) : target(target) {}
    void OnFrame() override;
};

// Retraces the target's path, so many physics steps later.
class SeguiCatenaFisso : public Component {
public:
    Ref<SceneObject> target;
    int frameDiDistacco = 30;
    int posizioniPerFrame = 60;  // positions kept; it moves only when this is above `frameDiDistacco`
    bool attivo = true;

    explicit SeguiCatenaFisso(SceneObject& target) : target(target) {}
    void SvuotaLista() { past_.clear(); }
    void OnPhysicsStep() override;

private:
    std::deque<Vec3> past_;  // newest first
};

class CopiaAttributi : public Component {
public:
    Ref<SceneObject> target;
    Vec3 offsetPosizione;
    bool posizione = true, scala = true, rotazione = true;
    // Smoothing: whether, and by what share of the way in a second.
    bool lerpaPosizione = false, lerpaScala = false, lerpaRotazione = false;
    float velocitaLerpPosizione = 5, velocitaLerpScala = 5, velocitaLerpRotazione = 5;
    bool timeIndipendent = false;

    explicit CopiaAttributi(SceneObject& target) : target(target) {}
    void OnLateFrame() override;
};

// Copies the world rotation of another object, so that a shadow doesn't turn with its owner.
class ShadowPositioner : public Component {
public:
    Ref<SceneObject> parentTransform;

    explicit ShadowPositioner(SceneObject& parent) : parentTransform(parent) {}
    void UpdateShadowPosition();
    void OnCreate() override { UpdateShadowPosition(); }
    void OnFrame() override { UpdateShadowPosition(); }
};

}  // namespace lumidor
