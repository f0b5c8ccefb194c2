/*
 * Fades a segment's cover. IsHidden() changes at once, while the opacity follows from its present
 * value; the old tween is cancelled first, or both would write it.
 */
#include "games/sorting/water_sort/hide_element.h"

namespace lumidor::water_sort {
namespace {

constexpr float fadeSeconds = 0.25f;

}  // namespace

void HideElement::Reset(bool hidden)
{
    transition.Cancel();
    isHidden_ = hidden;
    opacity_ = hidden ? 1 : 0;
}

void HideElement::FadeTo(Component& owner, bool hidden)
{
    transition.Cancel();
    isHidden_ = hidden;
    transition =
        GameTween::Value(owner, opacity_, hidden ? 1.f : 0.f, fadeSeconds).SetOnUpdate([this](float opacity) {
            opacity_ = opacity;
        });
}

}  // namespace lumidor::water_sort
