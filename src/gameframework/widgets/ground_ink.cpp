#include "gameframework/widgets/ground_ink.h"

#include <algorithm>

#include "platform/base/palette.h"
#include "platform/draw/camera.h"
#include "platform/draw/graphic.h"

namespace lumidor {
namespace {

Color InkOn(Color ground, Color onPaper)
{
    auto [low, high] = std::minmax({ground.r, ground.g, ground.b});
    if (high - low < 0.12f) return onPaper;
    float brightness = 0.21f * ground.r + 0.72f * ground.g + 0.07f * ground.b;
    return brightness > 0.62f ? Palette::darkInk.light : Palette::white.light;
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
