// A ball that rolls wherever it is moved.
#pragma once
#include "games/arcade/pool/table.h"
#include "platform/base/palette.h"
#include "platform/scene/component.h"

namespace lumidor::pool {

constexpr Tint blackBilliard = Palette::Pair(0x2B2D42, 0x11131C);  // as the pockets

class BilliardView : public Component {
public:
    explicit BilliardView(BilliardType type);  // built below its object

    void PutAt(Vec2 position);  // whole and at rest, as after a pot
    void RollTo(Vec2 position);
    void DropInto(const Pocket& pocket);
    bool IsTweening() const;
    Tint GetTint() const;

private:
    BilliardType type_;
    Ref<SceneObject> model_, shadow_;
};

}  // namespace lumidor::pool
