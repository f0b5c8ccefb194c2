// Makes the packs and all ranges:  make_number_sums_levels src/games/numbers/number_sums/levels
//
// The same command makes the same files.
#include <algorithm>
#include <cstdio>

#include "foundation/save/brotli.h"
#include "gameframework/loaders/range_maker.h"
#include "games/numbers/number_sums/making/solution_counter.h"
#include "games/numbers/number_sums/strategies.h"

namespace lumidor::number_sums {
namespace {

// They add up to 19992. `SavePacks` cuts the levels at offsets up to `AllLevelsCount`, so a change
// here must keep both numbers equal.
constexpr int counts[] = {1992, 4000, 5000, 5000, 4000};  // by side, from the smallest
constexpr int numRanges = 1700;

struct Course {
    const char *difficulty, *suffix;
    double from, to;  // shares of all levels
    int lastCurve;
};
// Neighbouring courses overlap: easy reaches 0.36 while medium starts at 0.16. The suffix ends the
// file name and tells the two extrahard courses apart.
constexpr Course courses[] = {
    {"easy", "", 0, 0.36, 24},         {"medium", "", 0.16, 0.60, 19},     {"hard", "", 0.42, 0.82, 19},
    {"extrahard", "", 0.64, 0.98, 24}, {"extrahard", "x", 0.64, 0.96, 24},
};

// Little is kept, so that most sums are 0 and the rest is crossed out.
bool IsDull(const NumberSumsLevel& level)
{
    int size = level.n_rows * level.n_cols, kept = size - level.NMissing();
    auto numZeros = std::count(level.row_targets, level.row_targets + level.n_rows, 0) +
                    std::count(level.col_targets, level.col_targets + level.n_cols, 0);
    // One target of 0 is accepted, two are not, rows and columns taken together. The second test
    // asks for two fifths in whole numbers: of 16 digits, 6 kept give 30 < 32 and are dull, 7 give
    // 35 and pass.
    return numZeros > 1 || 5 * kept < 2 * size;
}

std::vector<NumberSumsLevel> MakeLevels()
{
    // The step is odd and the mask keeps 23 bits, so the walk meets all 2^23 seeds before one
    // repeats.
    constexpr int seedStep = 7919, seedMask = (1 << 23) - 1;  // neighbouring seeds give similar digits
    std::vector<NumberSumsLevel> levels;
    int seed = 0;
    for (int side = minSide; side <= maxSide; ++side) {
        // A rejected seed is stepped over without lowering `left`. The seed isn't reset between
        // sides.
        for (int left = counts[side - minSide]; left > 0; seed = (seed + seedStep) & seedMask) {
            auto level = SolvedLevel(side, seed);
            if (!level || IsDull(*level)) continue;
            levels.push_back(*level);
            --left;
        }
        std::printf("%d x %d: done\n", side, side);
        std::fflush(stdout);
    }
    // This order decides a level's place in the packs, and `SaveRanges` works from the same one.
    // Equal difficulties keep the order in which they were made.
    std::ranges::stable_sort(levels, {}, &NumberSumsLevel::difficulty);
    return levels;
}

// Every level is checked as it will be read.
void SavePacks(const std::string& folder, std::span<const NumberSumsLevel> levels)
{
    for (int pack = 0; pack * levelsPerPack < AllLevelsCount; ++pack) {
        auto rest = levels.subspan(pack * levelsPerPack);
        Bytes bytes = WritePack(rest.first(std::min<std::size_t>(levelsPerPack, rest.size())));
        // The bytes are read back before they are saved, so an unsound level stops the run with
        // its pack unwritten; the earlier packs are already there.
        BitReader reader(bytes);
        for (auto& level : ReadPack(reader, pack))
            if (!IsSound(level)) throw std::logic_error("Unsound level " + std::to_string(level.LevelID));
        SaveToBrotliFile(folder + "/" + PackName(pack) + ".bytes", bytes);
    }
}

// The higher the curve, the sooner the levels get hard.
void SaveRanges(const std::string& folder, std::span<const NumberSumsLevel> levels)
{
    std::vector<float> difficulties;
    for (auto& level : levels) difficulties.push_back(level.difficulty);
    for (auto& course : courses) {
        for (int curve = 0; curve <= course.lastCurve; ++curve) {
            // The last value falls evenly from 0.9 at curve 0 to 0.6 at the last curve; curve 12
            // of 24 gives 0.75.
            RangeCurve shape{numRanges, course.from, course.to, 0.9 - 0.3 * curve / course.lastCurve};
            auto name =
                std::string("111_NUMBERSUMS/levels_") + course.difficulty + "_" + std::to_string(curve);
            SaveToBrotliFile(folder + "/" + name + course.suffix + ".bytes",
                             WriteRanges(MakeRanges(difficulties, shape), {}));
        }
    }
}

}  // namespace
}  // namespace lumidor::number_sums

int main(int argc, char** argv)
{
    if (argc != 2) {
        std::fputs("Usage: make_number_sums_levels FOLDER\n", stderr);
        return 2;
    }
    auto levels = lumidor::number_sums::MakeLevels();
    lumidor::number_sums::SaveRanges(argv[1], levels);
    lumidor::number_sums::SavePacks(argv[1], levels);
}
