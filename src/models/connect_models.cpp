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
    WButton::velocityThresholdVariant = [=] {
        return settings()->AvoidTapsWhenScrollingVelocityThresholdAbValue();
    };
    WButton::lenientVariant = [=] { return settings()->BeLenientInCancelingDueToScrollStart(); };
    ToastHint::transparencyVariant = [=] { return settings()->ToastsMoreTransparentAbValue(); };
    ToastHint::hidesOnTouchDown = [=] { return settings()->HideToastsOnTouchDown(); };
}

}  // namespace lumidor
