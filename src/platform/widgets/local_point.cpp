/*
 * Converts an event's screen position by its own camera, or else the main one, at the object's
 * depth; without either, gives zero.
 */
#include "platform/widgets/local_point.h"

#include "platform/draw/camera.h"
#include "platform/input/pointer.h"
#include "platform/scene/object.h"

namespace lumidor {

Vec2 LocalPoint(const SceneObject& object, const PointerEvent& event)
{
    auto* camera = event.camera ? event.camera.get() : Camera::Main();
    if (!camera) return {};
    return object.ToLocal(camera->ScreenToWorld(event.position, object.Position().z)).xy();
}

}  // namespace lumidor
