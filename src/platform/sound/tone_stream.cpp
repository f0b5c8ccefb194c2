/*
 * Brings the sum of the tone sources to four times their rate. Run works out how many source
 * frames are due, has Ask put them behind the last 16, and weighs 16 neighbours for each output
 * frame. window_ and phase_ carry over between calls, so that blocks join without a break.
 */
#include "platform/sound/tone_stream.h"

#include <algorithm>

#include "platform/sound/resampler.h"

namespace lumidor {

void ToneStream::Ask(int frames)
{
    float* fresh = window_.data() + 2 * taps;
    std::fill_n(fresh, 2 * frames, 0.f);
    std::array<float, 2 * mostFrames> one;
    for (auto* source : sources_) {
        std::fill_n(one.data(), 2 * frames, 0.f);
        source->OnAudioFilterRead({one.data(), std::size_t(2 * frames)}, 2);
        for (int i = 0; i < 2 * frames; ++i) fresh[i] += one[i];
    }
}

void ToneStream::Run(float* out, int frames)
{
    if (sources_.empty()) {
        // Otherwise a source added later would begin with the tail of an old one.
        window_.fill(0);
        return;
    }
    static const auto weights = [] {
        std::array<std::array<float, taps>, factor> weights;
        for (int phase = 0; phase < factor; ++phase)
            for (int tap = 0; tap < taps; ++tap)
                weights[phase][tap] = Resampler::Kernel(float(phase) / factor + taps / 2 - 1 - tap);
        return weights;
    }();

    // Counts the output frames at which phase_ is 0: with phase_ 3 and 6 frames, 3 - 1 = 2.
    int asked = (phase_ + frames + factor - 1) / factor - (phase_ + factor - 1) / factor;
    Ask(asked);
    const float* newest = window_.data() + 2 * (taps - 1);
    for (int i = 0; i < frames; ++i) {
        if (phase_ == 0) newest += 2;
        if (out) {
            for (int tap = 0; tap < taps; ++tap) {
                const float* frame = newest - 2 * (taps - 1 - tap);
                out[2 * i] += frame[0] * weights[phase_][tap];
                out[2 * i + 1] += frame[1] * weights[phase_][tap];
            }
        }
        phase_ = (phase_ + 1) % factor;
    }
    std::copy_n(window_.begin() + 2 * asked, 2 * taps, window_.begin());
}

}  // namespace lumidor
