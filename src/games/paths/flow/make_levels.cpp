// Makes the packs, the ranges and the older lists, in a few minutes:
//
//     make_flow_levels src/games/paths/flow/levels
//
// The same command makes the same files.
#include "games/paths/flow/level_pack.h"
#include "games/paths/flow/level_scores.h"
#include "games/paths/flow/making/level_generator.h"

namespace lumidor::flow {
namespace {

using paths::Course;
using Levels = std::vector<FlowLevel>;

constexpr double scale = 10000;
constexpr paths::Band bands[] = {
    {5, 1800, 0, 0.12},    {6, 4200, 0.01, 0.32}, {7, 5191, 0.10, 0.52}, {8, 4800, 0.27, 0.72},
    {9, 4000, 0.45, 0.93}, {10, 2200, 0.66, 1},   {11, 1000, 0.84, 1},
};
// Each starts where the widths lie that SizeOk allows for its first levels, in every variant.
constexpr Course courses[] = {
    {Difficulty::Easy, 0, 0.34, LevelSet::firstCurve, 21},
    {Difficulty::Medium, 0.15, 0.64, LevelSet::firstCurve, 23},
    {Difficulty::Hard, 0.36, 0.86, LevelSet::firstCurve, 25},
    {Difficulty::ExtraHard, 0.56, 0.98, LevelSet::firstCurve, 27},
};
constexpr int firstOldCurve = -2, oldListLength = 600;

void SavePacks(const std::string& folder, std::span<const FlowLevel> levels)
{
    std::size_t size = (levels.size() + LevelSet::numSections - 1) / LevelSet::numSections;
    for (int section = 0; section < LevelSet::numSections; ++section) {
        auto rest = levels.subspan(section * size);
        paths::SaveResource(folder, LevelSet().PackName(section),
                            WritePack(rest.first(std::min(size, rest.size()))));
    }
}

void SaveRanges(const std::string& folder, std::span<const float> difficulties)
{
    for (auto& course : courses)
        for (int curve = course.firstCurve; curve <= course.lastCurve; ++curve)
            paths::SaveResource(folder, LevelSet().RangesName(course.difficulty, curve),
                                WriteRanges(MakeCourse(difficulties, course, curve), LevelSet::rangeFormat));
}

// For each level number the first level of its range that suits it and has one solution.
Bytes MakeOldList(const Levels& levels, Course course, int curve)
{
    course.firstCurve = firstOldCurve;
    course.lastCurve = 2 * LevelSet::firstCurve;  // the lists are short, so even the last curve stays gentle
    Levels list;
    int id = 0;
    for (auto& range : MakeCourse(paths::DifficultiesOf(levels), course, curve, oldListLength)) {
        auto suits = [&](const FlowLevel& l) {
            return !l.isAlt &&
                   SizeOk(l.nPieces, l.height(), l.width(), int(list.size()), course.difficulty, false, {});
        };
        id = std::max<int>(id, range.pos);
        while (!suits(levels.at(id))) ++id;
        list.push_back(levels[id++]);
    }
    return WriteOldList(list);
}

void SaveOldLists(const std::string& folder, const Levels& levels)
{
    for (auto& course : std::span(courses).first(3))
        for (int curve = firstOldCurve; curve < LevelSet::firstCurve; ++curve)
            paths::SaveResource(folder, OldListName(course.difficulty, curve),
                                MakeOldList(levels, course, curve));
    for (int altEasyN : {0, 1})
        paths::SaveResource(folder, OldAltEasyListName(altEasyN),
                            MakeOldList(levels, courses[0], 4 + altEasyN));
}

void MakeAll(const std::string& folder)
{
    auto levels = paths::MakeSet<FlowLevel>(bands, scale, [](auto& band) { return MakeLevels(band, 1); });
    if (std::ssize(levels) != LevelSet::levelCount)
        throw std::logic_error("The bands don't add up to the set");
    SavePacks(folder, levels);
    SaveRanges(folder, paths::DifficultiesOf(levels));
    SaveOldLists(folder, levels);
}

}  // namespace
}  // namespace lumidor::flow

int main(int argc, char** argv)
{
    if (argc != 2) {
        std::fputs("Usage: make_flow_levels FOLDER\n", stderr);
        return 2;
    }
    lumidor::flow::MakeAll(argv[1]);
}
