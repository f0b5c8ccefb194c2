// Synthesised tones.
//
//     auto& tones = object.With<AudioGenerators>();
//     auto& tone = tones.GetOscillatorWithLowerHarmonic(440, 0.15f, 1.5f);
//     tone.Stop();   // fades out, and is used again for a later tone
//
// A sine that is much louder than its clip level sounds like a reed, one below it like a flute.
#pragma once
#include <atomic>
#include <memory>
#include <span>
#include <vector>

#include "platform/scene/component.h"
#include "platform/sound/mixer.h"

namespace lumidor {

class GeneratorI {
public:
    virtual ~GeneratorI() = default;
    // Adds its samples. On the audio thread.
    virtual void OnAudioFilterRead(std::span<float> data, int channels) = 0;
    virtual void Stop() = 0;
    virtual bool IsStopped() const = 0;
};

// A sine, cut off at the clip level. Silent until it is started.
class Oscillator : public GeneratorI {
public:
    void Start(double freq, float gain, float clip);  // while the mixer is locked
    void OnAudioFilterRead(std::span<float> data, int channels) override;
    void Stop() override { targetVolume_ = 0; }
    bool IsStopped() const override { return volume_ == 0 && targetVolume_ == 0; }

private:
    double freq_ = 0, phase_ = 0;
    float gain_ = 0, clip_ = 0;
    std::atomic<float> volume_ = 0, targetVolume_ = 0;  // ramped, so that nothing clicks
};

class DualOscillator : public GeneratorI {
public:
    Oscillator osc1, osc2;
    int id = 0;  // the caller's own mark

    void OnAudioFilterRead(std::span<float> data, int channels) override;
    void Stop() override;
    bool IsStopped() const override { return osc1.IsStopped() && osc2.IsStopped(); }
};

class AudioGenerators : public Component, public ToneSource {
public:
    // A tone with a quieter one an octave below. References last as long as this component.
    DualOscillator& GetOscillatorWithLowerHarmonic(double freq, float clip, float gain,
                                                   float lowerHarmonicVolumeDivisor = 2, int id = -1);
    Oscillator& GetOscillator(double freq, float clip, float gain);

    void OnAudioFilterRead(std::span<float> data, int channels) override;
    void OnActivated() override { Mixer::Add(*this); }
    void OnDeactivated() override { Mixer::Remove(*this); }

private:
    template<class T>
    T& TakeStopped();

    std::vector<std::unique_ptr<GeneratorI>> generators_;  // changed only while the mixer is locked
};

}  // namespace lumidor
