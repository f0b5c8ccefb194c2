/*
 * Corrects an object's world position or rotation after the fact. LimitaPosizione clamps at the
 * one step chosen by its setting, while the other two record a value in OnStart and write it back
 * in each late frame.
 */
#include "framework/toolbox/constraints.h"

#include "framework/rotation.h"
#include "framework/toolbox/vespin_framework.h"

namespace lumidor {

void LimitaPosizione::LimitIn(TipoUpdate step)
{
    // With Nessuno no step matches, and only direct calls of Limita clamp; those ignore isAttivo.
    if (isAttivo && step == tipoUpdate) Limita();
}

void LimitaPosizione::Limita()
{
    Vec3 at = object.Position();
    for (int i = 0; i < 3; ++i) {
        float& part = Along(at, Asse(i));
        if (massimo[i]) part = std::min(part, *massimo[i]);
        if (minimo[i]) part = std::max(part, *minimo[i]);
    }
    if (at != object.Position()) object.SetPosition(at);
}

void ModificaAsse::OnStart()
{
    position_ = object.Position();
}

void ModificaAsse::OnLateFrame()
{
    Vec3 at = object.Position();
    if (bloccaX) at.x = position_.x;
    if (bloccaY) at.y = position_.y;
    if (bloccaZ) at.z = position_.z;
    object.SetPosition(at);
}

void BloccaRotazione::OnStart()
{
    rotation_ = WorldEuler(object);
}

void BloccaRotazione::OnLateFrame()
{
    SetWorldEuler(object, rotation_);
}

}  // namespace lumidor
