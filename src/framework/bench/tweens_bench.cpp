// A frame with 1,000 running tweens. Aim: below 0.1 ms, without allocating anything.
#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

#include "framework/tween/tween.h"
#include "platform/app/app.h"

// Counts the calls of the operator new below, which replaces the default one for the whole
// program, libraries included.
static std::atomic<long> allocations = 0;

[[gnu::noinline]] void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}

// Has to be replaced together with operator new, because memory from malloc must go back through
// free.
[[gnu::noinline]] void operator delete(void* memory) noexcept
{
    std::free(memory);
}

[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}

namespace lumidor {
namespace {

template<class Start>
void Run(benchmark::State& state, Start start)
{
    App app;
    auto& board = app.Scene().Add("Board", {.at = {10, 20}, .turn = 30});
    for (int i = 0; i < 1000; ++i) start(board.Add("Tile"));
    // One whole frame runs before the counter is read, so whatever it allocates stays out of the
    // result.
    app.RunFrame();
    long before = allocations;
    for (auto _ : state) app.onTweens();
    // The total over all iterations, not the number per frame.
    state.counters["allocations"] = double(allocations - before);
}

void Moves(benchmark::State& state)
{
    Run(state, [](SceneObject& tile) {
        // The duration of 1e6 seconds, more than eleven days, keeps the tweens from ending while
        // they are measured.
        VespinTween::Move(tile, Vec3{100, 50, 0}, 1e6f).SetCurve(Ease::BackOut).SetLocalCoordinate();
    });
}
BENCHMARK(Moves)->Unit(benchmark::kMicrosecond);

void MovesInTheWorld(benchmark::State& state)
{
    Run(state, [](SceneObject& tile) {
        // Without SetLocalCoordinate() the goal is in the world, while the parent board is shifted
        // and turned.
        VespinTween::Move(tile, Vec3{100, 50, 0}, 1e6f).SetCurve(Ease::BackOut);
    });
}
BENCHMARK(MovesInTheWorld)->Unit(benchmark::kMicrosecond);

void AllKinds(benchmark::State& state)
{
    Run(state, [i = 0](SceneObject& tile) mutable {
        // Gives 250 tweens of each kind.
        switch (i++ % 4) {
            case 0: VespinTween::Scale(tile, 2, 1e6f).SetCurve(Ease::Pulse); break;
            case 1: VespinTween::RotateZ(tile, 90, 1e6f).SetCurve(Ease::Smooth); break;
            case 2: VespinTween::Alpha(tile, 0, 1e6f); break;
            case 3:
                // The capture refers to the tile itself, not to the parameter, so it stays valid
                // after this lambda returns.
                VespinTween::Value(tile, 0, 1, 1e6f).SetOnUpdate([&](float v) { tile.SetScale(1 + v); });
                break;
        }
    });
}
BENCHMARK(AllKinds)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lumidor
