// For each level number of a game, where in its pack the levels for it are looked for. The pack is sorted by
// difficulty, so a range is a place to start from and a difficulty at which to stop.
//
// There are two kinds of files. The plain one is a single Brotli stream. The other one comes in blocks of 600
// ranges, of which only those are unpacked that the player reaches.
#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "foundation/save/binary_stream.h"
#include "foundation/save/record.h"

namespace lumidor {

struct Range {
    std::uint16_t pos = 0;         // in the pack
    std::uint8_t nCandidates = 0;  // how many to choose from; 0 where `endDiff` tells the end
    float endDiff = 0;
    LUMIDOR_RECORD(pos, nCandidates, endDiff)
};

struct RangeFormat {
    bool doingNewWay = true;                // with `endDiff` instead of `nCandidates`
    bool usingHalfDeltasForEndDiff = true;  // of two bytes, each added to the one before
    bool usingDeltasForPos = true;          // of one byte, after the first few of two bytes
    int numShortsAtStart = 4;
};

std::vector<Range> ReadRanges(BinaryReader& reader, const RangeFormat& format);  // throws when damaged
Bytes WriteRanges(std::span<const Range> ranges, const RangeFormat& format);     // not packed yet

struct RangeBlocks {
    static constexpr int numPerRangeBucket = 600;
    // The ranges from `first` on; `count` is that of the file.
    static std::vector<Range> Read(BinaryReader& reader, int first, int count, int numShortsAtStart);
    static Bytes WriteFile(std::span<const Range> ranges, int numShortsAtStart);
};

}  // namespace lumidor
