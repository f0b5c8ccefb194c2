/*
 * Turns an object by a direction taken from its target, once at the start or in each late frame.
 * OnStart has to run first, as it falls back to the main camera when no target is set.
 */
#include "framework/toolbox/look_at.h"

#include "framework/rotation.h"
#include "framework/toolbox/vespin_framework.h"
#include "platform/draw/camera.h"

namespace lumidor {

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
    // A factor of 0 removes an ignored axis: with y set, the object turns without regard to any
    // difference in height.
    Vec3 counted(!x, !y, !z);
    Vec3 direction =
        allineaAsseTarget ? target->World().z : (object.Position() - target->Position()) * counted;
    if (direction == Vec3{}) return;
    if (invertiAsse) direction = -direction;
    Vec3 axis = VespinFramework::Modifica({}, asseLocalUp, 1);
    SetWorldEuler(object, asseLocalUp == Asse::Z ? LookRotation(direction) : TurnOnto(axis, direction));
}

}  // namespace lumidor
