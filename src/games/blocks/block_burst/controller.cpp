/*
 * Runs a game from start to finish by linking the model's events to score, sound, animation and
 * saving. OnStart builds the model and the buttons, then either restores a saved game or begins a
 * fresh one. Input stays blocked until the intro has played, and what must follow it is handed
 * over as a callback. When the model reports the end, a routine offers another life, which leads
 * to either Revive or Lose.
 */
#include "games/blocks/block_burst/controller.h"

#include "foundation/test_helper.h"
#include "framework/haptic.h"
#include "gameframework/host/lumidor_game_view.h"
#include "games/blocks/block_burst/sounds.h"

namespace lumidor::block_burst {
namespace {

constexpr float secondsOfNoSpaceLeft = 1.5f;

}  // namespace

// --- starting -----------------------------------------------------------------------------------------

void BlockBurstController::OnStart()
{
    LevelControllerExt::OnStart();
    UseTestHelper(*this, &BlockBurstController::OnTestLevelChanged);
    // The variants come first, because the model, the hammer's toast and the button layout are all
    // built from them. The buttons must be initialized before KeepSaved, since restoring a game
    // sets their free uses.
    DoAbSettingsInit();
    CreateModel();
    SelectHammer();
    AdjustCamera();
    ActivateUndoButton();
    ActivateRefreshButton();
    ActivateHammerButton();
    ActivateHintButton();
    UpdatePowerButtonsLayout();
    ActivateRestartButton();
    Block(introRunning);
    table->HideAllBlockOptions();

    bool stateLoaded = KeepSaved({
        .key = Format("blockBurst_{0}", difficultySetting),
        .write = [this] { return SerializeState(GetData()); },
        .read = [this](auto& text) { Restore(DeserializeState(text)); },
        .extra = &persistentData_,
    });
    // Runs after loading, so that it sees which samples were used before. With false it leaves the
    // restored counts of used samples alone.
    GiveFreeSamples(false);
    if (!stateLoaded) {
        StartFresh();
        PerformIntroAnimation([this] { GiveFreeUsesOfNewGame(); });
    } else if (!model_->HasCellsPlaced()) {
        PerformIntroAnimation([this] { ResumePowers(); });
    } else {
        // A board with blocks on it gets no intro here. OnResumeYes plays it, and IntroCo then
        // lifts the block set above.
        OnDidLoad();
    }
}

void BlockBurstController::DoAbSettingsInit()
{
    InitAbSettings(Variants::experiments);
    // Adjust changes the settings in place, so it has to run before variants_ is made from their
    // values.
    Variants::Adjust(*abSettings());
    variants_ = Variants(abSettings()->Values());
}

void BlockBurstController::CreateModel()
{
    // The handlers capture this and the table follows the model by reference, so the model is made
    // once and later games reuse it through InitializeFresh.
    auto& model = model_.emplace(difficultySetting, variants_);
    table->Follow(model);
    ApplyAbSettings();
    table->gridController.lineCompleteSound = lineSound;
    model.OnGameComplete.Add([this] { HandleGameComplete(); });
    model.OnBlockOptionUsed.Add([this](int) { HandleBlockOptionUsed(); });
    model.OnScoreSet.Add([this](auto score) { SetScore(double(score)); });
    model.OnScoreAdded.Add([this](auto delta) { HandleScoreAdded(delta); });
    model.OnBonusScore.Add([this](auto& bonus) { HandleBonusScore(bonus); });
}

void BlockBurstController::ApplyAbSettings()
{
    table->gridController.MaxDistanceAllowed = variants_.GeneralLeniencyThresholdValue();
}

void BlockBurstController::StartFresh()
{
    isPerformingHint_ = false;
    DisarmHammer();
    model_->InitializeFresh();
}

void BlockBurstController::Restart()
{
    // The drag is dropped first, while the hand it came from still exists.
    ForceCancelDrag();
    noSpaceLeftHolder->FadeOut();
    table->HideAllBlockOptions();
    StartFresh();
    // The order matters: the first call sets used samples to 0, and the second raises an undo
    // count of 0 to 1, and with the right variant the hint's too. The other way round, a hint just
    // given could be taken away again.
    GiveFreeSamples(true);
    GiveFreeUsesOfNewGame();
    PerformIntroAnimation();
}

void BlockBurstController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    model_->CheckBlockOptionsEndGameCondition();
    PerformIntroAnimation([this] { ResumePowers(); });
}

void BlockBurstController::PerformIntroAnimation(std::function<void()> onComplete)
{
    Block(introRunning);
    PlayAudio(introAnimationAudioClip);
    StartRoutine(IntroCo(std::move(onComplete)));
}

// The callback is taken by value so that it lives in the coroutine, which outlasts its caller.
Routine BlockBurstController::IntroCo(std::function<void()> onComplete)
{
    co_await introFakeGridCtrl->ShowAllAnimated();
    table->ShowAllBlockOptions();
    Unblock(introRunning);
    UpdateVisualsAfterIntroAnimation();
    if (onComplete) onComplete();
    // Saves last, so that free uses given by onComplete are in the saved state.
    Save();
}

void BlockBurstController::UpdateVisualsAfterIntroAnimation()
{
    ShowBannerAd();
    hammerView->HideMarker();
}

