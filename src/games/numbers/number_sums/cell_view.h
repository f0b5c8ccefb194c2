// The look of one digit or target.
#pragma once
#include "games/numbers/number_sums/board.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::number_sums {

class CellView : public Component {
public:
    CellView(const NumberCell& cell, float size);

    void Solve(bool animated);  // circles or erases the digit
    void SetMiniSum(std::optional<int> sum);
    void HideTarget(bool animated);
    void Highlight(bool isOn);  // in the way of the action that the digit needs
    void FlashWrong();
    void Celebrate(float delay);

private:
    Shape& AddFace(const char* name, Tint tint, float radius);
    void Flash(Tint tint, float growth, float seconds, float delay);

    NumberCell cell_;
    Ref<Shape> ground_, ring_, highlight_;
    Ref<Text> label_, miniSum_;
};

}  // namespace lumidor::number_sums
