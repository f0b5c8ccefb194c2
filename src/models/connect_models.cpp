#include "models/connect_models.h"

#include "foundation/application_util.h"
#include "framework/button.h"
#include "framework/haptic.h"
#include "models/global_ab_settings.h"
#include "models/remote_config.h"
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
    ApplicationUtil::pingUrl = [] { return LumidorRemoteConfig::instance().pingUrl; };
}

}  // namespace lumidor
