// The base of what chooses a game's next level from a large pack: one that suits the level number, and that
// is unlike the levels of late.
//
// A game derives from one of the two loaders below and reads its own pack. For each level it gathers
// candidates from the range's `pos` on, leaves out those that `prevChosen` contains, and tells by
// `NoteChosen` what it took.
#pragma once
#include "gameframework/loaders/bucketed_list.h"
#include "gameframework/loaders/chosen_levels.h"
#include "gameframework/loaders/level_ranges.h"

namespace lumidor {

struct LevelLoaderOptions {
    std::string modelKey;  // of what is remembered, such as "fill_prevChosen"
    int diffCurve = 0;
    Difficulty difficulty = Difficulty::Medium;
    bool useModel = true;  // false: nothing is stored, as in tools
    // The player's variants of how much is remembered, -1 where unset. With the second all levels are kept,
    // in buckets.
    int prevChosenSizeAbValue = -1, prevChosenSize2AbValue = -1;
};

class LevelLoader {
public:
    virtual ~LevelLoader() = default;

    int DiffCurve() const
    {
        return diffCurve;
    }  // how fast the levels get harder; the game names its files by it
    virtual int NumLevels() const = 0;
    void ResetProgressForDiff();

protected:
    LevelLoader(const LevelLoaderOptions& options, const ChosenLevels::Form& form);

    // The resource with the ranges. Asked for anew whenever they are loaded.
    virtual std::string GetRangesFilename() const = 0;
    // A list forgets all but the last so many, 200 at the most.
    void NoteChosen(std::uint16_t level, int keepInList = 200);
    void SaveState(bool enforceHaveSomething);
    std::optional<std::uint16_t> GetPrevLevel() const { return prevChosen.FromBack(0); }
    std::optional<std::uint16_t> GetPrevPrevLevel() const { return prevChosen.FromBack(1); }
    const ChosenLevels::Ids* GetLastChosenListForCurDiff() const { return prevChosen.Current(); }

    int diffCurve;
    Difficulty diff;
    bool useModel;
    int prevChosenSizeAbValue, prevChosenSize2AbValue;
    ChosenLevels prevChosen;
};

// Reads all ranges at once.
class NewLevelLoader : public LevelLoader {
public:
    explicit NewLevelLoader(const LevelLoaderOptions& options);
    int NumLevels() const override { return int(allRanges.size()); }

protected:
    // False, with a report, when the file can't be read. The ranges then stay as they were.
    bool LoadRanges(const RangeFormat& format);

    std::vector<Range> allRanges;  // by level number
};

// Unpacks only the ranges that the player reaches, and reads what was chosen when first asked.
class NewLevelLoader2 : public LevelLoader {
public:
    explicit NewLevelLoader2(const LevelLoaderOptions& options);
    int NumLevels() const override { return allRanges_.Count(); }

protected:
    bool LoadRangesNew();
    void SetNumLevels(int count) { allRanges_.SetCount(count); }  // to cut the list short
    // An empty one, with a report, outside the list. Throws when its block is damaged.
    Range GetRange(int index, int numShortsAtStart);
    // Does something only at the first call. A player who has played more levels than there are ranges needs
    // a longer memory.
    void LoadState(int currentUncycledLevelN, int cycleAmount);

private:
    std::vector<std::uint8_t> rawRangesData_;
    std::vector<std::size_t> rangesBucketStartIndexes_;  // and where the last block ends
    BucketedList<Range> allRanges_;
    bool stateLoaded_ = false;
};

}  // namespace lumidor
