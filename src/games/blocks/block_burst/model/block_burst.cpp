/*
 * Runs the rules of one game on top of the grid and reports changes through events. A drop goes
 * through TryDrop: the grid places the block and bursts lines, ScoreLines updates the combo, the
 * drop is recorded for undo, and an empty hand is refilled before the check for the end. Hands
 * come from the basic generator or from the search, depending on the variant. Refresh, Revive and
 * a hammer hit clear the undo list, since its entries fit just the board and hand that their drops
 * left behind.
 */
#include "games/blocks/block_burst/model/block_burst.h"

#include <algorithm>

#include "collections/list_extensions.h"
#include "foundation/log/log.h"

namespace lumidor::block_burst {
namespace {

constexpr int pointsForEmptyBoard = 300;
constexpr int dropsThatComboSurvives = 2;

using BlocksConfigData::MakeBlock;

// Empty slots are left out, so a position in the result is not a slot number.
std::vector<const Block*> ShapesOf(const Hand& hand)
{
    std::vector<const Block*> shapes;
    for (auto& block : hand)
        if (block) shapes.push_back(&GetBlockForIndex(block->Id));
    return shapes;
}

bool AnyFits(const Hand& hand, const BlockBurstGrid& grid)
{
    return std::ranges::any_of(
        hand, [&](auto& block) { return block && grid.CanDropABlockOptionSomewhere(*block); });
}

// The two lists share no square, because the grid doesn't list dropped squares as blasted. Dropped
// squares that burst themselves are gone already, and DestroyCells passes over them.
void TakeBack(const UndoData& undo, BlockBurstGrid& grid)
{
    grid.Restore(undo.blastedPositions);
    grid.DestroyCells(undo.droppedPositions);
}

}  // namespace

// The level multiplies the base: two lines at level 3 give 20 * (1 + 3) = 80. The table ends at
// six lines; a count outside it is logged and earns nothing.
int CalculateComboScore(int lines, int bonusLevel)
{
    constexpr int base[] = {0, 10, 20, 60, 120, 240, 480};
    if (lines >= 0 && lines < int(std::size(base))) return base[lines] * (1 + bonusLevel);
    Log::Error(Format("Unexpected number of rows+cols completed {0}", lines));
    return 0;
}

BlockBurst::BlockBurst(Difficulty difficulty, Variants variants)
    : difficulty_(difficulty), variants_(variants)
{}

// --- starting -----------------------------------------------------------------------------------------

void BlockBurst::InitializeFresh()
{
    // Default data has no blocks in hand, which makes LoadBlockOptions deal the first one.
    InitializeFromLoadedData({});
}

void BlockBurst::InitializeFromLoadedData(const BlockBurstLoadedData& data)
{
    LoadGrid(data);
    LoadBonusInfo(data);
    LoadUndo(data);
    score = data.currentScore;
    OnScoreSet(score);
    LoadBlockOptions(data);  // last: a new hand depends on all of the above
}

void BlockBurst::LoadGrid(const BlockBurstLoadedData& data)
{
    // Restore skips squares that are taken, so cells of an earlier game would otherwise win over
    // the loaded ones.
    grid.Clear();
    grid.Restore(data.cells);
}

void BlockBurst::LoadBonusInfo(const BlockBurstLoadedData& data)
{
    CurrentComboLevel = data.currentCombo;
    DropsSinceCombo = data.dropsSinceCombo;
    IsComboActive = data.isComboActive;
    TotalRowColsEver = data.totalRowColsEver;
}

void BlockBurst::LoadUndo(const BlockBurstLoadedData& data)
{
    ClearAllUndoList();
    // Going through AddUndo applies the depth limit to loaded entries too; the oldest fall out
    // first.
    for (auto& undo : data.undoData) AddUndo(undo);
}

void BlockBurst::LoadBlockOptions(const BlockBurstLoadedData& data)
{
    ClearAllBlockOptions();
    // Both counts must be set before a deal, which reads them and then raises them. A saved hand
    // comes back without raising them.
    TurnsSinceRevive = data.turnsSinceRevive;
    TurnsSinceRefresh = data.turnsSinceRefresh;
    Hand hand;
    // A slot outside the hand or an unknown id throws here, before any block is given out.
    for (auto [slot, id, colorIndex] : data.blockOptions) hand.at(slot) = MakeBlock(id, colorIndex);
    if (data.blockOptions.empty())
        GenerateNewBlockOptions(false);
    else
        GiveBlocks(hand);
}

BlockBurstLoadedData BlockBurst::GetData() const
{
    return {.cells = grid.GridCells(),
            .blockOptions = GetCurrentBlockOptionsData(),
            .currentScore = score,
            .isComboActive = IsComboActive,
            .currentCombo = CurrentComboLevel,
            .dropsSinceCombo = DropsSinceCombo,
            .totalRowColsEver = TotalRowColsEver,
            .turnsSinceRevive = TurnsSinceRevive,
            .turnsSinceRefresh = TurnsSinceRefresh,
            .undoData = UndoDataLinkList_};
}

// Each entry carries its slot, so a half-used hand comes back with its gaps in place.
std::vector<BlockBurstLoadedBlockOptionData> BlockBurst::GetCurrentBlockOptionsData() const
{
    std::vector<BlockBurstLoadedBlockOptionData> data;
    for (int slot = 0; slot < handSize; ++slot)
        if (auto& block = currentBlockOptions[slot]) data.push_back({slot, block->Id, block->ColorIndex});
    return data;
}

// --- a drop -------------------------------------------------------------------------------------------

bool BlockBurst::TryDrop(int slot, Vec2i gridPos)
{
    // This is a copy, because EmptySlot clears the slot while the undo entry still needs the
    // block's id and colour.
    auto block = currentBlockOptions.at(slot);
    auto drop = block ? grid.TryDropAt(gridPos, *block) : std::nullopt;
    if (!drop) return false;
    EmptySlot(slot);

    // The combo values must be recorded before ScoreLines changes them, or an undo would bring
    // back the wrong level.
    UndoData undo{.blockOptionIndex = slot,
                  .blockId = block->Id,
                  .blockColorIndex = block->ColorIndex,
                  .blastedPositions = drop->blastedPositions,
                  .droppedPositions = drop->droppedPositions,
                  .currentComboLevel = CurrentComboLevel,
                  .dropsSinceCombo = DropsSinceCombo};
    // One point for each square, plus the lines: four squares that complete two lines outside a
    // combo earn 4 + 20 = 24.
    undo.scoreDelta = int(drop->droppedPositions.size()) + ScoreLines(*drop);
    AddScore(undo.scoreDelta);
    AddUndo(std::move(undo));
    CheckBlockOptionsEndGameCondition();
    return true;
}

int BlockBurst::ScoreLines(const Drop& drop)
{
    int lines = drop.lines.Count();
    if (lines == 0) {
        // After a clear the count is 0. Two drops without a line raise it to 1 and 2, and the
        // third finds 2 and ends the combo. The count then stays at 2 until the next clear.
        if (DropsSinceCombo == dropsThatComboSurvives)
            CurrentComboLevel = 0;
        else
            ++DropsSinceCombo;
        IsComboActive = CurrentComboLevel != 0;
        return 0;
    }
    // This looks at the level before the new lines are added, so a first clear of two lines scores
    // without a bonus and leaves level 2. A single line after it makes level 3 and scores 10 * (1
    // + 3) = 40.
    IsComboActive = CurrentComboLevel != 0;
    CurrentComboLevel += lines;
    DropsSinceCombo = 0;
    TotalRowColsEver += lines;
    int points = CalculateComboScore(lines, IsComboActive ? CurrentComboLevel : 0);
    // The grid has burst its lines by now. The 300 points are added after the multiplication, so
    // the combo doesn't raise them.
    if (grid.IsEmpty()) points += pointsForEmptyBoard;
    // Listeners hear of the bonus before its points are in the score; AddScore follows in TryDrop.
    OnBonusScore({points, lines, drop.focusPosition, grid.IsEmpty(), IsComboActive, CurrentComboLevel});
    return points;
}

void BlockBurst::AddScore(std::int64_t points)
{
    score += points;
    OnScoreAdded(points);
}

void BlockBurst::AddUndo(UndoData undo)
{
    UndoDataLinkList_.push_back(std::move(undo));
    if (int(UndoDataLinkList_.size()) > UNDO_DEPT_LIMIT) RemoveFirst(UndoDataLinkList_);
}

void BlockBurst::CheckBlockOptionsEndGameCondition()
{
    // The deal must come first: an empty hand has no move, and the game would end after each third
    // block.
    if (NumBlocksInHand() == 0) GenerateNewBlockOptions(false);
    if (!HasMove()) OnGameComplete();
}

bool BlockBurst::HasMove() const
{
    return AnyFits(currentBlockOptions, grid);
}

// --- the hand -----------------------------------------------------------------------------------------

int BlockBurst::NumBlocksInHand() const
{
    return int(ShapesOf(currentBlockOptions).size());
}

void BlockBurst::ClearAllBlockOptions()
{
    currentBlockOptions = {};
    OnClearAllBlockOptions();
}

void BlockBurst::EmptySlot(int slot)
{
    currentBlockOptions[slot].reset();
    OnBlockOptionUsed(slot);
}

// Empty entries leave their slots alone, so an undo can return one block beside those still in
// hand.
void BlockBurst::GiveBlocks(const Hand& blocks)
{
    for (int slot = 0; slot < handSize; ++slot)
        if (blocks[slot]) currentBlockOptions[slot] = blocks[slot];
    OnBlockOptionsCreated(blocks);
}

void BlockBurst::GenerateNewBlockOptions(bool forceDroppable)
{
    auto colors = BlocksConfigData::Get3UniqueRandomColorIndex();
    // The dealer sees the turn counts as they were before this hand; they go up further down. The
    // counts stop at longAgo.
    auto ids = GetNewBlocks(forceDroppable);
    Hand hand;
    for (int slot = 0; slot < handSize; ++slot) hand[slot] = MakeBlock(ids[slot], colors[slot]);
    // The player has paid for this hand, so it must leave a move.
    if (forceDroppable && !AnyFits(hand, grid))
        hand[0] = MakeBlock(BlocksConfigData::singleSquare, colors[0]);
    TurnsSinceRevive = std::min(TurnsSinceRevive + 1, longAgo);
    TurnsSinceRefresh = std::min(TurnsSinceRefresh + 1, longAgo);
    GiveBlocks(hand);
}

BlockIds BlockBurst::GetNewBlocks(bool forceDroppable)
{
    // The search takes the wish for a playable hand as part of its situation. Without it, that
    // wish selects between the two dealers of the basic generator.
    if (variants_.BlockSelectionLogicABValue() == BlockSelectionLogic::thandrel)
        return GetNewBlocksWithAltVersion(forceDroppable);
    if (forceDroppable) return GetRandomDropableBlocks(grid);
    return GetNewBlocksForDificulty(grid, score, variants_.GetGameDifficultyParameters(difficulty_));
}

BlockIds BlockBurst::GetNewBlocksWithAltVersion(bool isRefreshOrRevive)
{
    DealSituation situation{difficulty_, TotalRowColsEver, isRefreshOrRevive, TurnsSinceRevive,
                            TurnsSinceRefresh};
    auto hand =
        altBlockSelectionLogic_.GetNextBlocks(grid.GetBoard(), situation, variants_.Tuning(difficulty_));
    DebugInfoAlt = Format("{0} lc:{1} f:{2} l:{3}", difficulty_, TotalRowColsEver, hand.resultInf.NumFits,
                          hand.resultInf.NumLines);
    return {hand.blocks[0]->index, hand.blocks[1]->index, hand.blocks[2]->index};
}

// --- powers -------------------------------------------------------------------------------------------

void BlockBurst::PerformUndo()
{
    if (!IsUndoActive()) return;
    auto undo = RemoveLast(UndoDataLinkList_);
    // A drop empties its slot, and within a hand nothing fills it again. If it is full, a new hand
    // was dealt after the drop.
    bool wasLastOfHand = currentBlockOptions[undo.blockOptionIndex].has_value();
    if (wasLastOfHand) {  // the hand dealt after it goes
        // This has to come before GiveBlocks, or the returned block would be cleared along with
        // the new hand.
        ClearAllBlockOptions();
        TurnsSinceRevive = std::max(TurnsSinceRevive - 1, 0);
        TurnsSinceRefresh = std::max(TurnsSinceRefresh - 1, 0);
    }
    Hand returned;
    returned[undo.blockOptionIndex] = MakeBlock(undo.blockId, undo.blockColorIndex);
    GiveBlocks(returned);
    TakeBack(undo, grid);

    CurrentComboLevel = undo.currentComboLevel;
    DropsSinceCombo = undo.dropsSinceCombo;
    if (CurrentComboLevel == 0) IsComboActive = false;
    AddScore(-undo.scoreDelta);
}

void BlockBurst::Refresh()
{
    // Set before the deal, so the dealer sees 0; the deal itself then makes it 1. The full hand
    // replaces what was left in the slots.
    TurnsSinceRefresh = 0;
    GenerateNewBlockOptions(true);
    --TurnsSinceRevive;  // this hand doesn't count for it
    ClearAllUndoList();
}

void BlockBurst::Revive()
{
    TurnsSinceRevive = 0;
    GenerateNewBlockOptions(true);
    ClearAllUndoList();
}

// An empty square gives an empty result and leaves the undo list as it was. Otherwise the mode
// decides between one cell and all cells of its colour. No score is given.
Cells BlockBurst::TryHammerAt(Vec2i gridPos, HammerMode mode)
{
    auto color = grid.ColorAt(gridPos);
    if (!color) return {};
    Cells hit = grid.GridCells();
    std::erase_if(hit, [&](auto& cell) {
        return mode == HammerMode::color ? cell.ColorIndex != *color : cell.GridPosition != gridPos;
    });
    grid.DestroyCells(Map(hit, [](auto& cell, int) { return cell.GridPosition; }));
    ClearAllUndoList();
    return hit;
}

std::optional<HintData> BlockBurst::GetHintPlay()
{
    auto move = altBlockSelectionLogic_.GetBestMoveChoice(grid.GetBoard(), ShapesOf(currentBlockOptions));
    if (!move) return {};
    int slot =
        IndexOf(currentBlockOptions, [&](auto& block) { return block && block->Id == move->block->index; });
    // The search counts rows from the top and names the corner of the bounding box; the board
    // wants the anchor with y upward. A move to {2, 3} has its corner at {2, 4}, and with a
    // TopLeftDelta of {-1, 1} the anchor goes to {3, 3}.
    Vec2i topLeft{move->pos.x, BlockBurstGrid::Height - 1 - move->pos.y};
    return HintData{slot, topLeft - currentBlockOptions[slot]->TopLeftDelta};
}

bool BlockBurst::WouldUndoHelpHint()
{
    // With a full hand an undo would take away that hand, and with an empty one there is nothing
    // to hint at.
    if (!IsUndoActive() || NumBlocksInHand() == 0 || NumBlocksInHand() == handSize) return false;
    auto& undo = UndoDataLinkList_.back();
    Hand hand = currentBlockOptions;
    hand[undo.blockOptionIndex] = MakeBlock(undo.blockId, undo.blockColorIndex);
    // The trial runs on copies of hand and board. The copied grid has no listeners, so nothing
    // shows on screen.
    BlockBurstGrid before;
    before.Restore(grid.GridCells());
    TakeBack(undo, before);
    return altBlockSelectionLogic_.GetBestMoveChoice(before.GetBoard(), ShapesOf(hand)).has_value();
}

}  // namespace lumidor::block_burst
