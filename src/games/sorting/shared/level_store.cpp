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
    if (level < numLevels || numLevels < cycleAmount) return level;
    return numLevels - cycleAmount + (level - numLevels) % cycleAmount;
}

Range SpareRange(int level, Difficulty difficulty, int storeSize)
{
    int pos = storeSize / 6 * int(difficulty) + 5 * std::min(level, storeSize / 20);
    return {std::uint16_t(pos), 20, 0};
}

}  // namespace lumidor::sorting
