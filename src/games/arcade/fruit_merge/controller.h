// Fruit merge: aim, drop, and keep the pile below the line. Undo and sweep are in controller_powers.cpp.
#pragma once
#include <deque>

#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/popup_words.h"
#include "gameframework/widgets/power_button.h"
#include "games/arcade/fruit_merge/dropper.h"
#include "ui/smart_toast.h"
#include "ui/touch/drag_manager.h"

namespace lumidor::fruit_merge {

// Runs one game on top of two helpers: the pile owns the fruits in the jar, and the dropper owns
// the waiting fruit, the preview row and the guide line. A position is saved to fullHistory_
// through the dropper, and undo hands it back to the dropper, which refills the pile as well. Undo
// and sweep must not overlap, so each click handler first looks at the flags of the other.
class WatermelonGame : public LevelControllerExt {
public:
    Ref<Camera> mainCamera;
    Ref<SceneObject> scenery;
    Ref<Pile> pile;
    Ref<Dropper> dropper;
    Ref<PowerButton> undoButton, sweepButton;
    Ref<PowerButton> reportIssueButton;  // hidden from players
    Ref<PopupWords> boardFull, watermelonCreated;

    void OnUndoButtonClick();
    void OnSweepSmallFruitsClick();
    void OnReportIssueButtonClick();
    bool DoSecondaryMergeEffect() const { return pile->settings.doSecondaryMergeEffect; }
    void SetDoSecondaryMergeEffect(int variant);  // overrides the player's own

    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPhysicsStep() override;
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return !dragManager_.AlreadyDragging(); }
    void Restart() override;
    void OnResumeYes() override;
    void GameIsAboutToPause() override { dragManager_.GameIsAboutToPause(); }
    // Answers false as long as there is no pile to read the settings from.
    bool HasBanners() override { return pile && pile->settings.adType == AdType::Banner; }
    void OnBannerHeightChanged(float height) override { AdjustForBanner(height, false); }
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

private:
    // Separate indices for blocking input, so that the end of an undo doesn't lift the block of a
    // sweep.
    enum Reason { Undoing = 1, Sweeping };

    Settings DoAbSettingsInit();
    std::string SerializeState();
    void DeserializeState(const std::string& text);

    void AdjustForBanner(float height, bool gameScalerChanged);
    void DoAdjustments(float height);
    void MoveThingsUpBy(float off, float cameraSize);

    // Undo asks this, but sweep tests only physicsDisabled_, so a recent drop doesn't hold it up.
    bool CanTakeInput() { return canTap() && !justDropped_ && !physicsDisabled_; }
    bool Aim(const Touch& touch);
    bool CanStartDrag(const Touch& touch, Vec2 at) const;
    void DropFruit(float touchXPos);
    void SaveMotion();
    void OnMerge(const Merge& merge);
    void ConsiderCelebration();
    void EndGame();

    void CreateToasts();
    void UpdateButtons();
    void AddToHistory(float dropX);
    void DoUndo(const PowerUpUse::Consume& onDidUndo);
    bool CanSweep() const;
    bool IsSweepPointless() const;
    void StartRewardedSweep(const PowerUpUse::Consume& onDidSweep);
    void SweepSmallFruits(const PowerUpUse::Consume& onDidSweep);
    Routine SweepSmallFruitsCo();
    Routine SweepAwayCo(Ref<Fruit> fruit);
    void SetSweeping(bool sweeping);
    void SuggestSweep();

    DragManager dragManager_;
    Extra extra_;
    PersistentInfo persistentInfo_;
    // Never holds more than 20 entries once AddToHistory returns; undo takes from the back.
    std::deque<StateInf> fullHistory_;  // oldest first
    std::string lastSerialized_;
    int numWatermelonsCreated_ = 0;
    // True while an undone fruit flies back, and cleared by the same delayed call that unblocks
    // input.
    bool physicsDisabled_ = false;
    bool justDropped_ = false;  // no reason to block input, which would turn all buttons pale for a moment
    // The first and last are set at the click and cleared when the power-up starts or its popup
    // closes; sweeping_ lasts until the last small fruit is gone.
    bool doingUndo_ = false, sweeping_ = false, awaitingBuyTokens_ = false;
    float bannerHeight_ = 0;
    Vec2 adjustedForScreen_;
    std::vector<float> savedMotion_;
    float timeSinceMotionCheck_ = 0;
    TimerExcludingAppPauses timeSoFarOnThisGame_, stuckCheckTimer_;
    TimerExAppPauses timeSinceCelebration_;
    Ref<SmartToast> undoNotPossibleToast_, sweepNotPossibleToast_, sweepSuggestToast_;
    Toast* noPointSweepingToast_ = nullptr;
};

}  // namespace lumidor::fruit_merge
