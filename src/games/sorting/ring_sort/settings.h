// The timings and sounds of all bolts. Times are seconds, lengths canvas pixels of a bolt at full size.
#pragma once
#include "framework/audio_manager.h"
#include "framework/tween/ease.h"
#include "games/sorting/ring_sort/variants.h"

namespace lumidor::ring_sort {

struct RingSortShared {
    static constexpr float nutHeight = 78, nutHeightWhenGettingTight = 75;
    static constexpr float timeToMove = 0.26f, targetMoveSpeed = 800;
    static constexpr float nutsInitialMoveDuration = 0.3f, nutsInitialDelayPerNut = 0.25f;
    static constexpr float nutsSelectionDuration = 0.25f, nutPourDuration = 0.25f, nutPourStagger = 0.18f;
    static constexpr float spinUpSoundPitch = 1, spinDownSoundPitch = 0.9f, spinDownSoundVolAdj = 0.92f;
    static constexpr float filledEffectSoundDelay = 0.3f, filledEffectHapticDelay = 0.05f;
    // From three nuts on.
    static constexpr float fillEffectStartLifetimeBySize[] = {0.85f, 1, 1.1f, 1.2f, 1.3f};

    static constexpr const char *mainSpinSound = "spin", *altSpinSound = "spin_alt",
                                *landingSound = "landing", *unhideSound = "unhide";
    static inline const AudioClipWithVolume landingSoundOnUnselect{landingSound, 0.6f};
    static inline const Ease& movementSpeedCurve = Ease::InOutSine;

    SoundTuning tuning;
    bool playSpinDownSoundForAllNuts = true;                 // or only for the first of several
    bool fadeOutPreviousSoundsWhenMultipleSpindDown = true;  // while a level is laid out

    AudioClipWithVolume SpinUpSound() const
    {
        return {tuning.AltSpinSound ? altSpinSound : mainSpinSound, tuning.SpinVolAdj};
    }
    AudioClipWithVolume SpinDownSound() const
    {
        return {SpinUpSound().audioClip, tuning.SpinVolAdj * spinDownSoundVolAdj};
    }
};

}  // namespace lumidor::ring_sort
