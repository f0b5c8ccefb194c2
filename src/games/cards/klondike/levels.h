// How often each numbered deal is won, and the choice of the next one.
#pragma once
#include <optional>
#include <span>
#include <vector>

#include "foundation/difficulty.h"
#include "foundation/save/binary_stream.h"
#include "games/cards/klondike/variants.h"
#include "games/cards/shared/solitaire/deal_history.h"

namespace lumidor::klondike {

struct SolitaireLevels {
    static constexpr int alwaysWon = 65534, unusable = -1;
    std::vector<int> levels;  // for each deal its share of won games, of `alwaysWon`

    static std::optional<SolitaireLevels> Load(Difficulty difficulty);  // logs why there is none
    Bytes Save() const;
    std::string LoadedLevelSuccessPerc(int level) const;  // "12.500%"; "-1" for a deal without a number
};

// The least share of won games that a deal needs. `ab` holds the game's A/B values.
float Threshold(Difficulty difficulty, std::span<const int> ab);

// The number of the next deal, noted in the history; none without a level file.
std::optional<int> LoadRandomLevel(Difficulty difficulty, std::span<const int> ab,
                                   cards::DealHistory& history);

}  // namespace lumidor::klondike
