// Queries on a touch: which widgets lie under it, and whether it is over.
//
//     if (TouchExtensions::IsOver(touch, undoButton, closeButton)) return false;
//
// A widget lies under a touch when it handles or blocks touches there; plain pictures don't count.
#pragma once
#include <initializer_list>
#include <string>
#include <vector>

#include "framework/obj_with_scene_object.h"
#include "platform/input/touch.h"

namespace lumidor {

class TouchExtensions {
public:
    static bool IsOverUI(const Touch& touch);
    // Some widget under the touch is one of the objects or lies below one in the scene. Absent ones never
    // match.
    template<class... Objects>
    static bool IsOver(const Touch& touch, Objects&&... objects)
    {
        return IsOverAny(touch, {ObjWithSceneObject(objects)...});
    }
    template<class... Objects>
    static bool Intersects(const Touch& touch, Objects&&... objects)
    {
        return IsOver(touch, objects...);
    }
    // The same for the topmost widget only.
    template<class... Objects>
    static bool IsHittingFirstly(const Touch& touch, Objects&&... objects)
    {
        return IsTopmostAny(touch, {ObjWithSceneObject(objects)...});
    }
    static bool IsEndOrCancel(const Touch& touch) { return touch.IsOver(); }

    static std::string AsString(TouchPhase phase);
    static std::string AsString(const Touch& touch);
    static std::string AsString(const std::vector<Touch>& touches);

private:
    using List = std::initializer_list<ObjWithSceneObject>;
    static bool IsOverAny(const Touch& touch, List objects);
    static bool IsTopmostAny(const Touch& touch, List objects);
};

}  // namespace lumidor
