// The controller that ring sort and water sort have in common: level after level, with undo, hints, and an
// extra vessel to unlock. Each game adds its levels, its vessels and its solvers.
#pragma once
#include "framework/tween/anim_utils.h"
#include "gameframework/host/confirmation_popup_view.h"
#include "gameframework/widgets/level_banner.h"
#include "games/sorting/shared/behaviour.h"
#include "games/sorting/shared/hint_request.h"
#include "games/sorting/shared/saved_game.h"
#include "games/sorting/shared/tap_queue.h"

namespace lumidor::sorting {

class SortController : public LevelControllerExt, private TapQueue::Game {
public:
    // --- set by the scene ---------------------------------------------------------------------------
    Ref<SceneObject> shelves, vessels;
    Ref<SortEffects> effects;
    Ref<PowerButton> undoButton, hintButton, unlockPowerButton;
    Ref<LevelBanner> popupWin;
    Ref<ConfirmationPopupView> unlockBottleConfirmation;

    // --- what the player taps -----------------------------------------------------------------------
    virtual void OnUndoButtonTapped() = 0;
    void OnUndoAllButtonTapped();
    void OnHintButtonTapped();
    void OnUnlockButtonTapped();
    void OnUnlockConfirmationYes();
    void OnUnlockConfirmationNo();

    // --- for the host -------------------------------------------------------------------------------
    void OnFrame() override;
    bool OnBackKey() override;  // answers a question
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return !AnyBottleBusyOrStillUnhidingOrInstantiating(); }
    void Restart() override;
    void GameIsAboutToExit() override { TrackLevelQuit(); }
    int Level() override { return State().level; }
    Json GetGeneralTrackingInfo(bool isStart) override;
    std::string DescribeState() override;

    virtual Progress& State() = 0;
    bool AnyBottleBusy() const;
    bool AnyBottleBusyOrStillUnhidingOrInstantiating() const;

    // Back to the first level of this difficulty, in the middle of play.
    void ResetProgress();

protected:
    struct Names {
        const char* game;       // in events
        const char* log;        // of timed scopes
        const char* slot;       // of the saved game; {0} is the difficulty
        const char* solverLog;  // of the wait for a hint
        const char* vessel;     // for scripts, which tap "Bolt3"
        ToastTexts toasts;
    };
    explicit SortController(const Names& names) : names_(names) {}
    // Loads the saved game or the first level. For OnStart, once the A/B values are known.
    void StartPlaying(const Behaviour& behaviour);

    // --- what each game does in its own way ---------------------------------------------------------
    virtual void MakeNewState(const Settings& settings) = 0;
    virtual std::string SerializeState() const = 0;
    virtual void DeserializeState(const std::string& text) = 0;
    virtual void ForgetChosenLevels() = 0;
    virtual const LevelBase& CurrentLevel() const = 0;
    virtual bool TakeLevel(int id) = 0;  // false when it can't be had
    virtual void TakeNextLevel() = 0;
    virtual void DealBoard(bool isUndoingAll) = 0;      // the opening position, with what the level hides
    virtual void BuildVessel(SceneObject& object) = 0;  // when the pool has none left
    virtual void LayOut() = 0;                          // adds a vessel for each pile
    virtual Vessel* VesselAt(Vec3 world) = 0;
    virtual void OnLockedVesselTapped() { UnlockBottle(); }
    virtual void OnUnlockAsked() {}
    virtual bool IsWon() { return IsSolved(State().board); }
    virtual void ShowToastsOnResume(double hoursSinceSave) = 0;
    virtual void UpdateUnlockButton();
    virtual void OnPlayableFrame() {}

    virtual HintSearches SearchesForHint() = 0;
    // A game may keep a solution from one hint to the next.
    virtual std::optional<FullSolutionInf> RememberedSolution() const { return {}; }
    virtual void RememberSolution(const FullSolutionInf&) {}
    virtual void OnMoveMade() {}
    virtual void OnMoveUndone() {}

    // --- for them -----------------------------------------------------------------------------------
    // A vessel from the pool, standing at `foot` and tapped within `spot`. The rest goes to its Init.
    template<class T, class... Args>
    T& AddVessel(Pile& pile, Vec2 foot, float scale, Rect spot, Args... args)
    {
        auto& vessel = static_cast<T&>(PlaceVessel(pile.id, foot, scale, spot));
        vessel.Init(pile, AllColors(), args...);
        return vessel;
    }
    const Colors& AllColors() const { return behaviour.usePennickColors ? allColorsPennick : allColors; }
    void UpdateColors(bool usePennickColors);
    bool IsWideAspectRatio() const;
    bool MoreToUnlock() { return State().board.back().IsFullyOrPartiallyLocked(); }
    bool TakesInput() const { return canTap() && !unlockBottleConfirmation->IsShown(); }
    bool IsAnythingPreventingNextUndo();
    Routine DoUndoRoutine();
    void UnlockBottle();  // asks first, where the player's variant does
    void HapticOnButton() const;

    Behaviour behaviour;
    std::vector<Ref<Vessel>> allBottles;
    std::optional<Toasts> toasts;
    std::optional<TapQueue> taps;

private:
    enum { HINT_CANTAP_ID = 1, UNDO_CANTAP_ID, FINISHING_CANTAP_ID, UNDO_ALL_CANTAP_ID };
    enum class Load { Saved, Next, UndoingAll };
    using Charge = PowerUpUse::Consume;

    // sort_controller.cpp
    void LoadState();
    void ClearProgress();
    void LoadLevel(Load load);
    void ClearBoard();
    Vessel& PlaceVessel(int id, Vec2 foot, float scale, Rect spot);
    void UpdateButtons();
    void UpdateUndoButton();
    std::int64_t TimeSoFarOnThisPuzzle() { return State().timeSoFarOnThisPuzzleMs + puzzleTimer.Ms(); }
    void DoLevelComplete();
    bool CountSolvedLevel();
    void OnWinPopupComplete(bool askedForInterstitialAlready);
    // sort_controller_moves.cpp
    Vessel* VesselTappedAt(Vec2 screen) override;
    bool PourAndNote(Vessel& src, Vessel& dst) override;
    bool MakeMove(Vessel& src, Vessel& dst);
    bool IsStuck();
    Routine DoUndoAllRoutine();
    void ShowUnlockRV();
    void GiveUnlock(const Charge& onGaveUnlock);
    // sort_controller_hints.cpp
    void UpdateHintButton(bool justGotAHint = false);
    void BulgeHintButtonWhileFree();
    Routine GiveHintRoutine(Charge chargeForHint);
    Routine UndoThenHintRoutine();
    Routine ActuallyGiveHintRoutine(Charge chargeForHint, FullSolutionInf inf);
    Routine GetSolutionAsync();
    std::optional<FullSolutionInf> KnownSolution();
    bool SolutionValid(const FullSolutionInf& inf);
    void CheckDepthAtStart(int depth);
    void ReportUnsolvableLevel();

    Names names_;
    std::optional<Pool<Vessel>> bottlePool;
    std::optional<Pool<BottleSpot>> bottleSpotPool;
    TimerExcludingAppPauses puzzleTimer;  // since the last save
    TimerExAppPauses hintBulgeTimer;
    Bulger hintButtonBulger, undoButtonBulger;
    std::optional<FullSolutionInf> lastGottenSolution;
};

// Builds the scene of both games. The controller must be on `game` already.
SceneObject& BuildSortScene(SceneObject& game, SortController& controller, Tint accent);
constexpr float powerButtonsY = -624, powerButtonsPitch = 270;  // with room for a toast below their labels

}  // namespace lumidor::sorting
