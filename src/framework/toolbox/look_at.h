// Turns one axis of its object away from a target: with the axis Z a picture then faces the target.
#pragma once
#include "framework/asse.h"
#include "platform/scene/object.h"

namespace lumidor {

class LookAt : public Component {
public:
    Ref<SceneObject> target;  // the main camera when none is set
    Asse asseLocalUp = Asse::Z;
    bool allineaAsseTarget = false;  // along the target's z axis instead
    bool invertiAsse = false;        // the opposite way
    bool soloOnStart = false;
    bool x = false, y = false, z = false;  // world axes along which the target's offset is ignored

    explicit LookAt(SceneObject* target = nullptr) : target(target) {}
    void OnStart() override;
    void OnLateFrame() override;

private:
    void Turn();
};

}  // namespace lumidor
