// What a player aims with: two sliders beside the board, and the marker that follows them. In the board's
// pixels.
#pragma once
#include "gameframework/player.h"
#include "games/party/darts/slider.h"

namespace lumidor::darts {

class Sight : public Component {
public:
    Ref<DartsSlider> horizontalSlider, verticalSlider;
    Ref<SceneObject> aimHelper;  // the marker

    Sight();

    Vec2 Aim() const { return {horizontalSlider->Value(), verticalSlider->Value()}; }
    void Show(Player player);  // the horizontal slider at its left end, the vertical one waiting
    void HideSliders();

    void OnFrame() override;

private:
    Ref<SceneObject> sliders_;
};

}  // namespace lumidor::darts
