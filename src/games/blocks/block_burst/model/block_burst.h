// One game: the board, the hand of three, score and combo, and what the four powers do to them.
#pragma once
#include "games/blocks/block_burst/model/saved_game.h"
#include "games/blocks/block_burst/model/variants.h"
#include "games/blocks/block_burst/search/block_burst_logic.h"

namespace lumidor::block_burst {

using Hand = std::array<std::optional<BlockBurstBlock>, handSize>;

struct HintData {
    int handIndex;
    Vec2i gridPosition;
};

// What a drop earned by clearing lines.
struct Bonus {
    int points, lines;
    Vec2i focusPosition;
    bool boardCleared;
    bool isComboActive;
    int comboLevel;
};

int CalculateComboScore(int lines, int bonusLevel);

class BlockBurst {
public:
    explicit BlockBurst(Difficulty difficulty = Difficulty::Medium, Variants variants = Variants());

    Event<const Hand&> OnBlockOptionsCreated;  // the slots that got a new block
    Event<int> OnBlockOptionUsed;              // a slot that lost its block
    Event<> OnClearAllBlockOptions;
    Event<std::int64_t> OnScoreSet;    // at the start of a game
    Event<std::int64_t> OnScoreAdded;  // negative for an undo
    Event<const Bonus&> OnBonusScore;
    Event<> OnGameComplete;

    BlockBurstGrid grid;
    Hand currentBlockOptions;
    std::int64_t score = 0;
    // The lines of the running combo. It counts from its second clear on, and ends with three drops that
    // clear nothing.
    int CurrentComboLevel = 0, DropsSinceCombo = 0;
    bool IsComboActive = false;
    int TotalRowColsEver = 0;
    int TurnsSinceRevive = longAgo, TurnsSinceRefresh = longAgo;  // in hands
    std::string DebugInfoAlt;                                     // of the last deal by search

    void InitializeFresh();
    void InitializeFromLoadedData(const BlockBurstLoadedData& data);
    BlockBurstLoadedData GetData() const;  // without what the controller knows of the powers

    bool TryDrop(int slot, Vec2i gridPos);
    void CheckBlockOptionsEndGameCondition();  // deals when the hand is empty
    bool HasMove() const;
    bool HasCellsPlaced() const { return !grid.IsEmpty(); }
    int NumBlocksInHand() const;

    // --- powers. Only drops can be undone, and none that came before another power ---------------------
    bool IsUndoActive() const { return !UndoDataLinkList_.empty(); }
    void PerformUndo();
    void Refresh();
    void Revive();
    Cells TryHammerAt(Vec2i gridPos, HammerMode mode);  // what it destroyed
    std::optional<HintData> GetHintPlay();              // nothing when the whole hand can't be placed
    bool WouldUndoHelpHint();

private:
    void LoadGrid(const BlockBurstLoadedData& data);
    void LoadBlockOptions(const BlockBurstLoadedData& data);
    void LoadBonusInfo(const BlockBurstLoadedData& data);
    void LoadUndo(const BlockBurstLoadedData& data);
    std::vector<BlockBurstLoadedBlockOptionData> GetCurrentBlockOptionsData() const;

    int ScoreLines(const Drop& drop);
    void AddScore(std::int64_t points);
    void AddUndo(UndoData undo);
    void ClearAllUndoList() { UndoDataLinkList_.clear(); }
    void ClearAllBlockOptions();
    void EmptySlot(int slot);
    void GiveBlocks(const Hand& blocks);
    void GenerateNewBlockOptions(bool forceDroppable);
    BlockIds GetNewBlocks(bool forceDroppable);
    BlockIds GetNewBlocksWithAltVersion(bool isRefreshOrRevive);

    Difficulty difficulty_;
    Variants variants_;
    BlockBurstLogic altBlockSelectionLogic_;
    std::vector<UndoData> UndoDataLinkList_;  // oldest first
};

}  // namespace lumidor::block_burst
