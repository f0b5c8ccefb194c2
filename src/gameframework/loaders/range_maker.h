// Makes the ranges of a game from its finished pack: the first level numbers play its easy levels, the last
// ones its hard ones, and a curve says how fast it goes.
//
// For the tools that make packs. `tools/levels/make_ranges.cpp` does the same from a list of difficulties.
#pragma once
#include "gameframework/loaders/level_ranges.h"

namespace lumidor {

struct RangeCurve {
    int count = 1500;         // of level numbers
    double from = 0, to = 1;  // where in the pack the first and the last one look, as shares of it
    double bend = 1;          // above 1 the start is slow, below 1 fast
    int choices = 100;        // how many levels each may choose from
};

// `difficulties` are those of the levels, in the order of the pack: none below the one before.
std::vector<Range> MakeRanges(std::span<const float> difficulties, const RangeCurve& curve);

}  // namespace lumidor
