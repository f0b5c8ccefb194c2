// The game's A/B values: how a chord is played, what the finger feels, and how far a hint goes.
#pragma once
#include "models/experiment.h"

namespace lumidor::minesweeper {

enum class ChordingSetting { Disabled, OnTapHold, OnTapAndRelease, OnLongTapAndRelease };
enum class SecondHint { Never, AfterRemovedFlag, AfterAnyFlag };  // for free
struct HapticSetting {
    bool onAnyDig, onRevealOfEmpty, onChordingReadyToApply;
};

struct Variants {
    static const ExperimentSet experiments;

    ChordingSetting chording;
    SecondHint secondHint;
    HapticSetting haptic;
    bool hapticOnRevealOfEmptyIsMedium;

    explicit Variants(std::span<const int> values = {});  // none: those of a new player

    bool PreviewChording() const
    {
        return chording == ChordingSetting::OnTapAndRelease ||
               chording == ChordingSetting::OnLongTapAndRelease;
    }
};

}  // namespace lumidor::minesweeper
