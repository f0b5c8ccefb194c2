/*
 * Makes sine tones and adds them to the buffers that the mixer hands over. Asking for a tone takes
 * a stopped generator of the right kind from the list, or adds a new one, and starts it from
 * silence. Each buffer then passes through all generators that are not stopped, and their samples
 * sum up in it.
 */
#include "ui/tone_generators.h"

#include <algorithm>
#include <cmath>

#include "platform/base/math.h"

namespace lumidor {
namespace {

constexpr double samplingFreq = 12000;  // at which the mixer asks for tones
// From silence to full volume takes about 100 frames, some 8 ms at 12000 a second. A sudden start
// would click.
constexpr float glide = 0.01f;          // of the volume, each frame

}  // namespace

void Oscillator::Start(double freq, float gain, float clip)
{
    freq_ = freq;
    gain_ = gain;
    clip_ = clip;
    phase_ = 0;
    volume_ = 0;
    targetVolume_ = 1;
}

void Oscillator::OnAudioFilterRead(std::span<float> data, int channels)
{
    // Radians per frame. 440 Hz gives about 0.2304, which passes a full turn at the 28th frame, so
    // with the restart below it sounds at 12000 / 28 = 428.6 Hz.
    double increment = freq_ * 2 * double(pi) / samplingFreq;
    float volume = volume_, target = targetVolume_;
    for (std::size_t i = 0; i < data.size(); i += channels) {
        volume += std::clamp(target - volume, -glide, glide);
        phase_ += increment;
        // Clipping comes before the volume, so a fading tone keeps its flattened shape: with a
        // clip of 0.3 it peaks at 0.15 at half volume.
        float sample = std::clamp(gain_ * std::sin(float(phase_)), -clip_, clip_) * volume;
        data[i] += sample;
        if (channels == 2) data[i + 1] += sample;
        // Starting over instead of carrying the rest on makes tones a little flat; games are tuned to it.
        if (phase_ > double(2 * pi)) phase_ = 0;
    }
    volume_ = volume;
}

void DualOscillator::OnAudioFilterRead(std::span<float> data, int channels)
{
    osc1.OnAudioFilterRead(data, channels);
    osc2.OnAudioFilterRead(data, channels);
}

void DualOscillator::Stop()
{
    osc1.Stop();
    osc2.Stop();
}

template<class T>
T& AudioGenerators::TakeStopped()
{
    // A stopped generator may be handed out again, so a caller that keeps its reference after
    // stopping can end up changing someone else's tone.
    for (auto& generator : generators_)
        if (auto* found = dynamic_cast<T*>(generator.get()); found && found->IsStopped()) return *found;
    auto made = std::make_unique<T>();
    T& taken = *made;
    auto hold = Mixer::Hold();
    generators_.push_back(std::move(made));
    return taken;
}

DualOscillator& AudioGenerators::GetOscillatorWithLowerHarmonic(double freq, float clip, float gain,
                                                                float lowerHarmonicVolumeDivisor, int id)
{
    auto& tone = TakeStopped<DualOscillator>();
    auto hold = Mixer::Hold();
    tone.osc1.Start(freq, gain, clip);
    // An octave lower. Gain and clip shrink alike, so the wave keeps its shape: a divisor of 2
    // turns gain 1 and clip 0.5 into 0.5 and 0.25.
    tone.osc2.Start(freq / 2, gain / lowerHarmonicVolumeDivisor, clip / lowerHarmonicVolumeDivisor);
    tone.id = id;
    return tone;
}

Oscillator& AudioGenerators::GetOscillator(double freq, float clip, float gain)
{
    auto& tone = TakeStopped<Oscillator>();
    auto hold = Mixer::Hold();
    // Start takes gain before clip, the reverse of this method's own order; both are floats, so a
    // mix-up would still compile.
    tone.Start(freq, gain, clip);
    return tone;
}

void AudioGenerators::OnAudioFilterRead(std::span<float> data, int channels)
{
    for (auto& generator : generators_)
        if (!generator->IsStopped()) generator->OnAudioFilterRead(data, channels);
}

}  // namespace lumidor
