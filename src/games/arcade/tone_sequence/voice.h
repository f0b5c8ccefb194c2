// One tone at a time: a new one ends the last, and so does the end of the round.
#pragma once
#include "gameframework/controller/ends_with_round.h"
#include "platform/scene/object.h"
#include "ui/tone_generators.h"

namespace lumidor::tone_sequence {

// Needs AudioGenerators on its object or above it.
class Voice : public Component, public EndsWithRound {
public:
    void Start(double freq)
    {
        constexpr float volume = 0.15f;
        Stop();
        tone_ =
            &object.FindAbove<AudioGenerators>()->GetOscillatorWithLowerHarmonic(freq, volume, 10 * volume);
    }
    void Stop()
    {
        if (tone_) std::exchange(tone_, nullptr)->Stop();
    }
    void OnRoundEnd() override { Stop(); }

private:
    DualOscillator* tone_ = nullptr;
};

}  // namespace lumidor::tone_sequence
