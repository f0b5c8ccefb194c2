// Resamples a clip, with a low-pass filter against aliasing at high pitches.
#pragma once
#include "platform/sound/sounds.h"

namespace lumidor {

class Resampler {
public:
    // Adds `frames` stereo frames to `out`, from `position` on (in frames of the clip), `step` apart. The
    // volume moves from one value to the other meanwhile.
    static void Add(const SoundClip& clip, bool loops, double position, double step, float fromVolume,
                    float toVolume, float* out, int frames);

    // The kernel: a windowed sinc that is 0 from `reach` on.
    static constexpr int reach = 8;
    static float Kernel(float distance);
};

}  // namespace lumidor
