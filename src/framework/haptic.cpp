/*
 * Each kind of feedback picks an effect and a name for its timing, and Pulse plays it if there is
 * a device and haptics are on.
 */
#include "framework/haptic.h"

#include "foundation/log/timed_log.h"

namespace lumidor {
namespace {

void Pulse(Haptic::Effect effect, const char* name)
{
    if (!Haptic::device || !Haptic::HasHapticFeedbackEnabled()) return;
    try {
        DisposableTimer timer(name);
        Haptic::device(effect);
    } catch (...) {
        // Caught here, so that a failing motor does not break off the caller's own work.
        Log::Exception();
    }
}

}  // namespace

bool Haptic::HasHapticFeedbackEnabled()
{
    // Without a switch set, haptics count as on.
    return !isEnabled || isEnabled();
}

void Haptic::TrulyLightFeedback()
{
    Pulse(Effect::Light, "Haptic.ExtraLightFeedback");
}

void Haptic::LightFeedback()
{
    Pulse(useKeyboardTapForLightFeedback ? Effect::KeyboardTap : Effect::Light, "Haptic.LightFeedback");
}

void Haptic::MediumFeedback()
{
    Pulse(Effect::Medium, "Haptic.MediumFeedback");
}

void Haptic::HeavyFeedback()
{
    Pulse(Effect::Heavy, "Haptic.HeavyFeedback");
}

}  // namespace lumidor
