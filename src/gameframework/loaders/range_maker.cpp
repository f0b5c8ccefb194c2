#include "gameframework/loaders/range_maker.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace lumidor {

std::vector<Range> MakeRanges(std::span<const float> difficulties, const RangeCurve& curve)
{
    int levels = int(difficulties.size());
    if (levels < 1 || levels > 0x10000) throw std::out_of_range("A pack has 1 to 65,536 levels");
    if (!std::is_sorted(difficulties.begin(), difficulties.end()))
        throw std::invalid_argument("The pack must be sorted by difficulty");
    constexpr int longestStep = 255;  // a position is stored as the step from the one before, in a byte
    std::vector<Range> ranges;
    int last =
        levels - std::min(levels, curve.choices);  // the last place from which there is enough to choose
    for (int i = 0; i < curve.count; ++i) {
        double progress = std::pow(double(i) / std::max(1, curve.count - 1), curve.bend);
        int pos = int(std::lround(last * (curve.from + (curve.to - curve.from) * progress)));
        if (!ranges.empty()) pos = std::clamp(pos, int(ranges.back().pos), ranges.back().pos + longestStep);
        int end = std::min(pos + curve.choices, levels) - 1;
        ranges.push_back({std::uint16_t(pos), std::uint8_t(std::min(curve.choices, 255)), difficulties[end]});
    }
    return ranges;
}

}  // namespace lumidor
