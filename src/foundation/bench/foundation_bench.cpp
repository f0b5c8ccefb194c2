// What stands in the inner loops of solvers and level makers.
#include <benchmark/benchmark.h>

#include <numeric>

#include "foundation/log/enforce.h"
#include "foundation/seeded_random.h"

namespace lumidor {
namespace {

void RawDraw(benchmark::State& state)
{
    SeededRandom random(42);
    for (auto _ : state) benchmark::DoNotOptimize(random.Next());
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(RawDraw);

void BoundedDraw(benchmark::State& state)
{
    SeededRandom random(42);
    for (auto _ : state) benchmark::DoNotOptimize(random.Next(0, 52));
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(BoundedDraw);

void SeedAndFirstDraw(benchmark::State& state)
{
    int seed = 0;
    for (auto _ : state) benchmark::DoNotOptimize(SeededRandom(++seed).Next());
}
BENCHMARK(SeedAndFirstDraw);

// The same loop over a board, without and with a check of each step.
template<class Check>
void Walk(benchmark::State& state, Check check)
{
    std::vector<int> next(1024);
    std::iota(next.begin(), next.end(), 1);
    next.back() = 0;
    int at = 0;
    for (auto _ : state) {
        for (int i = 0; i < 1024; ++i) {
            check(at, int(next.size()));
            at = next[at];
        }
        benchmark::DoNotOptimize(at);
    }
    state.SetItemsProcessed(state.iterations() * 1024);
}
BENCHMARK_CAPTURE(Walk, Unchecked, [](int, int) {});
BENCHMARK_CAPTURE(Walk, Text, [](int at, int size) { Enforce::LessThan(at, size, "left the board"); });
BENCHMARK_CAPTURE(Walk, Function, [](int at, int size) {
    Enforce::LessThan(at, size, [&] { return Format("left the board at {0}", at); });
});

// A sum that the compiler can vectorise: the most expensive place for a check.
template<class Check>
void Sum(benchmark::State& state, Check check)
{
    std::vector<int> values(1024, 3);
    for (auto _ : state) {
        int sum = 0;
        for (int value : values) {
            check(value);
            sum += value;
        }
        benchmark::DoNotOptimize(sum);
    }
    state.SetItemsProcessed(state.iterations() * 1024);
}
BENCHMARK_CAPTURE(Sum, Unchecked, [](int) {});
BENCHMARK_CAPTURE(Sum, Text, [](int value) { Enforce::True(value > 0, "empty cell"); });

}  // namespace
}  // namespace lumidor
