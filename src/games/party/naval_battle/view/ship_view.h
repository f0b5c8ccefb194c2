// A ship in the battle: unseen until it is sunk or revealed.
#pragma once
#include "framework/transition.h"
#include "games/party/naval_battle/ship.h"
#include "platform/draw/image.h"

namespace lumidor::naval_battle {

// The ship's picture, bow to the right, with its first cell on the origin of `parent`.
Image& AddShipSprite(SceneObject& parent, ShipKind kind, float pitch, Tint color);

class ShipView : public Component {
public:
    ShipView(ShipKind kind, float pitch, Tint color);

    void SetActive(bool active, bool animated);
    Tint GetColor() const { return graphics_->tint; }
    void SetColor(Tint color);
    void SetOpacity(float opacity) { SetColor(GetColor().WithAlpha(opacity)); }

private:
    Ref<Image> graphics_;
    Ref<WTransition> transition_;
};

}  // namespace lumidor::naval_battle
