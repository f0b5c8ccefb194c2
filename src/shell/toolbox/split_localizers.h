// Labels whose one translated text is spread over two text fields.
#pragma once
#include "foundation/difficulty.h"
#include "platform/draw/text.h"
#include "ui/localization.h"

namespace lumidor {

// "EASY" and "MODE", side by side.
class DifficultySplitLocalizer : public Component, public ILocalizer {
public:
    Difficulty difficulty;
    Ref<Text> leftText, rightText;

    DifficultySplitLocalizer(Difficulty difficulty, Text& left, Text& right)
        : difficulty(difficulty), leftText(left), rightText(right)
    {}
    void Relocalize() override;
    void OnActivated() override { Relocalize(); }
};

// "Most" above "Popular!".
class PopularBadgeSplitLocalizer : public Component, public ILocalizer {
public:
    Ref<Text> topText, bottomText;

    PopularBadgeSplitLocalizer(Text& top, Text& bottom) : topText(top), bottomText(bottom) {}
    void Relocalize() override;
    void OnActivated() override { Relocalize(); }
};

}  // namespace lumidor
