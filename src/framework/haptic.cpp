#include "framework/haptic.h"

#include "foundation/log.h"

namespace lumidor {
namespace {

void Pulse(Haptic::Effect effect)
{
    if (!Haptic::device || !Haptic::HasHapticFeedbackEnabled()) return;
    try {
        Haptic::device(effect);
    } catch (...) {
        Log::Exception();
    }
}

}  // namespace

bool Haptic::HasHapticFeedbackEnabled()
{
    return !isEnabled || isEnabled();
}

void Haptic::TrulyLightFeedback()
{
    Pulse(Effect::Light);
}

void Haptic::LightFeedback()
{
    Pulse(useKeyboardTapForLightFeedback ? Effect::KeyboardTap : Effect::Light);
}

void Haptic::MediumFeedback()
{
    Pulse(Effect::Medium);
}

void Haptic::HeavyFeedback()
{
    Pulse(Effect::Heavy);
}

}  // namespace lumidor