// --- the model's events -------------------------------------------------------------------------------

void BlockBurstController::HandleBlockOptionUsed()
{
    Haptic::LightFeedback();
    PlayAudio(dropPiece);
}

void BlockBurstController::HandleScoreAdded(std::int64_t delta)
{
    // A loss is set as a new total: a score of 500 and a delta of -120 give 380.
    if (delta < 0)
        SetScore(double(GetScore() + delta));
    else
        IncreaseScore(double(delta));
}

void BlockBurstController::HandleBonusScore(const Bonus& bonus)
{
    textCelebrationCtrl->Show(bonus);
    textCelebrationCtrl->PlayComboSoundWithPitch(bonus, variants_.AlternateSoundScaling());
}

void BlockBurstController::HandleGameComplete()
{
    // With taps off, OnFrame cancels any drag. Revive turns them on again.
    SetCanTap(false);
    StartRoutine(GameEndAnimationFlow());
}

// --- saving -------------------------------------------------------------------------------------------

BlockBurstLoadedData BlockBurstController::GetData() const
{
    // The model knows nothing of powers, so their flags and counts are added here. A new field
    // also needs a line in RestoreLocalAndButtonDataFromLoadedData, or it is lost on loading.
    auto data = model_->GetData();
    data.isInHammerMode = isInHammerMode_;
    data.isPerformingHint = isPerformingHint_;
    data.freeRefreshCount = freeRefreshCount_;
    data.freeHammerCount = freeHammerCount_;
    data.freeUndoCount = freeUndoCount_;
    data.freeHintCount = freeHintCount_;
    return data;
}

void BlockBurstController::Restore(const BlockBurstLoadedData& data)
{
    model_->InitializeFromLoadedData(data);
    RestoreLocalAndButtonDataFromLoadedData(data);
}

void BlockBurstController::RestoreLocalAndButtonDataFromLoadedData(const BlockBurstLoadedData& data)
{
    // Only the flags are set here; ResumePowers later shows the hammer or goes on with the hint.
    isInHammerMode_ = data.isInHammerMode;
    isPerformingHint_ = data.isPerformingHint;
    // The counts go through the buttons, which hold pointers to the count fields since Initialize.
    refreshBlocksButtonCtrl->SetFreeUsesRemaining(data.freeRefreshCount);
    hammerButtonCtrl->SetFreeUsesRemaining(data.freeHammerCount);
    undoButtonCtrl->SetFreeUsesRemaining(data.freeUndoCount);
    hintButtonCtrl->SetFreeUsesRemaining(data.freeHintCount);
}

// --- no space left ------------------------------------------------------------------------------------

Routine BlockBurstController::GameEndAnimationFlow()
{
    // Lets a celebration of the last move finish before the words about no space appear.
    co_await Until([this] { return !textCelebrationCtrl->IsCelebrating(); });
    PlayAudio(endGameSound);
    noSpaceLeftHolder->PopUp(Palette::darkInk);
    co_await Seconds(secondsOfNoSpaceLeft);
    HideBannerAd();
    ShowExtraLifePopup([this](bool gotLife) {
        noSpaceLeftHolder->FadeOut();
        if (gotLife) return Revive();
        Lose();
    });
}

void BlockBurstController::Revive()
{
    model_->Revive();
    SetCanTap(true);
    Save();
    ShowBannerAd();
}

// The points for the squares count at once, but show one by one as these pop.
void BlockBurstController::Lose()
{
    auto& grid = table->gridController;
    // Comes before GameFinishedSingle, so that the game ends with the full score.
    scores().Increase(Player::RED, double(grid.PointsAtEnd()));
    GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, grid.SecondsOfGameEnd());
    StartRoutine(grid.AnimateGameEnd([this](int pointsToCome) {
        // GetScore() already has all the points, so those still to pop are taken off: 1120 with 80
        // to come shows as 1040. Without a host view nothing is shown.
        if (auto* host = LumidorGameView::Instance()) host->ShowScoreSoFar(double(GetScore() - pointsToCome));
    }));
}

// --- for scripts --------------------------------------------------------------------------------------

void BlockBurstController::OnTestLevelChanged(const BlockBurstTestData& testLevel)
{
    if (!testLevel.state.IsValidData()) return;
    ForceCancelDrag();
    // Only the model takes the state; free uses and hammer mode stay as they are, unlike in
    // Restore.
    model_->InitializeFromLoadedData(testLevel.state);
}

std::string BlockBurstController::DescribeState()
{
    // Uses the same data as a save. Each slot of the hand prints as id/color, or as a dash when
    // empty.
    auto data = GetData();
    std::string hand;
    for (auto& block : model_->currentBlockOptions)
        hand += block ? Format(" {0}/{1}", block->Id, block->ColorIndex) : " -";
    return Format("score {0}, combo {1}, lines {2}, undos {3}, hand{4}{5}\n", data.currentScore,
                  data.currentCombo, data.totalRowColsEver, data.undoData.size(), hand,
                  isInHammerMode_ ? ", hammer armed" : "") +
           Format("free: undo {0}, refresh {1}, hammer {2}, hint {3}\n", data.freeUndoCount,
                  data.freeRefreshCount, data.freeHammerCount, data.freeHintCount) +
           ToString(model_->grid);
}

}  // namespace lumidor::block_burst
