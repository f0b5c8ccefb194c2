// One cell of a board: a tile over the water, the mark of a shot, and its effects.
#pragma once
#include "framework/transition.h"
#include "platform/draw/particles.h"

namespace lumidor::naval_battle {

class CellView : public Component {
public:
    explicit CellView(Vec2i position);  // fills its object

    void SetGraphicsEnabled(bool enabled);  // without its tile the open water shows
    void SetColor(Tint color) { tile_->tint = color; }
    void ResetColor() { SetColor(cellColor_); }
    void ShowCrosshair() { crosshair_->Appear(); }
    void ShowHitMark(Tint color, bool isEmpty);

    void SetFireEnabled(bool enabled);
    void SetSmokeEnabled(bool enabled);
    void SetSinkEffectEnabled(bool enabled) { shipSinkEffect_->object.SetActive(enabled); }
    void SetUncoverEffectEnabled(bool enabled) { uncoverEffect_->object.SetActive(enabled); }

private:
    Tint cellColor_;
    Ref<Graphic> water_, tile_, hitMark_, hitMarkWater_;
    Ref<WTransition> fadeTransition_, crosshair_;
    Ref<Particles> hitMarkFire_, hitMarkSmoke_, shipSinkEffect_, uncoverEffect_;
};

}  // namespace lumidor::naval_battle
