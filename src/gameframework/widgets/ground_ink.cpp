#include "gameframework/widgets/ground_ink.h"

#include <algorithm>

#include "platform/base/palette.h"
#include "platform/draw/camera.h"
#include "platform/draw/graphic.h"

namespace lumidor {
namespace {

// Between the players' dark backgrounds a fade passes an almost grey one, which is still no paper.
constexpr float mostChromaOfPaper = 0.085f;

Color InkOn(Color ground, Color onPaper)
{
    auto [low, high] = std::minmax({ground.r, ground.g, ground.b});
    return high - low < mostChromaOfPaper ? onPaper : Palette::InkOn(ground);
}

}  // namespace

GroundInk::GroundInk(Graphic& text) : onPaper(text.tint), text_(text) {}

Tint GroundInk::On(Tint ground, Tint onPaper)
{
    return {InkOn(ground.light, onPaper.light), InkOn(ground.dark, onPaper.dark)};
}

void GroundInk::Adapt()
{
    auto* camera = Camera::Main();
    if (text_) text_->tint = On(background.value_or(camera ? camera->background : Palette::paper), onPaper);
}

}  // namespace lumidor
