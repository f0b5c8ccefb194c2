/*
 * Times a physics step and a query for overlaps on the same kind of heap, with circles for an
 * argument of 0 and with 20-point outlines for 1. Building the heap lies outside the timed loops.
 */
#include <benchmark/benchmark.h>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/physics/world.h"

namespace lumidor {
namespace {

// 60 things in a box, kept awake by a pull that turns.
struct Heap {
    App app;
    std::vector<Collider*> things;

    explicit Heap(bool round)
    {
        Clock::SetByHand();
        app.Scene().Add("Box").With<EdgeCollider>(std::vector<Vec2>{{-5, 0}, {5, 0}, {5, 16}, {-5, 16}},
                                                  true);
        std::vector<Vec2> fruit;
        // Twenty corners, 18 degrees apart, close one full turn; their distances cycle through
        // 0.5, 0.54 and 0.58, so the outline is bumpy.
        for (int i = 0; i < 20; ++i)
            fruit.push_back(Vec2{0.5f + 0.04f * float(i % 3), 0}.Rotated(float(i) * 18));
        // Rows of eight from the bottom: thing 9 starts at (-3, 2.2), and the top row at 9.4 is
        // still below the box's 16.
        for (int i = 0; i < 60; ++i) {
            auto& object =
                app.Scene().Add("Thing", {.at = {float(i % 8) * 1.2f - 4.2f, float(i / 8) * 1.2f + 1}});
            if (round)
                things.push_back(&object.With<CircleCollider>(0.5f));
            else
                things.push_back(&object.With<OutlineCollider>(fruit));
            object.With<Body>();
        }
    }
    void Turn(int step) { app.Physics().gravity = Vec2{0, -10}.Rotated(float(step)); }
};

void StepSixtyBodies(benchmark::State& state)
{
    Heap heap(state.range(0) == 0);
    for (int step = 0; auto _ : state) {
        heap.Turn(++step);
        heap.app.Physics().Step();
        heap.app.Physics().Interpolate(0.5f);
    }
}
BENCHMARK(StepSixtyBodies)->ArgName("outlines")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void AskForNeighbours(benchmark::State& state)
{
    Heap heap(state.range(0) == 0);
    // Turn isn't called here, so the pull keeps one direction while the things gather, before the
    // queries are timed.
    for (int step = 0; step < 300; ++step) heap.app.Physics().Step();
    for (std::size_t i = 0; auto _ : state)
        benchmark::DoNotOptimize(heap.things[i++ % heap.things.size()]->Overlapping());
}
BENCHMARK(AskForNeighbours)->ArgName("outlines")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lumidor
