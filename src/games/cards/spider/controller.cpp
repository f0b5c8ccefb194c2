/*
 * Runs a game from loading to result and ties it to saving, statistics, buttons and toasts.
 * Initialize restores a checkpoint or starts a new game, then subscribes to the game controller;
 * from there a change to the round checks for a win, refreshes the buttons and saves. OnFrame fits
 * the table to the screen and passes touches on as long as taps are allowed. isComplete_ is the
 * shared switch: it stops a win from counting twice, rests the buttons and makes the next
 * checkpoint save clear the old one.
 */
#include "games/cards/spider/controller.h"

#include "foundation/log/enforce.h"
#include "games/cards/shared/solitaire/board_statistics.h"
#include "games/cards/shared/solitaire/stage.h"
#include "models/minigame_settings.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/input/pointer.h"
#include "ui/smart_toast.h"

namespace lumidor::spider {
namespace {

constexpr int beforeResumeQuestion = 3;  // a blocking reason
constexpr float resumeQuestionDelay = 0.7f;
constexpr float liftAboveBanner = 16, roomBelowLabels = 120;  // canvas pixels
constexpr float maxSpaceAtTopOfScreen = 0.9f;
constexpr const char* numUnlocksRemainingKey = "numUnlocksRemaining";

// The toast of a button that has nothing to do; it shows twice at the most.
void Explain(SmartToast& toast)
{
    if (toast.NumShows() <= 1) toast.OnConfusedInputEvent({.waitExtraNEventsBeforeConsider = 2});
}

}  // namespace

// gameController must be set before this, since UseSingleDeck reads its round and goes into the
// storage keys. The settings come before the seeds that use them, and the statistics before a new
// game, which picks its deal by the number of successes.
void SpiderOfflineController::Initialize()
{
    LevelControllerExt::Initialize();
    InitAbValues();
    CreateToasts();
    LoadPersistentData();
    ActivateRestartButton();
    for (auto& button : {undoButton, redoButton, unlockButton})
        button->restsWhile = [this] { return isComplete_; };
    Canvas::FitAll();
    FitToScreen();
    spiderSeeds.emplace(difficultySetting, UseSingleDeck(), abSettings()->Values());
    LoadStats();

    saverLoader.emplace(Format("SpiderSolitaire_Save_{0}_{1}", difficultySetting, UseSingleDeck()));
    if (!RestoreCheckpoint()) PlayNewGame();
    // The restore or the new game raised onChanged before the listener below was added, so the
    // buttons and the win are brought up to date by hand.
    UpdateButtons();
    KeepSavedBy([this] { SaveCheckPoint(); });
    CheckIfWon();
    gameController->onChanged.Add(*this, [this] {
        // Comes first, so that isComplete_ is settled before SaveCheckPoint asks for it.
        CheckIfWon();
        UpdateButtons();
        Save();
    });
    gameController->onGameComplete.Add(*this, [this] { OnGameComplete(); });
}

void SpiderOfflineController::InitAbValues()
{
    constexpr int oneDeckRangeVariants = 13;
    auto& options = MinigameSettings::Instance();
    InitAbSettings(experiments);
    abSettings()->OverrideValue(ForceShowTutorial, options.ForceShowSpiderTutorialAbValue());
    abSettings()->OverrideValue(UseNewText, options.SpiderUseNewTextAbValue());
    if (UseSingleDeck())
        abSettings()->ReduceRange(DiffRangeXHard, oneDeckRangeVariants, AbSettings::UserSet::OnlyNewUsers);
}

void SpiderOfflineController::CreateToasts()
{
    auto create = [this](const char* key, const char* message) {
        return &CreateSmartToast(key, message, 9, {.yOffset = -140});
    };
    alreadyUnlockedToast = create("alreadyUnlocked", "You've already added the extra column!");
    noMoreRedosToast =
        create("noMoreRedos", "No moves to redo! Use this button to redo moves you've undone!");
    noMoreUndosToast = create("noMoreUndos", "No moves to undo!");
    gameController->onStep.Add(*this, [this](auto step, bool hadAMove) {
        auto& toast = step == SpiderGameController::Step::Undo ? *noMoreUndosToast : *noMoreRedosToast;
        if (hadAMove)
            toast.OnCorrectEvent();
        else
            Explain(toast);
    });
}

// --- saving -----------------------------------------------------------------------------------------

void SpiderOfflineController::LoadPersistentData()
{
    persistentDataModel.emplace(
        Format("SpiderSolitaire_pd_{0}_{1}", difficultySetting, int(UseSingleDeck())));
    numUnlocksRemaining = persistentDataModel->GetInt(numUnlocksRemainingKey, 1);
    // A stored number that fails the check is replaced with 0 and written back at once.
    if (!Enforce::InRange(numUnlocksRemaining, 0, 2)) EnsureNumUnlocksRemainingNowZero();
}

void SpiderOfflineController::SavePersistentData()
{
    persistentDataModel->SetInt(numUnlocksRemainingKey, numUnlocksRemaining);
}

void SpiderOfflineController::EnsureNumUnlocksRemainingNowZero()
{
    numUnlocksRemaining = 0;
    SavePersistentData();
}

void SpiderOfflineController::LoadStats()
{
    stateLoader.emplace(Format("spider_{0}_{1}", difficultySetting, UseSingleDeck()));
    statistics = stateLoader->LoadJustExtraInfo<BaseStatistics>();
}

// Tells whether a checkpoint was found, even if there is nothing to ask about. A won round, or one
// without a move to undo or redo, goes straight on with the banner; otherwise the banner waits for
// OnResumeYes.
bool SpiderOfflineController::RestoreCheckpoint()
{
    auto round = saverLoader->LoadCheckPoint(UseSingleDeck());
    if (!round) return false;
    gameController->PlayFromCheckPoint(std::move(*round));
    if (GetRound().IsWon() || (!GetRound().HasUndoableMove() && !GetRound().HasRedoableMove())) {
        ShowBannerAd();
        return true;
    }
    Block(beforeResumeQuestion);
    DoAfterDelay(resumeQuestionDelay, [this] {
        OnDidLoad();
        Unblock(beforeResumeQuestion);
    });
    return true;
}

void SpiderOfflineController::SaveCheckPoint()
{
    // isComplete_ is already true while the last runs are still moving, so leaving the game then
    // does not bring it back.
    if (isComplete_ || !GameHasDoneSomething())
        saverLoader->ClearSavedCheckPoint();
    else
        saverLoader->SaveCheckPoint(gameController->RoundWithTime());
}

// --- playing ----------------------------------------------------------------------------------------

void SpiderOfflineController::PlayNewGame()
{
    // Must be reset before the new game, because that raises onChanged and a stale true would keep
    // the next win from counting.
    isComplete_ = false;
    SeedData deal = spiderSeeds->PickRandomSeed(statistics.totalSuccesses);
    gameController->PlayNewGame(deal.RuleSet(), deal.Seed);
    ShowBannerAd();
}

void SpiderOfflineController::Restart()
{
    // An abandoned game counts as a loss; a won one was counted by CheckIfWon already.
    if (!isComplete_) UpdateStats(false);
    PlayNewGame();
}

void SpiderOfflineController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    ShowBannerAd();
}

