/*
 * Keeps the counters for solved levels and free hints, maps level numbers past the last level onto
 * a window of late levels, and packs paths into saved games. CycledLevel leaves the saved counter
 * as it is and returns only the number to play.
 */
#include "games/paths/shared/progress.h"

#include "foundation/log/log.h"
#include "foundation/save/require.h"
#include "gameframework/widgets/powerup_count_handler.h"

namespace lumidor::paths {

bool Progress::NextLevel(bool hintEveryMaxAdd)
{
    ++level;
    // CheckCounters lets 0 pass, so a loaded save can bring it here; it is replaced before
    // GiftFreeUse works with it.
    if (currentExtraHintEvery == 0) {
        currentExtraHintEvery = Settings::extraHintEveryInitial;
        Log::Error(Format("NextLevel - Setting CurrentExtraHintEvery to initial value {0}, as was 0",
                          currentExtraHintEvery));
    }
    return GiftFreeUse(numHintsRemaining, numSolvedSinceLastHintGift, currentExtraHintEvery,
                       Settings::extraHintEveryMax + hintEveryMaxAdd);
}

void Progress::CheckCounters() const
{
    constexpr int most = 10'000'000;
    for (int counter :
         {level, numHintsRemaining, hintsUsed, numSolvedSinceLastHintGift, currentExtraHintEvery})
        Require(counter >= 0 && counter <= most, "A saved counter is out of range");
}

std::string Progress::ToString() const
{
    return Format("level {0}, hints {1}, used {2}, gift {3} of {4}", level + 1, numHintsRemaining, hintsUsed,
                  numSolvedSinceLastHintGift, currentExtraHintEvery);
}

int Repeat::Of(int numLevels) const
{
    // With {350, 2.5}, 1000 levels give 400, cut to 350, and 500 levels give 200, raised to 250. A
    // divisor needs a `most` of at least 250, because std::clamp requires ordered bounds.
    return divisor == 0 ? most : std::clamp(int(numLevels / divisor), 250, most);
}

int CycledLevel(int level, int numLevels, Repeat repeat, std::string_view endOfLogLine)
{
    if (level < numLevels) return level;
    int size = repeat.Of(numLevels);
    int cycled = numLevels - size + (level - numLevels) % size;
    Log::Warning(
        Format("Passed end of levels, so cycling back through previously solved levels - "
               "level#:{0} --> l:{1} (levelsSz:{2}, repeatLast:{3}{4}",
               level, cycled, numLevels, size, endOfLogLine));
    Enforce::GreaterThan(cycled, 200);
    return cycled;
}

void WritePath(Base64Writer& writer, const Path& path)
{
    writer.Add(path.size(), 8);
    for (Vec2i cell : path) {
        writer.Add(cell.x, 4);
        writer.Add(cell.y, 4);
    }
}

Path ReadPath(Base64Reader& reader)
{
    Path path(reader.ReadInt(8));
    // A braced list is evaluated from left to right, so x is read before y, as WritePath wrote
    // them.
    for (Vec2i& cell : path) cell = {reader.ReadInt(4), reader.ReadInt(4)};
    return path;
}

}  // namespace lumidor::paths
