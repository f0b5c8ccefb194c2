/*
 * Fills the static hooks of the button, haptic and toast classes with functions that read the
 * player's settings and the global A/B values; each asks anew when it is called, so no value is
 * fixed here.
 */
#include "models/connect_models.h"

#include "framework/button.h"
#include "framework/haptic.h"
#include "models/global_ab_settings.h"
#include "models/user.h"
#include "ui/toast_hint.h"

namespace lumidor {

void ConnectModels()
{
    auto settings = [] { return &GlobalAbSettings::Instance(); };
    Haptic::isEnabled = [] { return User::instance().hapticFeedbackEnabled(); };
    WButton::fastListSpeed = [=] { return settings()->AvoidTapsWhenScrollingVelocityThreshold(); };
    WButton::lenientVariant = [=] { return settings()->BeLenientInCancelingDueToScrollStart(); };
    ToastHint::panelOpacity = [=] { return settings()->ToastOpacity(); };
    ToastHint::hidesOnTouchDown = [=] { return settings()->HideToastsOnTouchDown(); };
}

}  // namespace lumidor
