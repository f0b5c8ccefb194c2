// Colour and opacity of an object, whatever draws it.
//
// It wraps the object's Group, which has an opacity only, or else its first graphic.
#pragma once
#include "framework/obj_with_scene_object.h"
#include "platform/base/color.h"

namespace lumidor {

class Graphic;
class Group;

class ElementoGrafico {
public:
    ElementoGrafico() = default;
    // Warns when the object has neither, unless `sopprimiLog` is set.
    explicit ElementoGrafico(ObjWithSceneObject object, bool sopprimiLog = false);
    explicit ElementoGrafico(Graphic& graphic);
    explicit ElementoGrafico(Group& group);

    bool IsInizializzata() const { return group_ || graphic_; }
    Tint GetColore() const;  // white without a graphic
    void SetColore(Tint tint);
    float GetAlpha() const { return GetColore().light.a; }
    void SetAlpha(float alpha) { SetColore(GetColore().WithAlpha(alpha)); }

private:
    Ref<Group> group_;
    Ref<Graphic> graphic_;
};

}  // namespace lumidor
