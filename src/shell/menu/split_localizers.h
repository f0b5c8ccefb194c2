// Labels whose one translated text is spread over two text fields.
#pragma once
#include <string>

#include "foundation/difficulty.h"
#include "platform/scene/component.h"

namespace lumidor {

class Text;

// "EASY" and "MODE", side by side.
class DifficultySplitLocalizer : public Component {
public:
    Difficulty difficulty = Difficulty::Medium;
    Ref<Text> leftText, rightText;

    void Relocalize();
    void OnActivated() override { Relocalize(); }
};

// "Most" above "Popular!".
class PopularBadgeSplitLocalizer : public Component {
public:
    Ref<Text> topText, bottomText;

    void Relocalize();
    void OnActivated() override { Relocalize(); }
};

}  // namespace lumidor
