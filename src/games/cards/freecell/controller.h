// Plays freecell: deals, moves, automatic moves, undo, and the bonus cell.
#pragma once
#include "gameframework/statistics/base_statistics.h"
#include "games/cards/freecell/hints.h"
#include "games/cards/freecell/levels.h"
#include "games/cards/freecell/table_view.h"
#include "games/cards/shared/solitaire/table_controller.h"

namespace lumidor::freecell {

class FreecellController : public TableController {
public:
    // --- set by the scene ------------------------------------------------------------------------------
    bool unlimitedUndos = true;  // otherwise each one beyond the first costs a video
    bool stillAutoFinishWhenNotAutoMoving = true;
    int reachTargetPile = 0;  // points for a card on a foundation; the top bar shows the streak, not these
    LevelChooser chooser;

    const Round& GetRound() const { return round_; }
    void OnUndoButtonClick();

    void Initialize() override;
    void Restart() override;
    bool CanRestartRightNow() override { return TableController::CanRestartRightNow() && !isDoingAutoMoves; }
    void OnResumeYes() override;
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override { return round_.ToString(); }
    void OnFrame() override;

private:
    // --- controller.cpp: from the deal to the end ---------------------------------------------------------
    void InitAbValues();
    void SetupPiles();
    void RegisterDebugOptions();
    bool LoadState();
    void DealNewGame();
    Routine InitCardsRoutine(bool wasRestored);
    void ShowRound();
    void UpdateUndoButton();
    void ScoreMove(PileId from, PileId to);
    void AddToScore(int value);
    std::int64_t PlayingTimeMs();
    void OnUnlockButtonTapped();
    bool IsWon() const;
    void CheckIfWon();
    void CheckIfGameEnded();
    Routine EndAnimationRoutine();
    void Celebrate();
    void UpdateStats(bool succeeded);

    // --- controller_moves.cpp: the player's moves ----------------------------------------------------------
    const Table& GetTable() const override { return round_.table; }
    bool OnPress(Vec2 point) override;
    CardList Grab(CardInfo card) override;
    Drop GetAvailablePile(const CardList& run, PileId origin, Vec2 at) override;
    Drop DropOnFoundations(const CardList& run, PileId origin, Vec2 at);
    Drop DropOnFreePiles(const CardList& run, PileId origin, Vec2 at);
    Drop DropOnColumns(const CardList& run, PileId origin, Vec2 at);
    std::vector<PileId> GetTouchedFreePilesIfAny(Vec2 at, float reach) const;  // the nearest first
    std::optional<PileId> OnCardsTapped(const CardList& run) override;
    void MoveCards(const Move& move) override;
    void PlayMoveSound(bool far) override;
    ConfusedInput HighlightingRun(const CardList& run);
    void OnTriedToDragTooManyCards(ConfusedInput hint);

    // --- controller_auto.cpp: automatic moves and undo -----------------------------------------------------
    Routine AfterMoveCo(Move move, bool checkAutoMoveAfter);
    void OnReturn(PileId origin) override { StartRoutine(AfterReturnCo(origin)); }
    Routine AfterReturnCo(PileId origin);
    Routine CheckAutoMovesRoutine(float delayIfFindMoves);
    Routine PlayBatchCo(std::vector<Move> batch, float delay);
    void Reserve(std::span<const Move> moves);
    void IncUndosAndDoUndo();
    void DoUndo();
    bool MayUndoNow(bool pilesAreFree) const;  // logs why not
    Routine DoUndoRoutine();

    Round round_;
    BaseStatistics statistics;
    std::optional<Hints> hints_;
    Ref<CellLock> cellLock_;
    TimerExcludingAppPauses puzzleTimer, stuckCheckTimer;
    std::optional<CardInfo> lastCardThatTriedToGrab;
    bool isDoingAutoMoves = false, playedEndSoundAndEffectAlready = false;
    bool isShowingEnd_ = false;  // all cards are home, while isEnding holds from the last own move on
    float autoMovePause_ = 0;
    int score = 0, numUndosRemaining = 1, undosQueued_ = 0;
    RoutineHandle undoing_;
};

}  // namespace lumidor::freecell
