/*
 * Names a game's level resources, turns level numbers and difficulties into places in the store
 * when the usual ones don't serve, and reports a search that ran off the end.
 */
#include "games/sorting/shared/level_store.h"

#include <cctype>

namespace lumidor::sorting {

std::string PackName(std::string_view gameId, int pack)
{
    return Format("{0}/levels_all_{1}", gameId, pack);
}

std::string RangesName(std::string_view gameId, int curve, Difficulty difficulty)
{
    std::string name = EnumName(difficulty);
    for (char& letter : name) letter = char(std::tolower(letter));
    return Format("{0}/levels_{1}_{2}", gameId, curve, name);
}

int FoldLevel(int level, int numLevels, int cycleAmount)
{
    // With 100 levels and a cycle of 20, level 105 becomes 80 + 5 % 20 = 85. If there are fewer
    // levels than one cycle, the number comes back unchanged, even past the end.
    if (level < numLevels || numLevels < cycleAmount) return level;
    return numLevels - cycleAmount + (level - numLevels) % cycleAmount;
}

void Choice::ReportEndOfStore(int storeSize, int numConsidered, int numCandidates) const
{
    if (level >= numLevels - 1 && numCandidates > 0)
        return Log::Warning(Format("Exceeded allLevels count:{0}, i:{1}, nCandidates:{2}, rangesSz:{3}",
                                   storeSize, numConsidered, numCandidates, numLevels));
    Enforce::Fail(
        Format("{0}.GetLevel({1}) - exceeded allLevels count:{2}, i:{3}, nCandidates:{4} / {5}, "
               "rangesSz:{6}, diff:{7}, dc:{8}",
               game, level, storeSize, numConsidered, numCandidates, target, numLevels, difficulty, curve));
}

Range SpareRange(int level, Difficulty difficulty, int storeSize)
{
    // For 6000 levels, difficulty value 2 and level 10 this is 2000 + 50. The level's part stops
    // growing at 5 * 300, a quarter of the store.
    int pos = storeSize / 6 * int(difficulty) + 5 * std::min(level, storeSize / 20);
    return {std::uint16_t(pos), 20, 0};
}

}  // namespace lumidor::sorting
