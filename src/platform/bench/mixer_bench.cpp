#include <benchmark/benchmark.h>

#include "platform/base/clock.h"
#include "platform/sound/mixer.h"
#include "platform/sound/sounds.h"

namespace lumidor {
namespace {

// A tenth of a second of music and 16 effects at the given pitch, in percent.
void MixSeventeenVoices(benchmark::State& state)
{
    Clock::SetByHand();
    Sounds::Provide("beep", 1);
    for (int i = 0; i < 17; ++i) Mixer::Play("beep", {.pitch = float(state.range(0)) / 100, .loop = true});
    std::vector<float> sound(2 * Mixer::rate / 10);
    for (auto _ : state) Mixer::Mix(sound);
    Mixer::Close();
}
BENCHMARK(MixSeventeenVoices)->Arg(100)->Arg(126)->Arg(800)->Unit(benchmark::kMillisecond);

void StepSilently(benchmark::State& state)
{
    Clock::SetByHand();
    Sounds::Provide("beep", 1);
    for (int i = 0; i < 17; ++i) Mixer::Play("beep", {.loop = true});
    for (auto _ : state) Mixer::Step(1 / 60.0);
    Mixer::Close();
}
BENCHMARK(StepSilently);

}  // namespace
}  // namespace lumidor
