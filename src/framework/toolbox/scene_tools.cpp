/*
 * Small helpers that act on scene objects, bodies and the log, each independent of the others and
 * without state of its own. The list functions read the position of every object they are given,
 * so the lists must not hold null.
 */
#include "framework/toolbox/scene_tools.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "framework/rotation.h"
#include "platform/physics/body.h"

namespace lumidor::VespinFramework {

void InvokeNextFrame(Component& caller, std::function<void()> action)
{
    DoAfterDelay(caller, 0, std::move(action));
}

void DestroyChildren(ObjWithSceneObject parent)
{
    auto children = parent->Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) (*child)->Destroy();
}

SceneObject* TrovaPiuVicino(Vec3 position, const std::vector<SceneObject*>& objects)
{
    if (objects.empty()) {
        Log::Warning("TROVA PIU VICINO: hai passato un array vuoto");
        return nullptr;
    }
    // From the origin, objects at x = 3 and x = -2 have distances 3 and 2, so the second is
    // returned.
    return MinElement(objects, [&](SceneObject* object) { return Distance(object->Position(), position); });
}

std::vector<Vec3> ConvertiInVector3(const std::vector<SceneObject*>& objects)
{
    return Map(objects, [](SceneObject* object, int) { return object->Position(); });
}

// Clears the motion of this moment only; nothing here holds the body in place afterwards.
void Blocca(Body& body, bool stopMoving, bool stopSpinning, bool resetRotation)
{
    if (stopMoving) body.SetVelocity({});
    if (stopSpinning) body.SetSpin(0);
    if (resetRotation) SetWorldEuler(body.object, {});
}

void SetDebugAttivo(bool logs)
{
    Log::SetOutputEnabled(logs);
}

// A key has one flag for its weights, so the mode is either "Both" or "None".
std::string StampaKeyframe(const CurveKey& key)
{
    return Format(
        "Time: {0} ♦ Value: {1} ♦ InTangent: {2} ♦ OutTangent: {3} ♦ InWeight: {4} ♦ OutWeight: {5} ♦ "
        "Weighted Mode: {6}",
        key.time, key.value, key.slopeIn, key.slopeOut, key.weightIn, key.weightOut,
        key.weighted ? "Both" : "None");
}

}  // namespace lumidor::VespinFramework
