// What a busy frame costs before the graphics system gets it: 1,000 moving pictures and 300 texts.
#include <benchmark/benchmark.h>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/bench/allocations.h"
#include "platform/draw/canvas.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/draw_queue.h"
#include "platform/draw/image.h"
#include "platform/draw/text.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

struct Floating : Component {
    Vec2 home;
    void OnCreate() override { home = object.At().xy(); }
    void OnFrame() override
    {
        // The start's x shifts the phase, so columns move out of step while pictures of one column
        // circle together, 20 units from home.
        float angle = float(Time::Now()) + home.x;
        object.SetAt(home + Vec2{std::sin(angle), std::cos(angle)} * 20);
        object.SetTurn(angle * 10);
    }
};

struct BusyScene {
    App app;
    BusyScene()
    {
        Clock::SetByHand();
        app.Scene().Add("Camera").With<Camera>();
        auto& canvas = app.Scene().Add("Canvas");
        canvas.With<Canvas>();
        // Rows of 25, 40 apart: picture 26 is the second of the second row, at (-460, -760).
        for (int i = 0; i < 1000; ++i) {
            auto& sprite = canvas.Add("Sprite", {.at = {float(i % 25 * 40 - 500), float(i / 25 * 40 - 800)}});
            sprite.With<Image>("star");
            sprite.With<Floating>();
        }
        for (int i = 0; i < 300; ++i)
            canvas.Add("Text", {.at = {float(i % 10 * 100 - 500), float(i / 10 * 60 - 900)}})
                .With<Text>("Score " + std::to_string(i));
        // Runs outside the timed loops, which so start from a scene that has already had a frame.
        app.RunFrame();
    }
    ~BusyScene() { Clock::FollowMachine(); }
};

void CollectAndBuild(benchmark::State& state)
{
    BusyScene scene;
    DrawQueue queue;
    DrawList list;
    // Only the drawing side is timed: the app runs no frame in this loop, so each round collects
    // the same unmoved scene.
    for (auto _ : state) {
        queue.Collect(scene.app.Scene());
        queue.Draw(list);
        benchmark::DoNotOptimize(list.corners.data());
    }
}
BENCHMARK(CollectAndBuild)->Unit(benchmark::kMillisecond);

void WholeFrame(benchmark::State& state)
{
    BusyScene scene;
    DrawQueue queue;
    DrawList list;
    auto frame = [&] {
        scene.app.RunFrame();
        queue.Collect(scene.app.Scene());
        queue.Draw(list);
    };
    // Ten frames first let buffers reach their working size, so that the count below tells what a
    // steady frame allocates.
    for (int i = 0; i < 10; ++i) frame();
    std::int64_t before = CountAllocations();
    for (auto _ : state) frame();
    // An average over the timed frames, so a rare allocation shows as a fraction: 5 in 1,000
    // frames give 0.005.
    state.counters["allocations"] = double(CountAllocations() - before) / double(state.iterations());
}
BENCHMARK(WholeFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor
