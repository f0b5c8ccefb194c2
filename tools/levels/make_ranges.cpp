// Makes the file that tells a game which part of its level pack suits which level number:
//
//     make_ranges FORMAT FILE [count=1500] [from=0] [to=1] [bend=1] [choices=100] < difficulties.txt
//
// FORMAT  steps   positions and difficulties as steps: fill, number sums
//         plain   whole positions, difficulties as steps: flow
//         floats  whole positions, whole difficulties: water sort
//         blocks  steps, in blocks that are unpacked one by one: ring sort
// from, to, bend and choices are those of RangeCurve in src/gameframework/loaders/range_maker.h. The input
// has the difficulty of each level, in the order of the pack, which is sorted by it. A tool that makes packs
// may call MakeRanges itself.
#include <fstream>
#include <iostream>
#include <iterator>
#include <map>

#include "foundation/save/brotli.h"
#include "foundation/text/texts.h"
#include "gameframework/loaders/range_maker.h"

namespace lumidor {
namespace {

const std::map<std::string, RangeFormat> formats = {
    {"steps", {}},
    {"plain", {.usingDeltasForPos = false}},
    {"floats", {.usingHalfDeltasForEndDiff = false, .usingDeltasForPos = false}},
};
constexpr int shortsInBlocks = 16;

RangeCurve ReadCurve(const std::vector<std::string>& words)
{
    RangeCurve curve;
    for (auto& word : words) {
        auto parts = Split(word, '=');
        auto value = parts.size() == 2 ? ParseNumber<double>(parts[1]) : std::nullopt;
        if (!value) throw std::invalid_argument("Expected NAME=NUMBER, not " + word);
        if (parts[0] == "count")
            curve.count = int(*value);
        else if (parts[0] == "from")
            curve.from = *value;
        else if (parts[0] == "to")
            curve.to = *value;
        else if (parts[0] == "bend")
            curve.bend = *value;
        else if (parts[0] == "choices")
            curve.choices = int(*value);
        else
            throw std::invalid_argument("Unknown option: " + parts[0]);
    }
    return curve;
}

void Make(const std::string& format, const std::string& file, const RangeCurve& curve)
{
    bool inBlocks = format == "blocks";
    if (!inBlocks && !formats.contains(format)) throw std::invalid_argument("Unknown format: " + format);
    std::vector<float> difficulties{std::istream_iterator<float>(std::cin), {}};
    auto ranges = MakeRanges(difficulties, curve);
    if (!inBlocks) return SaveToBrotliFile(file, WriteRanges(ranges, formats.at(format)));
    Bytes bytes = RangeBlocks::WriteFile(ranges, shortsInBlocks);
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
}

}  // namespace
}  // namespace lumidor

int main(int count, char** words)
{
    using namespace lumidor;
    if (count < 3) return std::cerr << "make_ranges FORMAT FILE [OPTION=VALUE]... < difficulties.txt\n", 2;
    try {
        Make(words[1], words[2], ReadCurve({words + 3, words + count}));
    } catch (const std::exception& failure) {
        return std::cerr << "make_ranges: " << failure.what() << "\n", 1;
    }
}
