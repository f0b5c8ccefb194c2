// What the two level makers share: how levels of many widths become one set, and its difficulty curves.
//
// Each width has a band of the difficulty scale, over which its levels are spread by their hardness. The
// bands overlap, so that a large easy board stands beside a small tricky one and the chooser has sizes to
// choose from.
#pragma once
#include <algorithm>
#include <cstdio>
#include <span>
#include <string>
#include <vector>

#include "foundation/difficulty.h"
#include "gameframework/loaders/level_ranges.h"

namespace lumidor::paths {

struct Band {
    int width, count;
    double from, to;  // shares of the scale
};

template<class Level>
struct Rated {
    Level level;
    double hardness;  // comparable among levels of one width
};

// `make(band)` gives the band's levels. The set is sorted by difficulty, which goes from 0 to `scale`.
template<class Level, class Make>
std::vector<Level> MakeSet(std::span<const Band> bands, double scale, Make make)
{
    std::vector<Level> set;
    for (auto& band : bands) {
        std::vector<Rated<Level>> rated = make(band);
        std::ranges::stable_sort(rated, {}, &Rated<Level>::hardness);
        for (int rank = 0; auto& [level, hardness] : rated) {
            double share = band.from + (band.to - band.from) * rank++ / band.count;
            level.difficulty = decltype(level.difficulty)(share * scale);
            set.push_back(std::move(level));
        }
        std::printf("width %d: %zu levels\n", band.width, rated.size());
        std::fflush(stdout);
    }
    std::ranges::stable_sort(set, {}, &Level::difficulty);
    return set;
}

// The part of the scale that a difficulty covers.
struct Course {
    Difficulty difficulty;
    double from, to;
    int firstCurve, lastCurve;  // a higher curve gets hard sooner
};

// `difficulties` are those of the set, and `count` is the number of level numbers.
std::vector<Range> MakeCourse(std::span<const float> difficulties, const Course& course, int curve,
                              int count = 1400);

template<class Level>
std::vector<float> DifficultiesOf(const std::vector<Level>& set)
{
    std::vector<float> difficulties;
    for (auto& level : set) difficulties.push_back(float(level.difficulty));
    return difficulties;
}

// Packs the bytes into the file that becomes the resource of that name.
void SaveResource(const std::string& folder, const std::string& name, const Bytes& bytes);

}  // namespace lumidor::paths
