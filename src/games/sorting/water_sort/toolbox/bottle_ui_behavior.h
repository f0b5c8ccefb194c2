// A bottle that is only shown, as in a picture or on a button: its liquid follows these values in each frame.
#pragma once
#include <algorithm>

#include "games/sorting/water_sort/bottle_view.h"
#include "platform/scene/object.h"

namespace lumidor::water_sort {

class BottleUIBehavior : public Component {
public:
    Ref<SceneObject> Bottle;
    Ref<BottleView> liquid;
    float liquidAmount = 0;    // segments above the origin
    float liquidScale = 1;     // of that amount
    float originDistance = 0;  // of the origin below `Bottle`, in the world
    float liquidAlpha = 1;

    BottleUIBehavior(SceneObject& bottle, BottleView& view) : Bottle(bottle), liquid(view) {}

    void OnFrame() override
    {
        if (!Bottle || !liquid) return;
        float origin = liquid->object.ToLocal(Bottle->Position() - Vec3{0, originDistance, 0}).y;
        float fill = origin / Glass::segmentHeight + liquidAmount * liquidScale;
        liquid->pose.fillAmount = std::clamp(fill, 0.f, float(liquid->pose.size));
        liquid->liquidAlpha = liquidAlpha;
    }
};

}  // namespace lumidor::water_sort
