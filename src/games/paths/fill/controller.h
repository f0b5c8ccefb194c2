// Fill: one line from the start through every cell.
//
// controller.cpp has the level flow and the sounds, controller_input.cpp the touch input, and
// controller_hints.cpp the hints.
#pragma once
#include "games/paths/fill/board_view.h"
#include "games/paths/fill/note_queue.h"
#include "games/paths/fill/saved_game.h"
#include "games/paths/fill/variants.h"
#include "games/paths/shared/path_controller.h"

namespace lumidor::fill {

// The round inside state_ holds the committed line, while a drag lives in Selection() until
// OnTouchEndedInner commits it. Hints run as routines over several frames and work on the same
// round, between Block and Unblock.
class FillController : public paths::PathController {
public:
    Ref<FillGrid> grid;

    FillController();

private:
    // value() throws if there is no round, so these three need HasLevel() to be true.
    Round& CurrentRound() { return state_.round.value(); }
    const Round& CurrentRound() const { return state_.round.value(); }
    const FillLevel& CurrentLevel() const { return CurrentRound().level; }
    // Built anew at each call, so it goes by the difficulty that is set at that moment.
    Variants variants() const { return {*abSettings(), difficultySetting}; }

    // --- level flow ---------------------------------------------------------------------------------
    Options DoAbSettingsInit() override;
    void CreateToasts() override;
    paths::BoardView& Board() override { return *grid; }
    FillLevelLoader& LoadLevelLoader() override;
    paths::Progress& State() override { return state_; }
    void ClearState() override { state_ = {}; }
    std::string WriteState() const override { return SerializeState(state_); }
    void ReadState(const std::string& text) override { state_ = DeserializeState(text); }

    bool HasLevel() const override { return state_.round.has_value(); }
    void ChooseLevel() override;
    void PickColorSet();
    const ColorSet& CurrentColorSet() const;
    void ShowLevel() override;
    // Starts at 1 by default, because cell 0 of the line is the start and not a move.
    void ShowHintedMoves(int first = 1);
    std::int64_t LevelHash() const override { return CurrentLevel().Hash(); }
    std::string DescribeRound() const override;

    bool HaveAnyLinesReally() const override { return CurrentRound().HaveAnyLinesReally(); }
    void ClearLines() override;
    float Stuckness() const override { return CurrentRound().Stuckness(variants().StuckCheckUsesSolution()); }
    bool IsComplete() const override { return CurrentRound().IsComplete(); }
    float DoLevelComplete() override;
    void PlayPianoSound(float pitch);
    Routine PlayChordRoutine();
    void PlayChord();
    // The index of the line's last cell, which is also its number of moves: 5 cells give 4, and an
    // empty line gives -1.
    int GetCurrentNote() const { return int(CurrentRound().line.size()) - 1; }

    // --- touch input --------------------------------------------------------------------------------
    void CheckTouches() override;
    // More than a question: it also adds the cells in between to the selection and notes what the
    // touch did about hinted moves.
    bool IsTouching(Vec2i tile, Vec2 finger) override;
    void OnHintedMoveTouched(Vec2i tile);
    // At the first cell of a touch, the selection is replaced by what the round's TakeLineAt
    // returns, so the drag goes on from there.
    void OnSelected(Vec2i tile) override;
    void OnSelectionChanged() override;
    // Returns whether the touch had to do with hinted moves, and resets both flags for the next
    // touch.
    bool OnTouchEndedInner(const Path& selection) override;
    void UpdateLine() { grid->UpdateLine(CurrentRound().line, Selection()); }

    // --- hints --------------------------------------------------------------------------------------
    bool HintWaitsForFingers() const override { return true; }
    void GiveHint(PowerUpUse::Consume onGaveHint) override;
    Routine GiveHintRoutine(PowerUpUse::Consume onGaveHint);
    // Gives up after 0.4 + 3 seconds and then leaves the solution empty, so the caller has to
    // check it again.
    Routine FindSolutionCo();
    // Removes cells from the end, one at a time with a redraw each, until only the NumRight()
    // cells are left.
    Routine TakeBackWrongMovesCo();
    Routine LayHintedMovesCo(bool withNotes);

    StateForDiff state_;
    // Empty until LoadLevelLoader is first called.
    std::optional<FillLevelLoader> levelLoader_;
    TouchRules touchRules_;
    NoteQueue& notes_;
    Ref<SmartToast> notRemovingHintWhenRestartToast_, notRemovingHintedMovesToast_;
    // What this touch did about hinted moves: tried to take them back, or went on from them.
    bool hadConfusedNotRemovingHintedMovesEvent_ = false, hadNonConfusedNotRemovingHintedMovesEvent_ = false;
};

}  // namespace lumidor::fill
