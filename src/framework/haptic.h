// Haptic feedback. Every button, key and effect of the app goes through here.
#pragma once
#include <functional>

namespace lumidor {

class Haptic {
public:
    enum class Effect { Light, KeyboardTap, Medium, Heavy };

    // Nothing happens while the player has haptics off, and a device that fails is only reported.
    static void TrulyLightFeedback();
    static void LightFeedback();
    static void MediumFeedback();
    static void HeavyFeedback();
    static bool HasHapticFeedbackEnabled();

    static inline bool useKeyboardTapForLightFeedback = true;

    // Filled at start-up: the player's switch, and the device's vibration motor (nothing on a desktop).
    static inline std::function<bool()> isEnabled;
    static inline std::function<void(Effect)> device;
};

}  // namespace lumidor