// Runs in each frame, so buttons that a banner has moved are soon taken into account. Their upper
// edge is the lowest point the columns may reach.
void SpiderOfflineController::FitToScreen()
{
    AdjustYOffset(gameController->object, gameController->View().TopRowY(), CloseButtonWorldPosBottomY(),
                  maxSpaceAtTopOfScreen);
    gameController->UpdateMaxColumnHeights(buttons->WorldRect().max.y);
}

void SpiderOfflineController::OnFrame()
{
    FitToScreen();
    gameController->hasFocus = canTap();
    if (canTap()) return dragManager.CheckForTouch2([this](const Touch& touch) { return OnTouch(touch); });
    // While taps are blocked, a run in hand goes back to its column.
    gameController->PressCancel();
    dragManager.EndAnyDrag();
}

bool SpiderOfflineController::OnTouch(const Touch& touch)
{
    // Tested only as the touch begins, so a drag may pass over a button without being broken off.
    bool isForAButton = touch.phase == TouchPhase::Began && Pointer::IsOverWidget(touch.position);
    return !isForAButton && gameController->OnTouch(touch);
}

void SpiderOfflineController::OnUndoButtonPressed()
{
    if (canTap()) gameController->DoUndo();
}

void SpiderOfflineController::OnRedoButtonPressed()
{
    if (canTap()) gameController->DoRedo();
}

