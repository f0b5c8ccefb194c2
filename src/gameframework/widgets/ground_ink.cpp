#include "gameframework/widgets/ground_ink.h"

#include <algorithm>
#include <cmath>

#include "platform/base/palette.h"
#include "platform/draw/camera.h"
#include "platform/draw/graphic.h"

namespace lumidor {
namespace {

// Between the players' backgrounds a fade passes an almost grey one, which is still no paper.
Color InkOn(Color ground, Color paper, Color onPaper)
{
    float difference =
        std::max({std::abs(ground.r - paper.r), std::abs(ground.g - paper.g), std::abs(ground.b - paper.b)});
    return difference < 0.03f ? onPaper : Palette::InkOn(ground);
}

}  // namespace

GroundInk::GroundInk(Graphic& text) : onPaper(text.tint), text_(text) {}

Tint GroundInk::On(Tint ground, Tint onPaper)
{
    return {InkOn(ground.light, Palette::paper.light, onPaper.light),
            InkOn(ground.dark, Palette::paper.dark, onPaper.dark)};
}

void GroundInk::Adapt()
{
    auto* camera = Camera::Main();
    if (text_) text_->tint = On(background.value_or(camera ? camera->background : Palette::paper), onPaper);
}

}  // namespace lumidor
