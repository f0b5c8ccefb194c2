/*
 * Asks Pointer for the widgets at a touch's position and tests where they stand in the scene
 * relative to the given objects; it also turns touches into text.
 */
#include "ui/touch/touch_extensions.h"

#include <algorithm>

#include "foundation/text/text_forms.h"
#include "platform/input/pointer.h"

namespace lumidor {

namespace {

bool IsBelowAny(const SceneObject& widget, std::initializer_list<ObjWithSceneObject> objects)
{
    return std::any_of(objects.begin(), objects.end(),
                       [&](auto& object) { return object && widget.IsBelow(*object); });
}

}  // namespace

bool TouchExtensions::IsOverUI(const Touch& touch)
{
    return Pointer::IsOverWidget(touch.position);
}

bool TouchExtensions::IsOverAny(const Touch& touch, List objects)
{
    // A match counts even when other widgets cover it, unlike in IsTopmostAny.
    auto hits = Pointer::Under(touch.position);
    return std::any_of(hits.begin(), hits.end(), [&](auto& hit) { return IsBelowAny(*hit.object, objects); });
}

bool TouchExtensions::IsTopmostAny(const Touch& touch, List objects)
{
    auto hits = Pointer::Under(touch.position);
    return !hits.empty() && IsBelowAny(*hits.front().object, objects);
}

std::string TouchExtensions::AsString(TouchPhase phase)
{
    // Indexed by the value of the phase, so the names must stay in the order of TouchPhase.
    constexpr const char* names[] = {"Began", "Moved", "Stationary", "Ended", "Canceled"};
    return names[int(phase)];
}

std::string TouchExtensions::AsString(const Touch& touch)
{
    // The position needs the qualified name, because the overloads of this class hide the
    // namespace's AsString.
    return Format("[finger:{0}, pos:{1}, phase:{2}]", touch.finger, lumidor::AsString(touch.position),
                  AsString(touch.phase));
}

std::string TouchExtensions::AsString(const std::vector<Touch>& touches)
{
    return Join(touches, [](auto& touch) { return AsString(touch); });
}

}  // namespace lumidor
