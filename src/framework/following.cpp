/*
 * Each component here works out a place, angle or size, usually from a target, and writes it to
 * its own object. Segui and ModificaAsse note their starting values in OnStart, which must come
 * before their first late frame. SeguiCatena and ShadowPositioner work in the ordinary frame step,
 * SeguiCatenaFisso in the physics step.
 */
#include "framework/following.h"

#include "foundation/log/enforce.h"
#include "framework/rotation.h"
#include "platform/draw/camera.h"
#include "platform/draw/graphic.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

// The share of the way that is covered in this frame; all of it at speed 0.
float Share(float speed)
{
    // Speed 20 and a frame of 0.02 s give 0.4 of the remaining way. The cap at 1 keeps a long
    // frame from overshooting.
    return speed > 0 ? std::min(1.f, Time::Delta() * speed) : 1;
}

}  // namespace

void Segui::OnStart()
{
    if (target) offset_ = object.Position() - target->Position();
    rotation_ = WorldEuler(object);
}

void Segui::OnLateFrame()
{
    if (!target) {
        if (isShadow) object.Destroy();
        return;
    }
    for (auto* graphic : object.GetEach<Graphic>()) graphic->SetEnabled(target->IsActive());
    Vec3 here = object.Position(), to = target->Position() + offset_;
    if (bloccaAssi.x) to.x = here.x;
    if (bloccaAssi.y) to.y = here.y;
    if (bloccaAssi.z) to.z = here.z;
    object.SetPosition(Lerp(here, to, Share(velocitaFollow)));
    // Worked out from the starting angle each time, so the target's turns do not add up over the
    // frames.
    if (copiaRotazione) SetWorldEuler(object, Turned(rotation_, WorldEuler(*target)));
}

void SeguiCatena::OnFrame()
{
    if (!target) return;
    Vec3 here = object.Position(), there = target->Position();
    // The goal lies on the line to the target, short of it by the distance. With distance 1, from
    // 0 towards 3 it is 2; towards 0.5 it is -0.5, so a follower that is too near backs off.
    Vec3 to = there - (there - here).Normalized() * distanzaMinima;
    object.SetPosition(Lerp(here, to, Share(velocitaFollow)));
}

void SeguiCatenaFisso::OnPhysicsStep()
{
    if (!attivo || !target) return;
    past_.push_front(target->Position());
    // With 30 it stands still until the 31st position is stored; the last one is then 30 steps
    // old.
    if (int(past_.size()) <= frameDiDistacco) return;
    past_.resize(std::size_t(frameDiDistacco) + 1);
    object.SetPosition(past_.back());
}

void LookAt::OnStart()
{
    if (!target && Camera::Main()) target = Camera::Main()->object;
    if (soloOnStart) Turn();
}

void LookAt::OnLateFrame()
{
    if (!soloOnStart) Turn();
}

void LookAt::Turn()
{
    if (!target) return;
    Vec3 away = object.Position() - target->Position(), axis;
    // On the same spot there is no direction to turn to, so the angle stays.
    if (away == Vec3{}) return;
    Along(axis, asseLocalUp) = 1;
    SetWorldEuler(object, TurnOnto(axis, invertiAsse ? -away : away));
}

void LimitaPosizione::OnLateFrame()
{
    Vec3 at = object.Position();
    for (int i = 0; i < 3; ++i) {
        float& part = Along(at, Asse(i));
        // The lower limit must be applied last for it to win when the two cross.
        if (massimo[i]) part = std::min(part, *massimo[i]);
        if (minimo[i]) part = std::max(part, *minimo[i]);
    }
    if (at != object.Position()) object.SetPosition(at);
}

void ModificaAsse::OnStart()
{
    position_ = object.Position();
    rotation_ = WorldEuler(object);
}

void ModificaAsse::OnLateFrame()
{
    Vec3 at = object.Position();
    if (bloccaX) at.x = position_.x;
    if (bloccaY) at.y = position_.y;
    if (bloccaZ) at.z = position_.z;
    object.SetPosition(at);
    if (bloccaRotazione) SetWorldEuler(object, rotation_);
}

void CopiaAttributi::OnLateFrame()
{
    if (!target) return;
    float share = Share(velocitaLerp);
    if (posizione) object.SetPosition(Lerp(object.Position(), target->Position() + offsetPosizione, share));
    if (scala) object.SetScale(Lerp(object.Scale(), target->Scale(), share));
    if (rotazione) SetWorldEuler(object, TurnBetween(WorldEuler(object), WorldEuler(*target), share));
}

void ShadowPositioner::UpdateShadowPosition()
{
    if (Enforce::NotNullKelvar(parentTransform)) SetWorldEuler(object, WorldEuler(*parentTransform));
}

}  // namespace lumidor
