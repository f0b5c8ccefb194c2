/*
 * Times the unpacking of a Brotli pack of levels, alone and together with reading every value; the
 * difference is the cost of the bit reader. The pack is made before the timed loop.
 */
#include <benchmark/benchmark.h>

#include <random>

#include "foundation/save/brotli.h"
#include "foundation/save/resource_loaders.h"

namespace lumidor {
namespace {

// A megabyte of levels as the puzzles keep them: a head of whole numbers, then cells of a few bits with many
// repetitions.
BitWriter MakeLevels()
{
    // The fixed seed gives the same levels in every run, so that timings can be compared.
    std::mt19937 random(1);
    BitWriter writer;
    while (writer.Size() < 1'000'000) {
        writer.WriteUInt32(random());
        writer.WriteUsingTwoBytes(float(random() % 1000) / 10);
        // The double remainder gives 0 to 6, with 0 to 4 twice as likely as 5 and 6.
        for (int cell = 0; cell < 64; ++cell) writer.WriteBits(int(random() % 12 % 7), 5);
        writer.Flush();
    }
    return writer;
}

void UnpackLevels(benchmark::State& state)
{
    Resources::Provide("levels", BrotliPack(MakeLevels().Finish()));
    for (auto _ : state) benchmark::DoNotOptimize(LoadFromBrotliFileToBitReader("levels"));
}
BENCHMARK(UnpackLevels)->Unit(benchmark::kMillisecond);

void UnpackAndReadLevels(benchmark::State& state)
{
    Resources::Provide("levels", BrotliPack(MakeLevels().Finish()));
    for (auto _ : state) {
        auto reader = LoadFromBrotliFileToBitReader("levels");
        int sum = 0;
        while (!reader.Finished()) {
            // The reads must mirror the writes in MakeLevels, in order, width and flushes.
            reader.ReadUInt32();
            reader.ReadFloatUsingTwoBytes();
            for (int cell = 0; cell < 64; ++cell) sum += reader.ReadBits(5);
            reader.Flush();
        }
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(UnpackAndReadLevels)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumidor
