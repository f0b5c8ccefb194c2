// A game in progress, as data and as the bit-packed text that is stored.
#pragma once
#include <string>

#include "foundation/save/record.h"
#include "games/blocks/block_burst/model/grid.h"
#include "games/blocks/block_burst/search/deal_odds.h"

namespace lumidor::block_burst {

constexpr int handSize = 3;
constexpr int UNDO_DEPT_LIMIT = 5;

// One drop that can be taken back.
struct UndoData {
    int blockOptionIndex = 0, blockId = 0, blockColorIndex = 0;
    int scoreDelta = 0;
    Cells blastedPositions;
    std::vector<Vec2i> droppedPositions;
    int currentComboLevel = 0, dropsSinceCombo = 0;  // before it
};

struct BlockBurstLoadedBlockOptionData {
    int index, id, colorIndex;
};

struct BlockBurstLoadedData {
    Cells cells;
    std::vector<BlockBurstLoadedBlockOptionData> blockOptions;
    std::int64_t currentScore = 0;
    bool isComboActive = false;
    int currentCombo = 0, dropsSinceCombo = 0, totalRowColsEver = 0;
    int turnsSinceRevive = longAgo, turnsSinceRefresh = longAgo;
    bool isInHammerMode = false, isPerformingHint = false;
    std::vector<UndoData> undoData;  // oldest first
    int freeRefreshCount = 0, freeHammerCount = 0, freeUndoCount = 0, freeHintCount = 0;

    bool IsValidData() const;
};

// Kept from game to game: each of these powers is free until it has been tried once.
struct PersistentData {
    bool usedFreeSampleRefresh = false, usedFreeSampleHammer = false, usedFreeSampleHint = false;
    LUMIDOR_RECORD(usedFreeSampleRefresh, usedFreeSampleHammer, usedFreeSampleHint)
};

std::string SerializeState(BlockBurstLoadedData data);
BlockBurstLoadedData DeserializeState(const std::string& text);  // throws when it is damaged

// For tutorials and tests. Rows from the top, with a colour's digit or "." for each square, and white space
// between them; fewer than eight are the lowest ones.
Cells CellsOf(std::string_view rows);
std::string ToString(const BlockBurstGrid& grid);

}  // namespace lumidor::block_burst
