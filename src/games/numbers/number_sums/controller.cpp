#include "games/numbers/number_sums/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/widgets/icon_switch.h"
#include "gameframework/widgets/level_banner.h"
#include "gameframework/widgets/lives_view.h"
#include "gameframework/widgets/popup_words.h"
#include "gameframework/widgets/power_button.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"
#include "platform/base/report.h"

namespace lumidor::number_sums {
namespace {

using enum NumberSumsAction;

constexpr float tapDelayAfterWrongAction = 0.6f;
constexpr float autoWinPreDelay = 0.4f, autoWinTime = 0.7f;
constexpr float autoCompleteTimeBetweenCells = 0.12f, autoCompleteTimeAfterAllCells = 0.3f;
constexpr float delayBeforeCelebration = 1, delayAfterCelebration = 1;
constexpr int levelsPerFreeHint = 5;

}  // namespace

void NumberSumsController::OnStart()
{
    DisposableTimer timer("NumberSums.Start()", {.logTimeTakenAsInfo = true});
    LevelControllerExt::OnStart();
    ReadSettings();
    coach_ = object.With<Coach>(*this, game_.board, *view, *toggleHint, experiments_->CoachingRules());
    toggle->onChanged.Add([this](int) { coach_->OnToggleChanged(); });
    ActivateRestartButton();
    LoadState();
    // A lost level is played again, so unlike other games this one is kept when it ends.
    KeepSavedBy([this] { SaveState(); });
    hintButton->SetNumber(game_.hintsRemaining);
    UpdateLevel(Level() + 1, false);
    ShowBannerAd();
    CheckLives();
    CheckGoal();
}

void NumberSumsController::ReadSettings()
{
    InitAbSettings(Experiments::VariantCounts(), {.deprecated = Experiments::Deprecated()});
    Experiments::Adjust(*abSettings());
    experiments_.emplace(*abSettings(), difficultySetting);
    auto& options = MinigameSettings::Instance();
    autoFinishes_ = options.NumberSumsAutoFinish;
    view->miniSums = options.NumberSumsMiniSumModeDown ? MiniSums::Down
                     : options.NumberSumsMiniSumModeUp ? MiniSums::Up
                                                       : MiniSums::Hidden;
}

void NumberSumsController::ApplyAbSettings()
{
    coach_->SetRules(experiments_->CoachingRules());
    levelLoader_.reset();
}

// --- levels -----------------------------------------------------------------------------------------

void NumberSumsController::LoadState()
{
    stateLoader_.emplace(Format("numberSums_{0}", difficultySetting));
    if (PendingProgressReset()) {
        stateLoader_->ClearState();
        Loader().ResetProgressForDiff();
    }
    std::string stored;
    bool isRestored = stateLoader_->LoadState([this, &stored](const std::string& text) {
        stored = text;
        game_ = SavedGame::Deserialize(text);
        return true;
    });
    if (!isRestored) return LoadLevel(stored.empty() ? 0 : LevelOfDamagedSave(stored));
    ShowBoard();
}

// The level number is believed when the id and the hash beside it still belong together.
int NumberSumsController::LevelOfDamagedSave(const std::string& text)
{
    SavedGame header;
    if (!Guarded("Reading the level number", [&] { header = SavedGame::ReadHeader(text); })) return 0;
    auto* level = header.currentLevelId < AllLevelsCount ? Loader().GetLevel(header.currentLevelId) : nullptr;
    return level && level->Hash() == header.currentLevelHash ? header.currentLevel : 0;
}

void NumberSumsController::SaveState()
{
    SavedGame now = game_;
    now.timeSoFarOnThisPuzzleMs = GetTotalTimeInLevelMs();
    stateLoader_->SaveState([&now] { return now.Serialize(); }, false);
}

NumberSumsLevelLoader& NumberSumsController::Loader()
{
    if (!levelLoader_) levelLoader_.emplace(experiments_->LoaderOptions(), experiments_->Choice());
    return *levelLoader_;
}

void NumberSumsController::LoadLevel(int index)
{
    NumberSumsLevel level = Loader().GetCurrentLevel(index);
    DisposableTimer timer("NumberSums.ChangeCurrentLevel()");
    game_ = {.currentLevel = index,
             .currentLevelId = level.LevelID,
             .currentLevelHash = level.Hash(),
             .board = NumberSums(level),
             .hintsRemaining = game_.hintsRemaining};
    puzzleTimer_.Reset();
    ShowBoard();
    TrackLevelStart();
}

void NumberSumsController::JumpTo(int index)
{
    EndRound();
    isCelebrating_ = false;
    LoadLevel(index);
    UpdateLevel(Level() + 1, false);
    ShowBannerAd();
    Save();
}

void NumberSumsController::LoadPrevLevel()
{
    JumpTo(Level() > 0 ? Level() - 1 : std::max(0, Loader().NumLevels() - 1));
}

void NumberSumsController::Restart()
{
    game_.board.Restart();
    game_.lives = maxLives;
    isCelebrating_ = false;
    ShowBoard();
    ShowBannerAd();
}

void NumberSumsController::ShowBoard()
{
    view->Show(game_.board);
    livesView->Show(game_.lives - 1);
    toggle->Choose(int(Erase), false);
    coach_->OnNewBoard();
}

// --- actions ----------------------------------------------------------------------------------------

void NumberSumsController::HandleTap(Vec3 world, bool isLongPress)
{
    bool marks = (toggle->Chosen() == int(Mark)) != isLongPress;
    if (canTap()) Act(view->PositionAt(world), marks ? Mark : Erase, isLongPress, false);
}

void NumberSumsController::Act(Vec2i at, NumberSumsAction action, bool isLongPress, bool isHint)
{
    auto tap = game_.board.TapAt(at, action);
    if (tap == NumberSums::Tap::Wrong && !coach_->Forgives(at, action, isLongPress)) WrongActionPerformed(at);
    if (tap != NumberSums::Tap::Right) return;
    coach_->OnRightAction(at, isHint);
    ShowSolved(at, false);
    Save();
    CheckGoal();
}

void NumberSumsController::ShowSolved(Vec2i at, bool isAutomatic)
{
    auto& board = game_.board;
    view->ShowSolved(board, at);
    Haptic::LightFeedback();
    if (board[at].isCorrect)
        PlayAudio(isAutomatic ? "auto_circle" : "circle");
    else
        PlayAudio(isAutomatic ? "auto_erase" : "erase");
    if (board.NumOpen(at, true) == 0 || board.NumOpen(at, false) == 0)
        PlayAudio("line", {.volume = isAutomatic ? 0.5f : 1, .delay = 0.1f});
}

void NumberSumsController::WrongActionPerformed(Vec2i at)
{
    Block(AfterWrongAction);
    DoAfterDelay(tapDelayAfterWrongAction, [this] { Unblock(AfterWrongAction); });
    view->At(at).FlashWrong();
    PlayAudio("error");
    Haptic::MediumFeedback();
    for (float delay : {0.f, 0.2f, 0.4f}) DoAfterDelay(delay, Haptic::HeavyFeedback);
    coach_->OnWrongAction();
    game_.lives = std::max(0, game_.lives - 1);
    livesView->Show(game_.lives - 1);
    Save();
    CheckLives();
}

void NumberSumsController::CheckLives()
{
    if (game_.lives > 0) return;
    HideBannerAd();
    ShowExtraLifePopup(
        [this](bool gotLife) {
            if (gotLife) {
                game_.lives = 1;
                livesView->Show(0);
                ShowBannerAd();
                return Save();
            }
            SetCanTap(false);
            Restart();
            GameOverFail();
        },
        {hintButton});
}

void NumberSumsController::HandleHintPowerButtonTap()
{
    if (!canTap()) return;
    OnPowerUpButtonClick({.button = hintButton,
                          .givePowerUp =
                              [this](auto spend) {
                                  HandleHintRequested();
                                  spend();
                              },
                          .freeUses = &game_.hintsRemaining,
                          .autoHideAndShowBanners = true});
}

void NumberSumsController::HandleHintRequested()
{
    ++game_.hintsUsedOnThisPuzzle;
    ShowBannerAd();
    if (auto move = coach_->NextMove()) return Act(move->gridPosition, move->action, false, true);
    Enforce::Fail("NumberSums - No hint found using the strategies.");
    auto open = game_.board.Digits();
    std::erase_if(open, [this](Vec2i at) { return game_.board[at].isSolved; });
    if (open.empty()) return;
    Vec2i at = open[Random::Current().Int(0, int(open.size()))];
    Act(at, game_.board[at].RightAction(), false, false);
}

// --- the end of a level -----------------------------------------------------------------------------

void NumberSumsController::CheckGoal()
{
    bool onlyCircling = game_.board.OpenDigits(Erase).empty();
    bool onlyErasing = experiments_->AutoFinishBothDirs() && game_.board.OpenDigits(Mark).empty();
    if (!onlyCircling && !onlyErasing) return;
    if (!autoFinishes_) coach_->OnOnlyLeft(onlyCircling ? Mark : Erase);
    if (autoFinishes_ || game_.board.IsSolved()) StartRoutine(CelebrateCo(autoFinishes_));
}

Routine NumberSumsController::CelebrateCo(bool isAutoWin)
{
    isCelebrating_ = true;
    Block(Celebrating);
    HideBannerAd();
    if (isAutoWin) {
        co_await Seconds{autoWinPreDelay};
        levelCompletePopup->PopUp(Palette::teal);
        co_await Seconds{autoWinTime};
        levelCompletePopup->FadeOut(delayBeforeCelebration / 2);
    }
    co_await Seconds{delayBeforeCelebration};
    for (NumberSumsAction action : std::array{Mark, Erase}) {
        if (autoFinishAnimationStyle == AutoFinishAnimationStyle::NoAnimation) break;
        Routine finish = PerformAutoAction(action);
        co_await std::move(finish);
    }
    PlayAudio("win");
    float seconds = view->Celebrate(game_.board) + delayAfterCelebration;
    co_await Seconds{seconds};
    coach_->ResetSomeThings();
    nextLevelPopup->Show(0, [this] { GoToNextLevel(); });
}

Routine NumberSumsController::PerformAutoAction(NumberSumsAction action)
{
    std::vector<Vec2i> rest = game_.board.OpenDigits(action);
    for (Vec2i at : rest) {
        game_.board.TapAt(at, action);
        ShowSolved(at, true);
        if (autoFinishAnimationStyle == AutoFinishAnimationStyle::Stagered)
            co_await Seconds{autoCompleteTimeBetweenCells};
    }
    if (!rest.empty()) co_await Seconds{autoCompleteTimeAfterAllCells};
}

void NumberSumsController::GoToNextLevel()
{
    TrackLevelSuccess();
    LoadLevel(Level() + 1);
    bool givesHint = (Level() + 1) % levelsPerFreeHint == 0;
    game_.hintsRemaining += givesHint;
    Save();
    ShowBetweenLevelsInterstitialMaybe(0, false, [this, givesHint](bool isReady) {
        if (!isReady) return;
        ShowBannerAd();
        UpdateLevel(Level() + 1, true);
        hintButton->SetNumber(game_.hintsRemaining, givesHint);
        isCelebrating_ = false;
        Unblock(Celebrating);
    });
}

// --- for tracking and scripts -----------------------------------------------------------------------

Json NumberSumsController::GetGeneralTrackingInfo(bool isStart)
{
    Json info{Json::Object()};
    info.Set("game", "numberSums").Set("level_id", game_.currentLevelHash).Set("level_n", Level());
    if (!isStart)
        info.Set("play_time_total", GetTotalTimeInLevelMs() / 1000.f)
            .Set("hints_used", game_.hintsUsedOnThisPuzzle);
    abSettings()->AddToExtraInf(info, false);
    return info;
}

std::string NumberSumsController::DescribeState()
{
    return Format("level {0}, lives {1}, free hints {2}\n{3}", Level() + 1, game_.lives, game_.hintsRemaining,
                  game_.board.ToString());
}

}  // namespace lumidor::number_sums
