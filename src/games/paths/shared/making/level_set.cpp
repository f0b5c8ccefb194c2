/*
 * Turns a difficulty's part of the scale into ranges for its level numbers, and writes packed
 * resources.
 */
#include "games/paths/shared/making/level_set.h"

#include "foundation/save/brotli.h"
#include "gameframework/loaders/range_maker.h"

namespace lumidor::paths {

std::vector<Range> MakeCourse(std::span<const float> difficulties, const Course& course, int curve, int count)
{
    constexpr double slowestBend = 0.9, fastestBend = 0.6;
    constexpr int shortestMemory = 25, mostChoices = 140;

    // The share of levels below a point of the scale. For difficulties 0, 2, 4 and 10, half the
    // scale is 5, which gives 0.75. The list must be sorted and not empty.
    auto shareOfSet = [&](double shareOfScale) {
        auto at = std::ranges::lower_bound(difficulties, float(shareOfScale) * difficulties.back());
        return double(at - difficulties.begin()) / double(difficulties.size());
    };
    // 0 at the first curve and 1 at the last, so the two must differ.
    double speed = double(curve - course.firstCurve) / (course.lastCurve - course.firstCurve);
    RangeCurve shape{.count = count,
                     .from = shareOfSet(course.from),
                     .to = shareOfSet(course.to),
                     .bend = slowestBend + (fastestBend - slowestBend) * speed};
    // A level is out of reach before the chooser forgets it, even at the end, where the steps are shortest.
    double shortestStep = (shape.to - shape.from) * double(difficulties.size()) * shape.bend / count;
    // With 10000 levels, shares from 0.2 to 0.8, a bend of 0.7 and 1400 level numbers, the
    // shortest step is 3 levels, which gives 67 choices.
    shape.choices = std::min(mostChoices, int(shortestStep * shortestMemory * 0.9));
    return MakeRanges(difficulties, shape);
}

void SaveResource(const std::string& folder, const std::string& name, const Bytes& bytes)
{
    SaveToBrotliFile(folder + "/" + name + ".bytes", bytes);
}

}  // namespace lumidor::paths
