// Plays 2248: a finger draws chains, until no two equal tiles touch.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/loaders/game_state.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/numbers/merge_2248/board_view.h"
#include "games/numbers/merge_2248/saved_game.h"
#include "ui/smart_toast.h"
#include "ui/touch/line_sequencer.h"

namespace lumidor::merge_2248 {

// The scene has to set the references below before OnStart, which already uses the view, the
// sequencer and the button. After that, OnFrame and the SpawnBlocks routine take turns through
// state_.
class Z248Controller : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> view;
    Ref<GrowsWithScreen> room;  // around the view
    Ref<LineSequencer<Vec2i>> blockSequencer;
    Ref<PowerButton> undoButton;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    // During a refill SpawnBlocks is still at work on board_, and a restart would set a second one
    // going beside it.
    bool CanRestartRightNow() override { return state_ == State::WaitingInput && !blockSequencer->InDrag(); }
    void Restart() override { StartNewGame(true); }
    std::string DescribeState() override;

    void OnUndoButtonTapped();

private:
    // SpawningBlocks lasts from a start or merge through every sweep and refill. Lose is left only
    // when a new SpawnBlocks begins.
    enum class State { SpawningBlocks, WaitingInput, Lose };

    void InitSettings();
    Settings GetSettings() const;
    void ConnectSequencer();
    bool LoadState();
    void SaveState();
    void RegisterDebugOptions();
    void StartNewGame(bool isRestart);
    void Resume(const Board& board);
    void GenerateGrid();

    // The live list, which changes as the finger moves, not a copy.
    const Chain& SelectedBlocks() const { return blockSequencer->selectedObjs; }
    bool IsTouching(Vec2i cell, Vec2 world) const;
    void OnSelected(Vec2i cell);
    void OnChainChanged();
    void OnTouchEnded();
    void PlayNote(int step);
    Routine SpawnBlocks(float delay, bool isStart);
    bool CheckForNewHigh();  // whether it raised the minimum
    void Lose();

    void ConsiderDragHint();
    float GetScoreInc() const;
    void CheckToastMetrics(const Chain& chain);
    Routine DoUndoRoutine(PowerUpUse::Consume onGaveUndo);
    // Copies the whole board with its score and minimum, so it must be called before Merge.
    void NoteStateForUndo() { beforeLastMerge_ = board_; }
    bool CanUndo() const { return beforeLastMerge_.has_value(); }
    void UpdateUndoButton();

    Board board_;
    // Filled by a merge or from the save; empty after a new game, an undo or a loss.
    std::optional<Board> beforeLastMerge_;
    // Begins as SpawningBlocks so that OnFrame takes no touches before the first refill is done.
    State state_ = State::SpawningBlocks;
    int numUndosRemaining_ = 1;
    // Only ever grows, and puts off the hint about diagonals.
    int numDiagonalConnectionsMadeThisSession_ = 0;
    // Optional because OnStart creates it; loading, saving and changing the difficulty rely on it
    // being there.
    std::optional<GameState<StateForDiff>> gameState_;

    SmartToast& dragToast_ =
        CreateSmartToast("dragFinger",
                         "**DRAG** your finger over neighbouring blocks to form a sequence of blocks, "
                         "starting with a matching pair, and then matching or doubling with each additional "
                         "number.",
                         9, {.extendHeight = 50});
    SmartToast& canSwipeDiagonallyToast_ =
        CreateSmartToast("cenSwipeDiagonally", "Remember that you can also connect blocks diagonally!", 5);
    SmartToast& canDoubleNumberToast_ = CreateSmartToast(
        "canDoubleNumber",
        "Note that after the first two blocks in a sequence, for each following block you can use either the "
        "same number as the previous block, or double the previous block's number.\ne.g.: 2-2-4-8-8.",
        10, {.extendHeight = 90});
};

}  // namespace lumidor::merge_2248
