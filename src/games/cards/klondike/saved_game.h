// A game in progress as a bit-packed text.
#pragma once
#include "gameframework/statistics/base_statistics.h"
#include "games/cards/klondike/round.h"

namespace lumidor::klondike {

// Without the score, which lies beside it.
std::string SerializeState(const Round& round);
// Throws unless the text is a position that can be played on, with an undo that fits it.
Round DeserializeState(const std::string& text, Difficulty difficulty);

// The extra record of the slot.
struct SavedScore : BaseStatistics {
    static constexpr int highest = 999999;  // anything above is damage

    int score = 0;
    LUMIDOR_RECORD(totalSuccesses, totalFails, score)
};

}  // namespace lumidor::klondike
