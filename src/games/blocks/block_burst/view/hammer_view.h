// The armed hammer: a label that tells what to do, and a marker on the square under the finger.
#pragma once
#include "games/blocks/block_burst/model/variants.h"
#include "platform/draw/text.h"

namespace lumidor::block_burst {

class HammerView : public Component {
public:
    HammerView();  // on an object at the centre of the board

    void Show(HammerMode mode);
    void Hide();
    void PerformHammerModeDrag(Vec2 finger);  // the marker goes to the square under it
    void HideMarker();

private:
    SceneObject& marker_;
    Ref<Text> hammerModeLabel_;
    HammerMode mode_ = HammerMode::singleSquare;
};

}  // namespace lumidor::block_burst
