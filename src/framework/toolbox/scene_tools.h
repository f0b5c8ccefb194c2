// Utilities on the scene and the running app.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/text/culture.h"
#include "foundation/text/format.h"
#include "framework/obj_with_scene_object.h"
#include "platform/app/app.h"
#include "platform/motion/curve.h"

namespace lumidor {

class Body;

namespace VespinFramework {

// In the next frame, unless the caller's object is switched off before.
void InvokeNextFrame(Component& caller, std::function<void()> action);
// Unlike DeleteAllChildren they stay in the list of children until the end of the frame.
void DestroyChildren(ObjWithSceneObject parent);
// The nearest one, and the first of several. Null, with a warning, for an empty list.
SceneObject* TrovaPiuVicino(Vec3 position, const std::vector<SceneObject*>& objects);
std::vector<Vec3> ConvertiInVector3(const std::vector<SceneObject*>& objects);  // their world positions

// Each object's own T, or null where it has none.
template<class T>
std::vector<T*> GetComponentInArray(const std::vector<SceneObject*>& objects)
{
    return Map(objects, [](SceneObject* object, int) { return object->Get<T>(); });
}

void Blocca(Body& body, bool stopMoving = true, bool stopSpinning = true, bool resetRotation = false);

// In the whole app, also on objects that are switched off.
template<class T>
std::vector<T*> FindObjectsOfTypeAll()
{
    return App::Current().Scene().FindAll<T>();
}

constexpr bool IsAndroid()
{
    return false;
}
constexpr bool IsIOS()
{
    return false;
}
constexpr bool IsChinese(SystemLanguage language)
{
    return language == SystemLanguage::Chinese;
}
void SetDebugAttivo(bool logs);  // switches the log's output on or off

// Logs each element on a line of its own.
template<class List>
void StampaArray(const List& list)
{
    for (const auto& item : list) Log::Info(TextOf(item));
}

std::string StampaKeyframe(const CurveKey& key);  // "Time: 0 ♦ Value: 1 ♦ ..."

}  // namespace VespinFramework
}  // namespace lumidor
