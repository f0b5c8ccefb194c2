// What freecell and spider report about their games.
#pragma once
#include "foundation/save/json.h"
#include "gameframework/statistics/base_statistics.h"
#include "gameframework/statistics/statistics.h"

namespace lumidor::cards {

// Turns a player's totals into labelled figures, and the effort of one game into fields of a Json.
// Playing time comes in milliseconds and is written in seconds, 90500 as 90.5; using the extra
// pile counts as one hint.
inline std::vector<Statistic> BoardStatistics(const BaseStatistics& statistics)
{
    return {{"Boards solved", statistics.totalSuccesses},
            {"Percentage success", statistics.PercentSuccessStr()}};
}

inline void TrackEffort(Json& inf, int numMoves, int numUndos, std::int64_t playingTimeMs, bool usedExtraPile)
{
    inf.Set("num_moves", numMoves);
    inf.Set("num_undos", numUndos);
    inf.Set("play_time_total", float(playingTimeMs) / 1000);
    inf.Set("num_hints_used", int(usedExtraPile));
}

}  // namespace lumidor::cards
