/*
 * Reads a whole position, replaces one coordinate and writes it back, in the parent's space or in
 * the world; the other functions reset or turn an object, change its Graphic, or hand sound and
 * haptics to a delayed call. Nothing is kept between calls.
 */
#include "framework/toolbox/object_extensions.h"

#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "foundation/toolbox/vectors.h"
#include "framework/haptic.h"
#include "framework/rotation.h"
#include "platform/draw/graphic.h"
#include "platform/widgets/button.h"

namespace lumidor {

void SetLocalX(ObjWithSceneObject object, float x)
{
    object->SetAt(WithX(object->At(), x));
}

void SetLocalY(ObjWithSceneObject object, float y)
{
    object->SetAt(WithY(object->At(), y));
}

// For a child of an unturned, unscaled parent at x = 10, a 3 here means 3 in the world, while
// SetLocalX would put it at 13.
void SetWorldX(ObjWithSceneObject object, float x)
{
    object->SetPosition(WithX(object->Position(), x));
}

void SetWorldY(ObjWithSceneObject object, float y)
{
    object->SetPosition(WithY(object->Position(), y));
}

void ResetLocal(ObjWithSceneObject object)
{
    object->SetAt({});
    object->SetEuler({});
    object->SetScale(1);
}

// Only the angle about z comes from the direction; x and y become 0, so an earlier tilt is lost.
void FaceDir(ObjWithSceneObject object, Vec2 direction)
{
    SetWorldEuler(*object, {0, 0, GetRotation(direction)});
}

void SetSortingOrder(ObjWithSceneObject object, int order)
{
    if (auto* graphic = object->Get<Graphic>())
        graphic->order = order;
    else
        Log::Warning("Can only set sorting order for spriteRenderer objects");
}

// A button without a Graphic is left as it is, without the warning that SetSortingOrder gives.
void SetColors(Button& button, Tint tint)
{
    if (auto* graphic = button.object.Find<Graphic>()) graphic->tint = tint;
}

void PlayAudio(Component& owner, AudioClipWithVolume clip, const SoundOptions& options, float delay)
{
    AudioManager::PlayLater(owner, delay, std::move(clip), options);
}

void DoLightHaptic(Component& owner, float delay)
{
    DoAfterDelay(owner, delay, Haptic::LightFeedback, true);
}

void DoMediumHaptic(Component& owner, float delay)
{
    DoAfterDelay(owner, delay, Haptic::MediumFeedback, true);
}

void DoHeavyHaptic(Component& owner, float delay)
{
    DoAfterDelay(owner, delay, Haptic::HeavyFeedback, true);
}

}  // namespace lumidor
