// Plays block burst: from the intro through drags and powers to the offer of another life.
//
// controller.cpp has the course of a game, controller_input.cpp the touches, controller_powers.cpp the
// buttons.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/blocks/block_burst/view/block_drag.h"
#include "games/blocks/block_burst/view/feature_button_controller.h"
#include "games/blocks/block_burst/view/hammer_view.h"
#include "games/blocks/block_burst/view/intro_fake_grid_controller.h"
#include "games/blocks/block_burst/view/text_celebration_controller.h"
#include "ui/smart_toast.h"
#include "ui/touch/drag_manager.h"

namespace lumidor::block_burst {

// A position for developers to try things out in.
struct BlockBurstTestData {
    std::string description;
    BlockBurstLoadedData state;
};

// The Ref members must be set before OnStart, which uses nearly all of them. Each frame OnFrame
// passes touches to the drag code, while the buttons call back into the Handle methods; both
// change the model, whose events then update score and sound.
class BlockBurstController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<TableView> table;
    Ref<IntroFakeGridController> introFakeGridCtrl;
    Ref<TextCelebrationController> textCelebrationCtrl;
    Ref<HammerView> hammerView;
    Ref<PopupWords> noSpaceLeftHolder;
    Ref<FeatureButtonController> undoButtonCtrl, refreshBlocksButtonCtrl, hammerButtonCtrl, hintButtonCtrl;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    // Aiming the hammer counts as dragging too, so it also holds off a restart.
    bool CanRestartRightNow() override { return !IsDragging(); }
    void Restart() override;
    void OnResumeYes() override;
    void GameIsAboutToPause() override;
    bool HasBanners() override { return true; }
    bool OnBackKey() override;  // puts the hammer away
    std::string DescribeState() override;

    // For developers.
    using LevelControllerExt::abSettings;
    void OnTestLevelChanged(const BlockBurstTestData& testLevel);  // ignores one that isn't valid
    void ApplyAbSettings();  // after a variant of the leniency was set by hand

private:
    // Intro and hint block input under separate reasons, so the end of one doesn't lift the block
    // of the other.
    enum Reason { introRunning = 1, hintRunning };

    // the course of a game
    void DoAbSettingsInit();
    void CreateModel();
    void HandleBlockOptionUsed();
    void HandleScoreAdded(std::int64_t delta);
    void HandleBonusScore(const Bonus& bonus);
    void HandleGameComplete();
    BlockBurstLoadedData GetData() const;
    void Restore(const BlockBurstLoadedData& data);
    void RestoreLocalAndButtonDataFromLoadedData(const BlockBurstLoadedData& data);
    void StartFresh();
    void PerformIntroAnimation(std::function<void()> onComplete = {});
    Routine IntroCo(std::function<void()> onComplete);
    void UpdateVisualsAfterIntroAnimation();
    Routine GameEndAnimationFlow();
    void Revive();
    void Lose();

    // touches
    bool IsDragging() const { return dragManager_.AlreadyDragging(); }
    // Returns true if the touch starts or continues a drag.
    bool HandleTouch(const Touch& touch);
    bool TryBeginDrag(Vec2 finger);
    void TryDrag(Vec2 finger);
    void TryReleaseDrag(Vec2 finger);
    void ForceCancelDrag();
    void TryPerformHammering(Vec2i square);

    // the buttons
    void ActivateUndoButton();
    void ActivateRefreshButton();
    void ActivateHammerButton();
    void ActivateHintButton();
    void UpdatePowerButtonsLayout();
    void AdjustCamera();
    // Gives one use of each power whose sample is unused. With true, the powers whose sample is
    // used go to 0.
    void GiveFreeSamples(bool takesOthersAway);
    void GiveFreeUsesOfNewGame();
    void ResumePowers();
    // An armed hammer shuts out all powers, itself included, until it has hit or been put away.
    bool CanUsePower() const { return canTap() && !IsDragging() && !isInHammerMode_; }
    bool CanPerformUndo() const { return CanUsePower() && model_->IsUndoActive(); }
    // An empty board has nothing to hit, so the hammer can't be armed there.
    bool CanPerformHammering() const { return CanUsePower() && model_->HasCellsPlaced(); }
    bool HandleUndoRequested();
    bool HandleRefreshRequested();
    void SelectHammer();
    bool HandleHammeringRequested();
    void DisarmHammer();
    void CheckForHammerToast();
    Routine CheckForHammerToastCo();
    // Looks for a hint and keeps it in currentHintData_. On false it has shown a toast that tells
    // why there is none.
    bool CheckForHintBeforeCharge();
    bool HandleHintRequested();
    Routine HintCo();

    Variants variants_;
    // Empty until CreateModel, as it needs the difficulty and the variants.
    std::optional<BlockBurst> model_;
    PersistentData persistentData_;
    // The buttons hold pointers to these. Change them through SetFreeUsesRemaining, as the
    // restoring code does.
    int freeRefreshCount_ = 0, freeHammerCount_ = 0, freeUndoCount_ = 0, freeHintCount_ = 0;
    // Both are saved, so that a power in use when the app was left can go on after loading.
    bool isInHammerMode_ = false, isPerformingHint_ = false;
    // The next move of the hint, found before HandleHintRequested and replaced by HintCo after
    // each drop.
    std::optional<HintData> currentHintData_;
    DragManager dragManager_;
    // Empty during a drag means that the hammer is being aimed.
    std::optional<BlockDrag> drag_;

    SmartToast& needToDragToast_ = CreateSmartToast("needToDrag", "**DRAG** the pieces onto the board!", 4);
    SmartToast& noHintToast_ = CreateSmartToast(
        "noHintToast", "Sorry, but it looks like you're stuck - there's no way to place all these pieces!",
        9);
    SmartToast& undoForHintToast_ = CreateSmartToast(
        "undoForHintToast",
        "It's not possible to fit both pieces on the board.\nHowever, if you **UNDO** your last "
        "move, there is a way to fit all three pieces on the board!",
        11, {.extendHeight = 40});
    // Made in SelectHammer, because its words depend on the hammer's mode.
    Ref<SmartToast> hammerToast_;
    RoutineHandle checkForHammerToastRoutine_;
};

}  // namespace lumidor::block_burst
