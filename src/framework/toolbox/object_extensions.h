// Shortcuts on scene objects and components: one coordinate, facing, ancestors, delayed sound and haptics.
#pragma once
#include "framework/audio_manager.h"
#include "framework/obj_with_scene_object.h"
#include "platform/base/color.h"

namespace lumidor {

class Button;

void SetLocalX(ObjWithSceneObject object, float x);  // as in At()
void SetLocalY(ObjWithSceneObject object, float y);
void SetWorldX(ObjWithSceneObject object, float x);
void SetWorldY(ObjWithSceneObject object, float y);
void ResetLocal(ObjWithSceneObject object);
void FaceDir(ObjWithSceneObject object, Vec2 direction);     // its up axis points along it, in the world
void SetSortingOrder(ObjWithSceneObject object, int order);  // of its graphic
void SetColors(Button& button, Tint tint);                   // of its graphic, pressed or not

// Unlike FindAbove these don't look at the object itself.
template<class T>
T* FindAncestorOfType(ObjWithSceneObject object)
{
    return object->Parent() ? object->Parent()->FindAbove<T>() : nullptr;
}
template<class T>
bool HasAncestorOfType(ObjWithSceneObject object)
{
    return FindAncestorOfType<T>(object) != nullptr;
}

// At once, or after so many seconds of game time unless the owner is switched off before.
void PlayAudio(Component& owner, AudioClipWithVolume clip, const SoundOptions& options = {}, float delay = 0);
void DoLightHaptic(Component& owner, float delay = 0);
void DoMediumHaptic(Component& owner, float delay = 0);
void DoHeavyHaptic(Component& owner, float delay = 0);

}  // namespace lumidor
