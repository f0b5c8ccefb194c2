/*
 * Keeps an on/off state that a click flips, and stays silent when Set changes nothing.
 */
#include "platform/widgets/toggle.h"

namespace lumidor {

void Toggle::Set(bool on, bool tells)
{
    if (on_ == on) return;
    on_ = on;
    if (tells) onChanged(on);
}

void Toggle::OnStart()
{
    onChanged(on_);
}

void Toggle::OnPointerClick(const PointerEvent&)
{
    if (interactable) Set(!on_);
}

}  // namespace lumidor
