#include "gameframework/widgets/rests_while.h"

#include <algorithm>

#include "platform/draw/image.h"
#include "platform/draw/text.h"
#include "platform/input/touch.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

constexpr float secondsToPale = 0.15f;
constexpr float palestText = 0.45f;   // as below a power-up with nothing to do
constexpr float shortestRest = 0.3f;  // most moves are shorter: the button would only flicker

}  // namespace

void RestsWhile::OnFrame()
{
    if (!Input::Touches().empty()) return;  // a drag needs no second finger, so the button can stay as it is
    seconds_ = condition_() ? seconds_ + Time::Delta() : 0;
    float step = Time::Delta() / secondsToPale * (1 - pale);
    float alpha = std::clamp(alpha_ + (seconds_ > shortestRest ? -step : step), pale, 1.f);
    if (alpha != alpha_) Show(alpha);
}

// The button's face stays, and so does a badge.
void RestsWhile::Show(float alpha)
{
    alpha_ = alpha;
    for (auto& part : object.Children()) {
        if (auto* image = part->Get<Image>()) image->alpha = alpha;
        if (auto* text = part->Get<Text>()) text->alpha = std::max(alpha, palestText);
    }
}

}  // namespace lumidor
