// A tile with its number, in the colour of its value.
#pragma once
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::merge_2048 {

constexpr float tileSize = 220;

class Block : public Component {
public:
    Block();  // builds what it looks like

    void Init(int value);
    void ShowNewHigh();  // stars for the highest tile so far

private:
    Ref<Shape> face_;
    Ref<Text> text_;
    Ref<SceneObject> newHigh_;
};

}  // namespace lumidor::merge_2048
