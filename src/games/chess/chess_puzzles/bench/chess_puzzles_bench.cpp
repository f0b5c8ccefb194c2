// What the choice of a puzzle costs.
#include <benchmark/benchmark.h>

#include "games/chess/chess_puzzles/picker.h"
#include "platform/base/random.h"

namespace lumidor::chess_puzzles {
namespace {

// With the largest variant, and with no bucket loaded yet.
void ChooseAPuzzle(benchmark::State& timing)
{
    StateForDiff state;
    state.userRating = double(timing.range(0));
    StateShared shared;
    Variants variants;
    variants.values[int(AbIndexes::Candidates)] = 8;
    Random random(1);
    for (auto _ : timing) {
        PuzzlesDB2 puzzles;
        benchmark::DoNotOptimize(Picker(state, shared, variants, {}).SelectNextPuzzle(puzzles, random));
    }
}
BENCHMARK(ChooseAPuzzle)->Arg(400)->Arg(1200)->Arg(2500)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor::chess_puzzles
