/*
 * Loads a game's ranges and remembers which levels were chosen. NewLevelLoader reads its memory in
 * the constructor and all ranges in one go. NewLevelLoader2 keeps the packed file and unpacks a
 * block when GetRange first needs it; its memory waits for LoadState, which counts the ranges and
 * so comes after LoadRangesNew. In both, NoteChosen adds a level and, when the model is used,
 * saves at once.
 */
#include "gameframework/loaders/new_level_loader.h"

#include <algorithm>

#include "foundation/log/timed_log.h"
#include "foundation/save/resource_loaders.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

// How many chosen levels are remembered, by the player's variant.
int SizeBy(int variant, const std::array<int, 5>& sizes)
{
    bool isKnown = variant >= 0 && variant < int(sizes.size());
    return isKnown ? sizes[variant] : 100;
}

// Turns whatever `load` throws into a report and false, so `load` should change members only after
// the steps that can fail.
template<class F>
bool Load(const LevelLoader& loader, const std::string& filename, F&& load)
{
    PrefixedLogWithTimer log("LoadRanges " + filename);
    try {
        load();
        return true;
    } catch (...) {
        Log::Error(Format("Error loading ranges from filename: {0} - msg:{1} (allRangesCount:{2})", filename,
                          Describe(std::current_exception()), loader.NumLevels()));
        Log::Exception();
        return false;
    }
}

}  // namespace

LevelLoader::LevelLoader(const LevelLoaderOptions& options, const ChosenLevels::Form& form)
    : diffCurve(options.diffCurve),
      diff(options.difficulty),
      useModel(options.useModel),
      prevChosenSizeAbValue(options.prevChosenSizeAbValue),
      prevChosenSize2AbValue(options.prevChosenSize2AbValue),
      prevChosen(options.modelKey, options.difficulty, form)
{}

void LevelLoader::NoteChosen(std::uint16_t level, int keepInList)
{
    prevChosen.Add(level);
    // Only the list is trimmed. Buckets are counted from the first id in memory, so dropping ids
    // at the front would shift what SaveLastBucket writes. The limit of 200 matters because
    // ReadIds takes a longer list as empty.
    if (prevChosenSize2AbValue < 0) prevChosen.KeepOnly(std::min(keepInList, 200));
    if (useModel) SaveState(true);
}

void LevelLoader::SaveState(bool enforceHaveSomething)
{
    if (enforceHaveSomething)
        Enforce::True(prevChosen.Current() != nullptr, "SaveState - no level was chosen");
    prevChosen.Save();
}

void LevelLoader::ResetProgressForDiff()
{
    prevChosen.Reset();
}

// --- all ranges at once -------------------------------------------------------------------------------

NewLevelLoader::NewLevelLoader(const LevelLoaderOptions& options)
    : LevelLoader(
          options,
          {.inBuckets = options.prevChosenSize2AbValue >= 0, .numPerPrevChosenBucket = 200, .prefix = "pc"})
{
    if (!useModel) return;
    // Without buckets, variants above 3 load the lists of all difficulties, so that Contains also
    // finds levels chosen in the others.
    if (prevChosenSize2AbValue >= 0)
        prevChosen.LoadBuckets(SizeBy(prevChosenSize2AbValue, {1000, 1500, 2000, 2500, 3000}));
    else
        prevChosen.LoadList(prevChosenSizeAbValue > 3);
}

bool NewLevelLoader::LoadRanges(const RangeFormat& format)
{
    std::string filename = GetRangesFilename();
    return Load(*this, filename, [&] {
        BinaryReader reader = LoadFromBrotliFileToBinaryReader(filename);
        // Assigned only after a complete read, so a failure keeps the old ranges.
        allRanges = ReadRanges(reader, format);
    });
}

// --- block by block -----------------------------------------------------------------------------------

NewLevelLoader2::NewLevelLoader2(const LevelLoaderOptions& options)
    : LevelLoader(
          options,
          {.inBuckets = options.prevChosenSize2AbValue >= 0, .numPerPrevChosenBucket = 100, .prefix = "pc2"})
{}

bool NewLevelLoader2::LoadRangesNew()
{
    std::string filename = GetRangesFilename();
    return Load(*this, filename, [&] {
        Bytes data = LoadBytes(filename);
        BinaryReader header(data);
        int count = header.ReadUInt16(),
            blocks = (count + RangeBlocks::numPerRangeBucket - 1) / RangeBlocks::numPerRangeBucket;
        // The header's size is where the first block starts. With one entry more than there are
        // blocks, block b runs from entry b to entry b + 1.
        std::vector<std::size_t> ends = {std::size_t(2 + 2 * blocks)};
        for (int i = 0; i < blocks; ++i) {
            ends.push_back(header.ReadUInt16());
            // `ends[i]` is the end before the one just added. GetRange cuts its spans by these
            // numbers without checking them again.
            if (ends.back() < ends[i] || ends.back() > data.size())
                throw std::out_of_range("A block ends outside the file");
        }
        // The members change together, after the checks; the new list also forgets blocks unpacked
        // from the former file.
        rawRangesData_ = std::move(data);
        rangesBucketStartIndexes_ = std::move(ends);
        allRanges_ = BucketedList<Range>(blocks, RangeBlocks::numPerRangeBucket, count);
    });
}

Range NewLevelLoader2::GetRange(int index, int numShortsAtStart)
{
    if (!Enforce::InRange(index, 0, NumLevels())) return {};
    int block = index / RangeBlocks::numPerRangeBucket;
    if (!allRanges_.LoadedBucket(block)) {
        std::size_t start = rangesBucketStartIndexes_[block], end = rangesBucketStartIndexes_[block + 1];
        BinaryReader reader = LoadFromBrotliCompressedBytesToBinaryReader(
            std::span(rawRangesData_).subspan(start, end - start));
        // Stored only once the whole block is read, so a block that throws is tried again at the
        // next call. After SetNumLevels has cut the list, reading stops at the cut.
        allRanges_.SetListForBucket(block, RangeBlocks::Read(reader, block * RangeBlocks::numPerRangeBucket,
                                                             NumLevels(), numShortsAtStart));
    }
    return allRanges_[index];
}

// In buckets, this has to run before the first NoteChosen: with the counters still at 0, a save
// would write over bucket 0.
void NewLevelLoader2::LoadState(int currentUncycledLevelN, int cycleAmount)
{
    if (!useModel || std::exchange(stateLoaded_, true)) return;
    if (prevChosenSize2AbValue < 0) return prevChosen.LoadList(true);
    // With 1000 ranges, level 1050 and a cycle of 200, this is 250 + 100 = 350; at level 300 it is
    // 0 + 100. The variant's size is the upper limit.
    int needed = std::max(0, currentUncycledLevelN + cycleAmount - NumLevels()) + 100;
    prevChosen.LoadBuckets(std::min(SizeBy(prevChosenSize2AbValue, {500, 600, 700, 800, 900}), needed));
}

}  // namespace lumidor
