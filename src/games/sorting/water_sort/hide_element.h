// The question mark that covers a hidden segment. It fades in and out; the bottle's view paints it.
#pragma once
#include "framework/tween/tween.h"

namespace lumidor::water_sort {

class HideElement {
public:
    bool IsHidden() const { return isHidden_; }
    float Opacity() const { return opacity_; }

    // The fade ends with `owner`, which must hold this element.
    void ShowQuestionMark(Component& owner) { FadeTo(owner, true); }
    void DoReveal(Component& owner) { FadeTo(owner, false); }
    void Reset(bool hidden);  // without a fade

private:
    void FadeTo(Component& owner, bool hidden);

    bool isHidden_ = false;
    float opacity_ = 0;
    Tween transition;
};

}  // namespace lumidor::water_sort
