// What is written across the sky: the combo, a new shield, and the cross that ends a flight.
#pragma once
#include "ui/localized_text.h"

namespace lumidor::hoop_flyer {

class Labels : public Component {
public:
    Labels();

    void ShowCombo(int multiplier);  // nothing at 1
    void FlashShield();
    void ShowFailed(bool failed);  // in place of all else

private:
    SceneObject& textSwishTextUI_;
    Text &textSwishComboUI_, &textShieldUI_;
    SceneObject& imageFailedUI_;
};

}  // namespace lumidor::hoop_flyer
