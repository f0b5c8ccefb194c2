// Gives the level for a level number: chosen from the set, or for the curves up to 3 the next of an older
// list.
#pragma once
#include "games/paths/flow/level_pack.h"
#include "games/paths/flow/level_scores.h"
#include "games/paths/shared/level_chooser.h"

namespace lumidor::flow {

class FlowLevelLoader : public paths::LevelChooser<FlowLevel> {
public:
    struct Options {
        int difficultyCurve = LevelSet::firstCurve;
        Difficulty difficulty = Difficulty::Easy;
        bool useModel = true;
        std::optional<int> limitLevelCount;
        int prevChosenSizeAbValue = -1;
        bool altEasy = true;  // Easy plays the older list `altEasyN` instead of its curve's
        int altEasyN = 1;
        int altDiffN = 4;
        friend bool operator==(const Options&, const Options&) = default;
    };
    const Options options;

    explicit FlowLevelLoader(const Options& options);

    int NumLevels() const override;
    // For a level number below NumLevels. Throws when no level can be read.
    const FlowLevel& GetLevel(int level, const LevelPreferences& preferences);

    static std::pair<int, int> GetMinMaxCandidatesForNewWay(Difficulty diff, int level);

private:
    static std::vector<FlowLevel> LoadLevelsOld(const Options& options);  // none, with a report, on failure
    std::string GetRangesFilename() const override { return set_.RangesName(diff, diffCurve); }
    std::vector<FlowLevel> ReadSection(int section) const override;

    LevelSet set_;
    std::vector<FlowLevel> oldLevels_;
};

}  // namespace lumidor::flow
