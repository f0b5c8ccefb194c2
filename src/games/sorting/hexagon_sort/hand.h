// Deals the stacks of the hand. They get more colourful as a game goes on.
#pragma once
#include <span>

#include "foundation/difficulty.h"
#include "games/sorting/hexagon_sort/stack.h"
#include "platform/base/random.h"

namespace lumidor::hexagon_sort {

constexpr int HAND_SIZE = 3;

// One stage of a game.
struct HexagonSortHandSettings {
    int HandCounter = 0;        // it applies after so many hands
    int BiggestType = 2;        // the last colour in use
    Vec2i NumberOfPiecesRange;  // in a stack: from x to below y
    // In percent. Three colours come with the chance Three / (100 - Two); the other stacks have two with the
    // chance Two / 100.
    int TwoColorsChance = 0, ThreeColorsChance = 0;
};

std::span<const HexagonSortHandSettings> HandSettingsFor(Difficulty difficulty);
const HexagonSortHandSettings& GetHandSettings(std::span<const HexagonSortHandSettings> stages,
                                               int handCount);
// Lets a new stage begin every `interval` hands.
void ChangeHandDifficultyRanges(std::span<HexagonSortHandSettings> stages, int interval);

std::vector<Pieces> DealHand(const HexagonSortHandSettings& stage, Random& random);

}  // namespace lumidor::hexagon_sort
