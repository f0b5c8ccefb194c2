// The handles on a piece: a sign that it can be moved, and arrows at bow and stern that say it can be turned.
#pragma once
#include "platform/draw/graphic.h"
#include "platform/scene/object.h"

namespace lumidor::naval_battle {

class BattleshipShipEditElements : public Component {
public:
    BattleshipShipEditElements(int size, float pitch);  // on an object at the ship's first cell

    void SetMoveElementActive(bool active) { moveElement_->SetActive(active); }
    void SetRotateElementActive(bool active) { rotateElement_->SetActive(active); }
    void SetRotationElementColor(Tint color) { rotateArrowUp_->tint = rotateArrowDown_->tint = color; }
    void SetArrowColorUp(Tint color) { rotateArrowUp_->tint = color; }
    void SetArrowColorDown(Tint color) { rotateArrowDown_->tint = color; }
    Vec3 GetArrowUpPosition() const { return rotateArrowUp_->object.Position(); }
    Vec3 GetArrowDownPosition() const { return rotateArrowDown_->object.Position(); }

private:
    Ref<SceneObject> moveElement_, rotateElement_;
    Ref<Graphic> rotateArrowUp_, rotateArrowDown_;
};

}  // namespace lumidor::naval_battle
