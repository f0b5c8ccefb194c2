// Whole games of random drops: that the books balance and the pile calms down, and what a step costs.
#include <benchmark/benchmark.h>

#include "games/arcade/fruit_merge/tests/random_drops.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/physics/world.h"

namespace lumidor::fruit_merge {
namespace {

// Drops a fruit every 0.7 seconds until the pile is overfull. The jar stays in the scene, so a
// caller that fills several has to destroy each one itself.
RandomDrops& FillJar(App& app, benchmark::State& state)
{
    auto& drops = app.Scene().Add("Jar").With<RandomDrops>();
    while (!drops.pile.IsOverfull()) {
        drops.Drop();
        app.RunFor(0.7);
        // This marks the run as failed but does not leave the loop; the jar is still filled to the
        // end.
        if (!drops.BooksBalance()) state.SkipWithError("A fruit or a point got lost");
    }
    return drops;
}

void GamesToTheEnd(benchmark::State& state)
{
    Clock::SetByHand();
    App app;
    double slowest = 0, deepest = 0;
    for (auto _ : state) {
        auto& drops = FillJar(app, state);
        double seconds = 0;
        // Looks every half second whether the pile has come to rest, and gives up after 60, so a
        // pile that never rests counts as 60.
        for (; !drops.LiesStill() && seconds < 60; seconds += 0.5) app.RunFor(0.5);
        slowest = std::max(slowest, seconds);
        deepest = std::max<double>(deepest, drops.DeepestInWall());
        state.counters["drops"] += drops.pile.numMoves;
        // Each game adds its share of the mean: over 80 games, a score of 400 adds 5. The counters
        // without "mean" in their names are sums over all games, or the worst of them.
        state.counters["meanScore"] += drops.pile.score / double(state.max_iterations);
        state.counters["meanSecondsToRest"] += seconds / double(state.max_iterations);
        auto& counts = drops.pile.Counts();
        state.counters["chainPushes"] += counts.chainPushCount;
        state.counters["largeOverlaps"] += counts.largeOverlappingCount;
        state.counters["weighedDown"] += counts.timesMadeLowerBallsHeavier;
        // The old jar has to go before the next is filled, as both would share one physics world;
        // the extra frame lets the scene clear it away.
        drops.object.Destroy();
        app.RunFrame();
    }
    state.counters["mostSecondsToRest"] = slowest;
    state.counters["deepestInWall"] = deepest;
}
BENCHMARK(GamesToTheEnd)->Iterations(80)->Unit(benchmark::kMillisecond);

void StepOfAFullJar(benchmark::State& state)
{
    Clock::SetByHand();
    App app;
    // Filling happens before the timed loop, so only the steps are measured.
    auto& pile = FillJar(app, state).pile;
    for (int step = 0; auto _ : state) {
        app.Physics().gravity = Vec2{0, -9.81f}.Rotated(float(++step % 2));  // keeps the bodies awake
        // Told on every step, so that each one is measured as a step that follows a drop.
        pile.DidDropOrMerge();
        pile.Step(true);
        app.Physics().Step();
    }
    state.counters["fruits"] = double(pile.allBalls.size());
}
BENCHMARK(StepOfAFullJar)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lumidor::fruit_merge
