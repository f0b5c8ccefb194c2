// Makes the packs and ranges of one set, in a few minutes:
//
//     make_fill_levels src/games/paths/fill/levels normal
//     make_fill_levels src/games/paths/fill/levels alternative
//
// The same command makes the same files.
#include "games/paths/fill/level_pack.h"
#include "games/paths/fill/making/level_generator.h"

namespace lumidor::fill {
namespace {

using paths::Band;
using paths::Course;

constexpr double scale = 100;
// Inclusive: curves 0 to 24 make 25 range files for each course, 100 for a set.
constexpr int lastCurve = 24;
constexpr Course courses[] = {
    {Difficulty::Easy, 0, 0.38, 0, lastCurve},
    {Difficulty::Medium, 0.14, 0.62, 0, lastCurve},
    {Difficulty::Hard, 0.38, 0.84, 0, lastCurve},
    {Difficulty::ExtraHard, 0.60, 0.98, 0, lastCurve},
};

std::vector<FillLevel> MakeSet(LevelSet set, int seed)
{
    // The other bands add up to 22,000, so width 7 takes what is left, 5126 or 5765 levels. The
    // total has to equal AllLevelsCount, which the loader relies on.
    int rest = set.AllLevelsCount() - 22000;
    const Band bands[] = {
        {3, 60, 0, 0.012},     {4, 1340, 0.002, 0.12}, {5, 3600, 0.04, 0.30},
        {6, 4600, 0.14, 0.48}, {7, rest, 0.30, 0.66},  {8, 4800, 0.46, 0.82},
        {9, 4000, 0.62, 0.95}, {10, 2600, 0.76, 1},    {11, 1000, 0.88, 1},
    };
    // MakeLevels seeds its random numbers with seed * 100 + width, so one band can change without
    // altering the levels drawn for the others.
    return paths::MakeSet<FillLevel>(bands, scale, [seed](auto& band) { return MakeLevels(band, seed); });
}

// Every level is checked as it will be read.
void SavePacks(const std::string& folder, LevelSet set, std::span<const FillLevel> levels)
{
    // Rounded up, so that 16 sections hold everything: 27,126 levels give 1696 a section and 1686
    // in the last.
    std::size_t size = (levels.size() + LevelSet::numSections - 1) / LevelSet::numSections;
    for (int section = 0; section < LevelSet::numSections; ++section) {
        auto rest = levels.subspan(section * size);
        Bytes bytes = WritePack(rest.first(std::min(size, rest.size())), set.NewFormat());
        // A throw below keeps this section from being saved, but earlier ones are already written.
        // In a pack without solutions, only size and start are left to check.
        BitReader reader(bytes);
        for (auto& level : ReadPack(reader, set.NewFormat()))
            if (!level.IsSound()) throw std::logic_error("Unsound level: " + level.ToString());
        paths::SaveResource(folder, set.PackName(section), bytes);
    }
}

void SaveRanges(const std::string& folder, LevelSet set, std::span<const float> difficulties,
                double headStart)
{
    for (Course course : courses) {
        // The course is a copy, so the shared table keeps its values for the next call.
        course.from += headStart;
        for (int curve = 0; curve <= lastCurve; ++curve)
            paths::SaveResource(folder, set.RangesName(course.difficulty, curve),
                                WriteRanges(MakeCourse(difficulties, course, curve), LevelSet::rangeFormat));
    }
}

void MakeNormalSet(const std::string& folder)
{
    auto levels = MakeSet({-1}, 1);
    SavePacks(folder, {-1}, levels);
    SaveRanges(folder, {-1}, paths::DifficultiesOf(levels), 0);
}

void MakeAlternativeSets(const std::string& folder)
{
    // One list serves all three alternatives, because ranges made from its order must fit both
    // kinds of pack. Alternative 2 needs no packs and 3 no ranges, since LevelSet sends them to
    // those of 1.
    auto levels = MakeSet({1}, 2);
    SavePacks(folder, {1}, levels);
    SavePacks(folder, {3}, levels);
    SaveRanges(folder, {1}, paths::DifficultiesOf(levels), 0);
    SaveRanges(folder, {2}, paths::DifficultiesOf(levels), 0.02);
}

}  // namespace
}  // namespace lumidor::fill

int main(int argc, char** argv)
{
    std::string set = argc == 3 ? argv[2] : "";
    if (set == "normal") {
        lumidor::fill::MakeNormalSet(argv[1]);
    } else if (set == "alternative") {
        lumidor::fill::MakeAlternativeSets(argv[1]);
    } else {
        std::fputs("Usage: make_fill_levels FOLDER normal|alternative\n", stderr);
        return 2;
    }
}
