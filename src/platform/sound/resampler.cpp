/*
 * Mixes a clip into a stereo buffer at a given speed and with a volume ramp. Add walks through the
 * clip and chooses between copying frames as they are and Between, which sums the neighbouring
 * frames weighted by a kernel table that is built at first use. Kernel gives out single weights
 * from the same table.
 */
#include "platform/sound/resampler.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace lumidor {
namespace {

constexpr int fineness = 128;  // table entries from one zero to the next
constexpr float fromShort = 1 / 32768.f;

using Kernel = std::array<float, Resampler::reach * fineness + 2>;

// The loop leaves the last two entries at 0, and both are needed: a frame exactly 8 zeros away
// gives place 1024, and the interpolation then reads entries 1024 and 1025.
const Kernel& KernelTable()
{
    static const Kernel table = [] {
        Kernel values{};
        values[0] = 1;
        for (int i = 1; i < Resampler::reach * fineness; ++i) {
            double x = M_PI * i / fineness, across = x / Resampler::reach;
            values[i] =
                float(std::sin(x) / x * (0.42 + 0.5 * std::cos(across) + 0.08 * std::cos(2 * across)));
        }
        return values;
    }();
    return table;
}

struct Frame {
    float left = 0, right = 0;
};

// One frame at a place between samples. Above normal speed the kernel widens, which filters what the output
// can't hold.
template<int channels>
Frame Between(const SoundClip& clip, bool loops, double position, float narrowing)
{
    const float* table = KernelTable().data();
    const double width = Resampler::reach / double(narrowing);
    const auto size = std::int64_t(clip.Frames());
    auto first = std::int64_t(std::ceil(position - width)), last = std::int64_t(position + width);
    const bool wraps = loops && (first < 0 || last >= size);
    if (!loops) {
        first = std::max<std::int64_t>(first, 0);
        last = std::min(last, size - 1);
    }
    Frame sum;
    // Subtracting in double keeps the fraction of a position far into a long clip, which a float
    // would round away.
    const float scale = narrowing * fineness, start = float(double(first) - position) * scale;
    for (int i = 0, count = int(last - first); i <= count; ++i) {
        float place = std::abs(start + float(i) * scale);
        int entry = int(place);
        float weight = table[entry] + (table[entry + 1] - table[entry]) * (place - float(entry));
        std::int64_t at = first + i;
        // % keeps the sign, so the size is added: in a clip of 100 frames, frame -3 becomes 97.
        if (wraps) at = (at % size + size) % size;
        const std::int16_t* sample = clip.samples.data() + at * channels;
        sum.left += weight * float(sample[0]);
        if constexpr (channels == 2) sum.right += weight * float(sample[1]);
    }
    if constexpr (channels == 1) sum.right = sum.left;
    // At step 2 narrowing is 0.5 and twice as many frames are summed, so this factor keeps the
    // loudness.
    return {sum.left * narrowing, sum.right * narrowing};
}

}  // namespace

float Resampler::Kernel(float distance)
{
    float place = std::abs(distance) * fineness;
    return place < reach * fineness ? KernelTable()[std::lround(place)] : 0;
}

void Resampler::Add(const SoundClip& clip, bool loops, double position, double step, float fromVolume,
                    float toVolume, float* out, int frames)
{
    float narrowing = float(std::min(1.0, 1 / step));
    // The ramp reaches toVolume one frame after the last, where a following call can begin without
    // a jump.
    float volume = fromVolume * fromShort, change = (toVolume - fromVolume) * fromShort / float(frames);
    const auto size = double(clip.Frames());
    // At step 1 a whole position stays whole, even after wrapping, so one test serves all frames.
    const bool plain = step == 1 && position == std::floor(position);  // most effects: nothing to interpolate
    for (int i = 0; i < frames; ++i, position += step, volume += change) {
        if (position >= size) {
            if (!loops) return;
            position = std::fmod(position, size);
        }
        Frame frame;
        if (plain) {
            auto* sample = clip.samples.data() + std::int64_t(position) * clip.channels;
            frame = {float(sample[0]), float(sample[clip.channels - 1])};
        } else {
            frame = clip.channels == 2 ? Between<2>(clip, loops, position, narrowing)
                                       : Between<1>(clip, loops, position, narrowing);
        }
        out[2 * i] += frame.left * volume;
        out[2 * i + 1] += frame.right * volume;
    }
}

}  // namespace lumidor
