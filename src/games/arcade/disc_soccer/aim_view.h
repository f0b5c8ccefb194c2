// Shows a shot while it is aimed: a line back to the finger, an arrow ahead, and a circle for its power.
#pragma once
#include "platform/draw/line.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::disc_soccer {

class AimView : public Component {
public:
    AimView();
    void Show(Vec2 disc, Vec2 pull);  // nothing while the pull is too short for a shot
    void DisableArrows() { arrows_->SetActive(false); }

private:
    Ref<SceneObject> arrows_, grip_, tip_;
    Ref<Line> back_, front_;
    Ref<Shape> circle_;
};

}  // namespace lumidor::disc_soccer
