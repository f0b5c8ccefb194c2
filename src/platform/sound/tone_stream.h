// Sums the tone sources and brings them from 12,000 to 48,000 frames a second.
#pragma once
#include <array>
#include <vector>

#include "platform/sound/mixer.h"

namespace lumidor {

class ToneStream {
public:
    void Add(ToneSource& source) { sources_.push_back(&source); }
    void Remove(ToneSource& source) { std::erase(sources_, &source); }
    bool IsEmpty() const { return sources_.empty(); }

    // Adds the next frames, 256 at the most, to `out`; without one the sources are just kept going.
    void Run(float* out, int frames);

private:
    static constexpr int factor = 4, taps = 16, mostFrames = 256 / factor + 1;
    void Ask(int frames);

    std::vector<ToneSource*> sources_;
    std::array<float, 2 * (taps + mostFrames)> window_{};  // the last `taps` frames, then the new ones
    int phase_ = 0;                                        // frames given since the last one was asked for
};

}  // namespace lumidor
