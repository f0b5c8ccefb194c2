// Makes the level packs and the range files of water sort, the same ones each time, in about five minutes:
//
//     make_water_sort_levels src/games/sorting/water_sort/levels [ranges]
//
// A run that was stopped goes on where it was.
#include "foundation/random_pick.h"
#include "gameframework/loaders/range_maker.h"
#include "games/sorting/shared/making/level_making.h"
#include "games/sorting/water_sort/level_loader.h"
#include "games/sorting/water_sort/solution.h"

namespace lumidor::water_sort {
namespace {

using namespace sorting;

// How often each number of colours is tried.
constexpr int colourWeights[] = {0, 0, 4, 22, 44, 62, 74, 80, 84, 86, 88, 90, 92, 92, 92, 92};
constexpr int mostStates = 150'000;  // keeps a hint far below 0.3 s
constexpr int randomPlays = 1000;

WaterSortLevel Deal(SeededRandom& random)
{
    WaterSortLevel level;
    for (int value = DrawWeighted(colourWeights, random); value > 0; --value)
        level.vals.insert(level.vals.end(), numSegments, std::uint8_t(value));
    Shuffle(level.vals, random);
    int numEmpty = random.Next(100) < 8 ? 1 : 2;
    level.vals.insert(level.vals.begin(), numEmpty * numSegments, 0);
    return level;
}

std::optional<WaterSortLevel> TryToMake(SeededRandom& random)
{
    WaterSortLevel level = Deal(random);
    if (level.AnyBottleFull()) return {};
    Board board = level.OpeningBoard();
    SolverP2 solver(ToSolverState<StateP2>(board));
    solver.maxStates = mostStates;
    SolutionInf solution = solver.Solve2();
    if (!solution.HasSolution()) return {};
    level.solutionMinDepth = solution.solutionMinDepth;
    level.bestFirstMoveFrom = level.N() - 1 - solution.bestFirstMoveFrom;
    level.bestFirstMoveTo = level.N() - 1 - solution.bestFirstMoveTo;
    float share = ShareSolvedAtRandom(ToSolverState<StateP2_32Bit>(board), randomPlays, random);
    level.percentSolvable = Half(share);
    level.difficulty = RateDifficulty(solution.solutionMinDepth - 1, share);
    return level;
}

// Where a difficulty begins and ends in the store.
struct Span {
    Difficulty difficulty;
    double from, to;
};
constexpr Span spans[] = {
    {Difficulty::Easy, 0, 0.4},
    {Difficulty::Medium, 0.07, 0.66},
    {Difficulty::Hard, 0.36, 0.88},
    {Difficulty::ExtraHard, 0.66, 0.995},
};

// The higher a curve's number, the sooner its levels get harder.
void WriteRangeFiles(const std::string& folder, std::span<const float> difficulties)
{
    for (auto& span : spans) {
        int lastCurve = WaterSortLevelLoader::LastCurve(span.difficulty);
        for (int curve = 1; curve <= lastCurve; ++curve) {
            RangeFormat format = WaterSortLevelLoader::FormatOf(curve);
            auto ranges = MakeRanges(difficulties, {.from = span.from,
                                                    .to = span.to,
                                                    .bend = 0.72 - 0.14 * curve / lastCurve,
                                                    .choices = format.doingNewWay ? 60 : 20});
            WriteResource(folder, RangesName(WaterSortLevel::gameId, curve, span.difficulty),
                          BrotliPack(WriteRanges(ranges, format)));
        }
    }
}

}  // namespace
}  // namespace lumidor::water_sort

int main(int argc, char** argv)
{
    using namespace lumidor::water_sort;
    return RunLevelMaker<WaterSortLevel>(argc, argv, TryToMake, WriteRangeFiles);
}
