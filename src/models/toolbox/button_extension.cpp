/*
 * Passes a Button's clicks on to OnPressed, with a short pause after each click, and decides every
 * frame whether the button may be pressed at all. The rules for that form one static stack that
 * all extensions read, and only its last entry counts. A change to the stack therefore shows at
 * each button's next OnFrame.
 */
#include "models/toolbox/button_extension.h"

#include <stdexcept>

#include "platform/scene/time.h"
#include "platform/widgets/button.h"

namespace lumidor {
namespace {

constexpr double blocking = 0.2;  // seconds after a click

}  // namespace

// Disables itself before it throws, since OnFrame uses button_ without a check.
void ButtonExtension::OnCreate()
{
    button_ = object.Get<Button>();
    if (!button_) {
        SetEnabled(false);
        throw std::logic_error("ButtonExtension without Button in " + object.name);
    }
    button_->onClick.Add(*this, [this] { ButtonPressed(); });
    ShowState();
}

void ButtonExtension::OnFrame()
{
    // Set anew every frame, so a Button that other code enables or disables gets the rule's answer
    // back. The greyed look depends on interactable, not on this.
    button_->SetEnabled(IsAllowed());
    if (button_->interactable != wasInteractable_) ShowState();
}

// Through its children "Active" and "Inactive", where it has both.
void ButtonExtension::ShowState()
{
    wasInteractable_ = button_->interactable;
    auto *active = object.Child("Active"), *inactive = object.Child("Inactive");
    if (!active || !inactive) return;
    active->SetActive(wasInteractable_);
    inactive->SetActive(!wasInteractable_);
}

void ButtonExtension::ButtonPressed()
{
    if (!IsEnabled()) return;
    if (Time::Now() > blockedUntil_) OnPressed();
    // A swallowed click also renews the pause and plays the sound. If the handler has hidden the
    // object there is no pause, so the button responds at once when it is shown again.
    if (!allowFastClicks && object.IsActive()) blockedUntil_ = Time::Now() + blocking;
    if (clickSound) AudioManager::Play(clickSound);
}

// An empty reference, as DisableButtons pushes it, allows no button. After DisableButtons and
// WhitelistButtons(a) only buttons on or below a pass; one RestoreButtons later none do, and after
// another all do.
bool ButtonExtension::IsAllowed() const
{
    return rules_.empty() || (rules_.back() && object.IsBelow(*rules_.back()));
}

void ButtonExtension::RestoreButtons()
{
    if (!rules_.empty()) rules_.pop_back();
}

}  // namespace lumidor
