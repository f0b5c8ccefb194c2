// Makes the level packs and the range files of ring sort, the same ones each time, in about five minutes:
//
//     make_ring_sort_levels src/games/sorting/ring_sort/levels [ranges]
//
// A run that was stopped goes on where it was.
#include "gameframework/loaders/range_maker.h"
#include "games/sorting/ring_sort/level_loader.h"
#include "games/sorting/ring_sort/solvers/solver_new3.h"
#include "games/sorting/shared/making/level_making.h"

namespace lumidor::ring_sort {
namespace {

using namespace sorting;

// How often each size is tried, by the number of filled bolts and of nuts on a bolt. Large boards are often
// unsolvable, so more of them are tried than kept.
constexpr int filledWeights[] = {0,  0,  3,  12, 34, 52, 66, 72, 74, 74, 74,
                                 74, 74, 74, 70, 66, 44, 34, 26, 8,  6,  4};
constexpr int nutsWeights[] = {0, 0, 0, 16, 40, 26, 18};
constexpr int mostBolts = 20, mostBoltsWithThreeNuts = 23;  // what fits on the screen
constexpr int mostNodes = 60'000;                           // keeps a hint far below 0.3 s
constexpr int randomPlays = 300;

RingSortLevel DrawParameters(SeededRandom& random)
{
    RingSortLevel level;
    int filled = DrawWeighted(filledWeights, random);
    level.numPerBottle = DrawWeighted(nutsWeights, random);
    int mostDoubled = std::min(7, filled / 3);
    if (mostDoubled > 0 && random.Next(100) < 30) level.numColoursWithTwo = 1 + random.Next(mostDoubled);
    level.numColoursWithTwo = std::max(level.numColoursWithTwo, filled - Pile::maxColors);
    level.numEmpty = random.Next(100) < 10 ? 1 : 2;
    level.n = filled + level.numEmpty;
    level.seed = std::uint16_t(random.Next(20000));  // beyond that it would repeat the seeds of one more bolt
    return level;
}

std::optional<RingSortLevel> TryToMake(SeededRandom& random)
{
    RingSortLevel level = DrawParameters(random);
    if (level.n > (level.numPerBottle == 3 ? mostBoltsWithThreeNuts : mostBolts)) return {};
    level.GenerateValsFromSeed();
    solver_new3::SolverNew3 solver(level.ToSolverNew3State());
    solver.game.maxNodes = mostNodes;
    FullSolutionInf solution = solver.Solve2();
    if (!solution.HasSolution()) return {};
    level.bestFirstMoveFrom = level.n - 1 - solution.BestFirstMoveFrom();
    level.bestFirstMoveTo = level.n - 1 - solution.BestFirstMoveTo();
    float share =
        ShareSolvedAtRandom(ToSolverState<StateP2_32Bit>(level.OpeningBoard()), randomPlays, random);
    level.difficulty = RateDifficulty(solution.solutionMinDepth - 1, share);
    return level;
}

// Where a difficulty begins and ends in the store, and how much later it begins for each step of `DiffStart`.
struct Span {
    Difficulty difficulty;
    double from, fromPerStart, to;
};
constexpr Span spans[] = {
    {Difficulty::Easy, 0, 0.0003, 0.36},
    {Difficulty::Medium, 0.08, 0.008, 0.62},
    {Difficulty::Hard, 0.36, 0.015, 0.86},
    {Difficulty::ExtraHard, 0.64, 0.015, 0.995},
};

void WriteRangeFiles(const std::string& folder, std::span<const float> difficulties)
{
    for (auto& span : spans) {
        for (int curve = 0; curve < RingSortLevelLoader::numCurves; ++curve) {
            int start = curve / 5, increase = curve % 5;
            auto ranges = MakeRanges(difficulties, {.from = span.from + start * span.fromPerStart,
                                                    .to = span.to,
                                                    .bend = 0.72 - 0.03 * increase,
                                                    .choices = 120});
            WriteResource(folder, RangesName(RingSortLevel::gameId, curve, span.difficulty),
                          RangeBlocks::WriteFile(ranges, RingSortLevelLoader::numShortsAtStart));
        }
    }
}

}  // namespace
}  // namespace lumidor::ring_sort

int main(int argc, char** argv)
{
    using namespace lumidor::ring_sort;
    return RunLevelMaker<RingSortLevel>(argc, argv, TryToMake, WriteRangeFiles);
}
