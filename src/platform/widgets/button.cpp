/*
 * Passes pointer clicks on to the listeners of onClick while the button is interactable.
 */
#include "platform/widgets/button.h"

namespace lumidor {

Button::Button(std::function<void()> onClick)
{
    if (onClick) this->onClick.Add(std::move(onClick));
}

void Button::OnPointerClick(const PointerEvent&)
{
    if (interactable) onClick();
}

}  // namespace lumidor
