/*
 * Runs a round from the loaded save to the next level. Taps, long presses and hints all meet in
 * Act, which lets the board judge the action and then tells the coach, the view, the save and the
 * check for a win, in that order. A mistake takes the other path, through WrongActionPerformed to
 * the lives and the popup for an extra one. A win starts a routine that solves what is left,
 * celebrates and offers the next level, with taps blocked until that level is ready. What has to
 * survive a restart of the app is held in game_, and a derived view is refreshed from it by
 * ShowBoard.
 */
#include "games/numbers/number_sums/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/widgets/game_level.h"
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
constexpr float delayBeforeStartingEndGameCelebrationFX = 1, delayAfterEndGameCelebrationFXEnded = 1;
constexpr float lineOrColCompleteSoundDelay = 0.1f, boardCompleteSoundDelay = 0;
constexpr float wrongActionMultiHapticsInterval = 0.2f;
constexpr int wrongActionMultiHapticsAmount = 3;
constexpr int levelsPerFreeHint = 5;

constexpr const char *markSound = "circle", *autoMarkSound = "auto_circle", *eraseSound = "erase",
                     *autoEraseSound = "auto_erase", *wrongActionSound = "error",
                     *lineOrColCompleteSound = "line", *boardCompleteSound = "win";

}  // namespace

void NumberSumsController::OnStart()
{
    DisposableTimer timer("NumberSums.Start()", {.logTimeTakenAsInfo = true});
    LevelControllerExt::OnStart();
    // Comes before the options and the coach, since both take values from the variants.
    DoAbSettingsInit();
    ReadOptions();
    // The host's alternative colour is meant for a dark background.
    if (auto* host = LumidorGameView::Instance())
        host->ui.gameLevel->SetTextColor({Palette::ink.light, host->altLevelTextColor.dark});
    // The coach has to exist before LoadState, because showing the board hands it over to the
    // coach.
    coach_ = object.With<Coach>(*this, game_.board, *view, *toggleHint, variants().CoachingRules());
    toggle->onChanged.Add([this](int) { coach_->HandleToggleChanged(); });
    ActivateRestartButton();
    LoadState();
    // A lost level is played again, so unlike other games this one is kept when it ends.
    KeepSavedBy([this] { SaveState(); });
    // The number of free hints is known only once the state is loaded.
    hintButton->SetNumber(game_.hintsRemaining);
    UpdateLevel(Level() + 1, false);
    ShowBannerAd();
    // A save can hold a board without lives or one that is already won, if the app was closed at
    // the popup or during the celebration. These two checks pick up from there.
    CheckLives();
    CheckGoal();
}

void NumberSumsController::GameIsAboutToExit()
{
    TrackLevelQuit();
    // OnStart coloured a label that belongs to the host, so the colour is given back on leaving.
    if (auto* host = LumidorGameView::Instance()) host->ui.gameLevel->ResetTextColor();
}

void NumberSumsController::DoAbSettingsInit()
{
    InitAbSettings(Variants::experiments);
    variants().Adjust();
}

void NumberSumsController::ReadOptions()
{
    auto& options = MinigameSettings::Instance();
    SetAutoFinishMode(options.NumberSumsAutoFinish ? AutoFinishMode::enable : AutoFinishMode::disabled,
                      variants().AutoFinishBothDirs());
    // Counting down wins if both options are set.
    view->miniSums = options.NumberSumsMiniSumModeDown ? MiniSums::Down
                     : options.NumberSumsMiniSumModeUp ? MiniSums::Up
                                                       : MiniSums::Hidden;
}

void NumberSumsController::SetAutoFinishMode(AutoFinishMode mode, bool alsoAutoErase)
{
    autoFinishMode_ = mode;
    autoFinishModeAlsoAutoErase_ = alsoAutoErase;
}

void NumberSumsController::ApplyAbSettings()
{
    coach_->SetRules(variants().CoachingRules());
    // The next use builds a loader with the new settings; the level being played stays as it is.
    levelLoader_.reset();
}

