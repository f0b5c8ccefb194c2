// Plays number drop: block after block is steered, lands and merges, until there is no room.
#pragma once
#include <deque>

#include "foundation/time/timers.h"
#include "gameframework/controller/level_controller_ext.h"
#include "games/numbers/number_drop/board_view.h"
#include "games/numbers/number_drop/variants.h"
#include "ui/touch/drag_manager.h"

namespace lumidor {
class PopupWords;
}  // namespace lumidor

namespace lumidor::number_drop {

class NumberDropController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> view;
    Ref<PowerButton> undoButton;
    Ref<PopupWords> comboText;
    bool pellamHaptics = true;  // haptic feedback at the end of a drop's chain, not at its landing

    void OnStart() override;
    void OnFrame() override;
    void OnResumeYes() override;
    void GameIsAboutToPause() override { dragManager_.GameIsAboutToPause(); }
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return !dragManager_.AlreadyDragging(); }
    void Restart() override;
    bool HasBanners() override { return true; }
    std::string DescribeState() override;

    void OnUndoButtonTapped();

private:
    // A tap made while the last block is still merging, which then counts for the next one.
    struct PreTouch {
        int preTouchCol = -1;
        bool preTouchValid = true;
        TimerExAppPauses preTouchTimeSinceEnded;
    };
    // The column of a touch changes only once the finger has really moved.
    struct Aim {
        int firstColThisTouch = -1;
        float startPositionThisTouch = 0;
        bool switchedColThisTouch = false;
    };
    struct Chain {
        int numPasses = 0;
        bool blocksFell = false, playedNewHigh = false;  // in the latest pass
    };

    void InitSettings();
    bool LoadState();
    std::string SerializeState(const Round& round) const;
    std::string SerializeStateHistory() const;  // of the undo history only the previous drop is saved
    void DeserializeState(const std::string& text);
    void DeserializeStateHistory(const std::string& text);
    void ReadVariants(bool autoFall);
    void ChangeDifficulty();
    void ShowLoadedGame();
    void ShowRound();
    void DoResume();
    void StartNewDrop();
    void Lose();
    void HandleLanding();
    Routine MergeIfNecessary(bool justLoaded);
    Routine CheckForNewHigh();  // with the sweep that it may bring
    Routine DropBlocks(bool justMerged);
    void PlayPull(const Merge& merge);
    void PlayMerge(const Merge& merge);
    bool PlayNewHigh(const NewHigh& high);
    void EndChain();
    Routine ShowCombo(int numMerges, bool playedNewHigh);
    void UpdateHighestMarkings();

    void NoteState();
    bool CanUndo() const { return undoHistory_.size() > 1 && round_.state != GameState::Lose; }
    void DoUndo();
    void RestoreState(const Round& round);
    void UpdateUndoButton();

    // In controller_steering.cpp.
    void CheckTouches();
    bool TouchIsOk(const Touch& touch);
    bool HandlePreTouch(const Touch& touch);
    bool Steer(const Touch& touch);
    int GetClosestCol(Vec3 world, bool isNewDrag);
    void UpdateCurrentBlockPos(int column);
    void StartDrop();
    void MoveBlock();
    void ReportFallIntoFullColumn() const;
    void ResetPreTouch();
    void EndDrags();

    Variants variants_;
    Round round_;
    Chain chain_;
    std::deque<Round> undoHistory_;  // the rounds at the starts of their drops, the current one last
    int numUndosRemaining_ = 0;
    bool awaitingResume_ = false;

    DragManager dragManager_, preTouchDragManager_;
    PreTouch preTouch_;
    Aim aim_;
    TimerExAppPauses timeSinceDropStart_, lastDropTimer_, startedWithUndoTimer_;
};

}  // namespace lumidor::number_drop
