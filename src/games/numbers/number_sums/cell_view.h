// The look of one digit or target.
#pragma once
#include <functional>
#include "games/numbers/number_sums/board.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::number_sums {

class CellVisualsController : public Component {
public:
    CellVisualsController(const NumberCell& cell, float size);

    // A fix plays the wrong-action animation first.
    void SetMarked(bool animated, bool isFixing = false);
    void SetErase(bool animated, bool isFixing = false);
    void SetMiniSum(std::optional<int> sum);
    void EnableHighlight();  // shaped like the action that the digit needs
    void DisableHighlight();
    void PerfornWrongActionAnimation(std::function<void()> onComplete = {});
    void PerfornLineCompleteFX(float delay);                  // a target then fades
    void PerfornSumComplete(bool animated, float delay = 0);  // hides a target

private:
    Shape& AddFace(const char* name, Tint tint, float radius);
    void Flash(Tint tint, float growth, float seconds, float delay);

    NumberCell cell_;
    Ref<Shape> background_, ring_, highlight_;
    Ref<Text> label_, miniSumLabel_;
};

}  // namespace lumidor::number_sums
