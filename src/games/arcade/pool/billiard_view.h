// A ball on the screen: a flat disc, or in the 3D style a model that rolls wherever it is moved.
#pragma once
#include "games/arcade/pool/table.h"
#include "platform/base/palette.h"
#include "platform/scene/component.h"

namespace lumidor::pool {

constexpr Tint blackBilliard = Palette::Pair(0x2B2D42, 0x11131C);  // as the pockets

// Turns the model on its object as the ball that carries it moves.
class BilliardRollingBallController : public Component {
public:
    explicit BilliardRollingBallController(BilliardType type);
    void SetInitialRotation(Vec3 euler);
    void Roll(Vec2 way);
};

// The flat black ball, whose label circles while it moves.
class PallaOtto : public Component {
public:
    PallaOtto();
    void Roll(Vec2 way);

private:
    Ref<SceneObject> scritta_;
};

class BilliardView : public Component {
public:
    const BilliardType type;

    explicit BilliardView(BilliardType type);  // built below its object

    void Set3DMakeUp(bool use3DMakeup);  // and turns it at random
    void PutAt(Vec2 position);           // whole and at rest, as after a pot
    void RollTo(Vec2 position);
    void DropInto(const Pocket& pocket);
    bool IsTweening() const;

private:
    void EnableEffects();
    void DisableEffects();

    Ref<SceneObject> shadow_, disc_, highlight_;
    Ref<BilliardRollingBallController> model_;
    Ref<PallaOtto> pallaOtto_;  // of the black ball only
};

}  // namespace lumidor::pool
