// Flow: lines join the dots of each colour, without crossing.
//
// controller.cpp has the level flow and the hints, controller_input.cpp the touch input.
#pragma once
#include "games/paths/flow/board_view.h"
#include "games/paths/flow/saved_game.h"
#include "games/paths/flow/touch_rules.h"
#include "games/paths/flow/variants.h"
#include "games/paths/shared/path_controller.h"

namespace lumidor::flow {

// Connects the shared path game to this game's round, grid and loader. The committed lines live in
// state_, while the line being dragged is the base's Selection() and enters the round only when
// the touch ends. The overrides mostly forward to the current round, so they need a level to have
// been chosen or read first.
class Flow : public paths::PathController {
public:
    // Board() and the level and touch methods dereference this, so it must be set before they run.
    Ref<FlowGrid> grid;

    Flow();

    void SetDifficultyCurve(int curve);  // a change to a curve below 0 resets the progress
    void OnReportIssueClick();           // writes the level into the log

private:
    // Throws std::bad_optional_access when there is no round, so check HasLevel() where that can
    // happen.
    Round& CurrentRound() { return state_.round.value(); }
    const Round& CurrentRound() const { return state_.round.value(); }
    const FlowLevel& CurrentLevel() const { return CurrentRound().level; }
    // Made anew for each call from the current settings and difficulty, so it needs no refresh
    // when either changes.
    Variants variants() const { return {*abSettings(), difficultySetting}; }

    // --- level flow ---------------------------------------------------------------------------------
    Options DoAbSettingsInit() override;
    void CreateToasts() override;
    paths::BoardView& Board() override { return *grid; }
    FlowLevelLoader& LoadLevelLoader() override;
    paths::Progress& State() override { return state_; }
    void ClearState() override { state_ = {}; }
    std::string WriteState() const override { return SerializeState(state_); }
    void ReadState(const std::string& text) override { state_ = DeserializeState(text); }

    bool HasLevel() const override { return state_.round.has_value(); }
    void ChooseLevel() override;
    void ShowLevel() override;
    std::int64_t LevelHash() const override { return CurrentLevel().Hash(); }
    std::string DescribeRound() const override;

    bool HaveAnyLinesReally() const override { return CurrentRound().HaveAnyLinesReally(); }
    void ClearLines() override;
    float Stuckness() const override { return CurrentRound().Stuckness(); }
    void GiveHint(PowerUpUse::Consume onGaveHint) override;
    // Returns false, with the round unchanged, when no line is left to hint.
    bool PlaceARandomHint();
    bool IsComplete() const override { return CurrentRound().IsComplete(); }
    float DoLevelComplete() override;

    // --- touch input --------------------------------------------------------------------------------
    void CheckTouches() override;
    // More than a query: it adds the cells in between to the dragged line, and runs the timer for
    // a finger on a dot of the wrong colour.
    bool IsTouching(Vec2i tile, Vec2 finger) override;
    void OnWrongDotTouched();
    void OnSelected(Vec2i tile) override;
    void OnSelectionChanged() override;
    bool OnTouchEndedInner(const Path& selection) override;
    // Does nothing unless the line is joined. Without `animate` it still settles the toast, but
    // plays no effects.
    void CheckForLineComplete(const Path& line, bool animate = true);
    // One tile plays note 0 and five tiles play note 4.
    void PlayNote() { PlayPianoSound(int(Selection().size()) - 1); }  // rises with the line's length
    void PlayChord();
    void PlayPianoSound(int note);

    StateForDiff state_;
    // Empty until LoadLevelLoader first runs, and replaced when the options change.
    std::optional<FlowLevelLoader> levelLoader_;
    bool reportedBadAbValue_ = false;
    TouchRules touchRules_;
    Ref<SmartToast> dotDifferentColorToast_;
    // The first times a finger that stays on a wrong dot, and starts again after each toast; the
    // second spaces out the bulges that point to the right dot.
    TimerExAppPauses touchingWrongColorDotTimer_, lastBulgeOtherTimer_;
};

}  // namespace lumidor::flow