// --- levels -----------------------------------------------------------------------------------------

void NumberSumsController::LoadState()
{
    stateLoader_.emplace(Format("numberSums_{0}", difficultySetting));
    // A pending reset has to be applied before the save is read, or the old progress would come
    // back.
    if (PendingProgressReset()) {
        stateLoader_->ClearState();
        EnsureLevelLoaderLoaded().ResetProgressForDiff();
    }
    std::string stored;
    bool isRestored = stateLoader_->LoadState([this, &stored](const std::string& text) {
        // Kept before the text is parsed, so that its level number can still be looked for if
        // parsing fails. It stays empty when there was no save, and then play starts at level 0.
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
    // An id past the end of the list is not looked up; it gives no level, and the answer is 0.
    auto* level = header.currentLevelId < AllLevelsCount
                      ? EnsureLevelLoaderLoaded().GetLevel(header.currentLevelId)
                      : nullptr;
    return level && level->Hash() == header.currentLevelHash ? header.currentLevel : 0;
}

void NumberSumsController::SaveState()
{
    // The time is put into a copy, so saving doesn't change the running game.
    SavedGame now = game_;
    now.timeSoFarOnThisPuzzleMs = GetTotalTimeInLevelMs();
    stateLoader_->SaveState([&now] { return now.Serialize(); }, false);
}

NumberSumsLevelLoader& NumberSumsController::EnsureLevelLoaderLoaded()
{
    if (!levelLoader_) levelLoader_.emplace(variants().LoaderOptions(), variants().Choice());
    return *levelLoader_;
}

void NumberSumsController::LoadLevel(int index)
{
    NumberSumsLevel level = EnsureLevelLoaderLoaded().GetCurrentLevel(index);
    DisposableTimer timer("NumberSums.ChangeCurrentLevel()");
    // Replaces the whole state, so fields not named here, such as the hints used, fall back to
    // their defaults. The free hints are carried over by hand because they belong to the player
    // and not to the level.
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

void NumberSumsController::ForceResetState()
{
    // Keeps the board on screen, the lives and the free hints. The level's number, id and hash and
    // the counted time and hints go back to their defaults.
    game_ = {.board = game_.board, .lives = game_.lives, .hintsRemaining = game_.hintsRemaining};
}

void NumberSumsController::LoadPrevLevel()
{
    // Wraps from the first level to the last: with 500 levels, 0 leads to 499. An empty list would
    // give -1, which is raised to 0.
    JumpTo(Level() > 0 ? Level() - 1 : std::max(0, EnsureLevelLoaderLoaded().NumLevels() - 1));
}

void NumberSumsController::Restart()
{
    game_.board.Restart();
    // Set before ShowBoard, which passes the lives on to their view. The level's used hints are
    // not reset, as the same puzzle goes on.
    game_.lives = maxLives;
    isCelebrating_ = false;
    ShowBoard();
    ShowBannerAd();
}

void NumberSumsController::ShowBoard()
{
    view->Show(game_.board);
    SetLives(game_.lives);
    // The toggle's index is the value of the enum, 0 for Erase and 1 for Mark; ActionSelected
    // relies on the same match.
    toggle->Choose(int(Erase), false);
    coach_->OnNewBoard();
}

// --- actions ----------------------------------------------------------------------------------------

NumberSumsAction NumberSumsController::ActionSelected() const
{
    return NumberSumsAction(toggle->Chosen());
}

void NumberSumsController::HandleTap(Vec3 world)
{
    if (canTap()) Act(view->PositionAt(world), ActionSelected(), false, false);
}

void NumberSumsController::HandleLongPress(Vec3 world)
{
    // Acts with the other tool for this one touch and leaves the toggle where it is.
    if (canTap()) Act(view->PositionAt(world), ActionSelected() == Mark ? Erase : Mark, true, false);
}

void NumberSumsController::Act(Vec2i at, NumberSumsAction action, bool isLongPress, bool isHint)
{
    auto tap = game_.board.TapAt(at, action);
    // The coach is asked about wrong actions alone, and where it forgives one, no life is lost. A
    // tap that the board ignores passes both tests and ends here.
    if (tap == NumberSums::Tap::Wrong && !coach_->ShouldIgnoreAction(at, action, isLongPress))
        WrongActionPerformed(at);
    if (tap != NumberSums::Tap::Right) return;
    // Follows the change to the board, from which the coach works out the next move.
    coach_->OnRightAction(at, isHint);
    ShowSolved(at, false);
    // Saved before the check, so the last digit isn't lost if the app closes during the
    // celebration.
    Save();
    CheckGoal();
}

void NumberSumsController::ShowSolved(Vec2i at, bool isAutomatic)
{
    auto& board = game_.board;
    view->CellEventHappened(board, at);
    Haptic::LightFeedback();
    if (board[at].isCorrect)
        PlayAudio(isAutomatic ? autoMarkSound : markSound);
    else
        PlayAudio(isAutomatic ? autoEraseSound : eraseSound);
    // Plays once even if the digit completes both its lines, a little after the sound of the
    // action itself.
    if (board.IsLineComplete(at, true) || board.IsLineComplete(at, false))
        PlayAudio(lineOrColCompleteSound, {}, lineOrColCompleteSoundDelay);
}

void NumberSumsController::WrongActionPerformed(Vec2i at)
{
    // Keeps a hasty second tap from costing another life.
    Block(AfterWrongAction);
    DoAfterDelay(tapDelayAfterWrongAction, [this] { Unblock(AfterWrongAction); });
    view->At(at).PerfornWrongActionAnimation();
    PlayAudio(wrongActionSound);
    Haptic::MediumFeedback();
    // Strong pulses at 0, 0.2 and 0.4 s, which all fall within the blocked 0.6 s.
    for (int pulse = 0; pulse < wrongActionMultiHapticsAmount; ++pulse)
        DoAfterDelay(pulse * wrongActionMultiHapticsInterval, Haptic::HeavyFeedback);
    coach_->OnWrongAction();
    DecreaseLives();
    // The lost life is stored before the popup opens, so closing the app there doesn't bring it
    // back.
    Save();
    CheckLives();
}

void NumberSumsController::SetLives(int lives)
{
    game_.lives = std::clamp(lives, 0, maxLives);
    // The view is given one less than the number of lives: 3 gives 2, and none gives -1.
    livesView->Show(game_.lives - 1);
}

void NumberSumsController::CheckLives()
{
    if (game_.lives > 0) return;
    HideBannerAd();
    ShowExtraLifePopup(
        [this](bool gotLife) {
            if (gotLife) {
                IncreaseLives();
                ShowBannerAd();
                return Save();
            }
            // Restarting first means that the failed round already has a fresh board and full
            // lives when the game-over step runs.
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
    PerformHint(coach_->NextMove());
}

// The move is taken by value, because Act makes the coach replace the one that it holds.
void NumberSumsController::PerformHint(std::optional<StrategyInfo> move)
{
    if (move) return Act(move->gridPosition, move->action, false, true);
    Enforce::Fail("NumberSums - No hint found using the strategies.");
    // The player asked for a hint and still gets one: the missing strategy is reported, then an
    // open digit is solved at random. If no digit is open, nothing happens.
    DoRandomSolveMove();
}

void NumberSumsController::DoRandomSolveMove()
{
    auto open = game_.board.Digits();
    std::erase_if(open, [this](Vec2i at) { return game_.board.IsGridPositionSolved(at); });
    if (open.empty()) return;
    Vec2i at = open[Random::Current().Int(0, int(open.size()))];
    Act(at, game_.board[at].RightAction(), false, false);
}

// --- the end of a level -----------------------------------------------------------------------------

void NumberSumsController::CheckGoal()
{
    auto onlyLeft = game_.board.CheckAutoFinish(autoFinishModeAlsoAutoErase_);
    // Empty while more than one kind of action is left, or while the kind that is left doesn't
    // count.
    if (!onlyLeft) return;
    // With auto finish the win starts while digits are still open; the celebration solves them.
    if (autoFinishMode_ == AutoFinishMode::enable) return HandleOnWin(true);
    coach_->HandleAutoWinPossible(*onlyLeft);
    // Asked only after the test above, so CheckAutoFinish has to give a value for a fully solved
    // board as well.
    if (game_.board.IsSolved()) HandleOnWin(false);
}

void NumberSumsController::HandleOnWin(bool isAutoWin)
{
    isCelebrating_ = true;
    // Stays in force through the whole routine and the popup, until LoadNextLevel lifts it.
    Block(Celebrating);
    HideBannerAd();
    StartRoutine(PerformGameCompleteCelebration(isAutoWin));
}

Routine NumberSumsController::PerformGameCompleteCelebration(bool isAutoWin)
{
    // An automatic win needs announcing, since the player hasn't made the last moves. It adds 0.4
    // and 0.7 s to the pause of 1 s below, so the first digit follows after 2.1 s.
    if (isAutoWin) {
        co_await Seconds{autoWinPreDelay};
        levelCompletePopup->PopUp(Palette::teal);
        co_await Seconds{autoWinTime};
        levelCompletePopup->FadeOut(delayBeforeStartingEndGameCelebrationFX / 2);
    }
    co_await Seconds{delayBeforeStartingEndGameCelebrationFX};
    // Circles first, then erases. After a win by hand both lists are empty and cost no time.
    for (NumberSumsAction action : std::array{Mark, Erase}) {
        if (autoFinishAnimationStyle == AutoFinishAnimationStyle::NoAnimation) break;
        Routine finish = PerformAutoAction(action);
        co_await std::move(finish);
    }
    PlayAudio(boardCompleteSound, {}, boardCompleteSoundDelay);
    // Celebrate returns 0.025 s for a digit, so 25 digits and the closing pause make 1.625 s.
    float seconds = view->Celebrate(game_.board) + delayAfterEndGameCelebrationFXEnded;
    co_await Seconds{seconds};
    coach_->ResetSomeThings();
    nextLevelPopup->Show(0, [this] { LoadNextLevel(); });
}

Routine NumberSumsController::PerformAutoAction(NumberSumsAction action)
{
    // Listed before the loop, because solving a digit takes it off the open ones.
    std::vector<Vec2i> rest = game_.board.OpenDigits(action);
    for (Vec2i at : rest) {
        game_.board.SolveForAutoComplete(at);
        ShowSolved(at, true);
        // Staggered, 10 digits take 1.2 s and the closing pause 0.3 s. In the other styles they
        // are all solved at once and just the pause remains.
        if (autoFinishAnimationStyle == AutoFinishAnimationStyle::Stagered)
            co_await Seconds{autoCompleteTimeBetweenCells};
    }
    if (!rest.empty()) co_await Seconds{autoCompleteTimeAfterAllCells};
}

void NumberSumsController::LoadNextLevel()
{
    // Has to come before LoadLevel, which overwrites the finished level's number, time and hints.
    TrackLevelSuccess();
    LoadLevel(Level() + 1);
    // The new level is already loaded, and numbers count from 0. The hint therefore comes on
    // reaching the levels shown as 5, 10, 15 and so on.
    bool givesHint = (Level() + 1) % levelsPerFreeHint == 0;
    game_.hintsRemaining += givesHint;
    // Stores the new level and the gift before an ad can interrupt.
    Save();
    ShowBetweenLevelsInterstitialMaybe(0, false, [this, givesHint](bool isReady) {
        // Until the callback reports ready, the block stays on and the new board can't be played
        // behind the ad.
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
    info.Set("game", "numberSums").Set("level_id", GetCurrentLevelHash()).Set("level_n", Level());
    // A level that has just started has no time or hints to report. Time goes out in seconds, so
    // 12500 ms becomes 12.5.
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