void SpiderOfflineController::OnAddColumnButtonPressed()
{
    if (!canTap() || isComplete_) return;
    if (GetRound().unlockedExtraPile) return Explain(*alreadyUnlockedToast);
    auto give = [this](auto consume) {
        // The unlock is consumed before AddColumn, whose onChanged shows the number again and
        // saves.
        consume();
        gameController->AddColumn();
    };
    OnPowerUpButtonClick({.button = unlockButton,
                          .reason = RewardedAdReason::UnlockBonusCell,
                          .givePowerUp = give,
                          .adjustNumberOfHints = [this](int) { EnsureNumUnlocksRemainingNowZero(); }});
}

void SpiderOfflineController::UpdateButtons()
{
    undoButton->SetInactive(!GetRound().HasUndoableMove());
    redoButton->SetInactive(!GetRound().HasRedoableMove());
    unlockButton->SetNumber(numUnlocksRemaining);
    unlockButton->SetInactive(GetRound().unlockedExtraPile);
}

// On a wide screen the banner is taller, and the usual lift would leave the labels under it.
void SpiderOfflineController::OnBannerHeightChanged(float height)
{
    // A banner of 300 pixels at scale 2 is 150 canvas pixels high, 30 more than the room, so the
    // buttons rise by 30. At 200 pixels the overlap is -20 and the lift stays at 16; without a
    // banner it is 0.
    float overlap = height / Screen::CanvasScale() - roomBelowLabels;
    buttons->SetAt({0, height > 0 ? std::max(liftAboveBanner, overlap) : 0});
}

// --- the end ----------------------------------------------------------------------------------------

// The win counts before the last runs are on their way home: the game may be left meanwhile.
void SpiderOfflineController::CheckIfWon()
{
    // onChanged comes again as the last runs go home; the flag lets the win count once.
    if (isComplete_ || !GetRound().IsWon()) return;
    isComplete_ = true;
    NoteWin();
    UpdateStats(true);
}

void SpiderOfflineController::UpdateStats(bool succeeded)
{
    statistics.AddResult(succeeded);
    SaveStats();
    ReportStatistics(BoardStatistics(statistics));
}

void SpiderOfflineController::FillTrackingInf(Json& inf)
{
    constexpr int twoSuits = 100000, oneDeck = 200000;
    const Round& round = gameController->RoundWithTime();
    Enforce::InRange(round.currentLevelSeed, -1, 1 << 16);
    // Seeds in the checked range are smaller than either mark, so the sums can't collide: seed
    // 1234 with two suits and one deck gives 301234.
    inf.Set("deck_id", round.currentLevelSeed + (round.ruleSet.nSuits == 2 ? twoSuits : 0) +
                           (UseSingleDeck() ? oneDeck : 0));
    TrackEffort(inf, round.numMoves, round.numUndos, round.timeSoFarOnThisPuzzleMs, round.unlockedExtraPile);
}

std::string SpiderOfflineController::DescribeState()
{
    return Format("free columns {0}, {1}", numUnlocksRemaining, GetRound());
}

}  // namespace lumidor::spider
