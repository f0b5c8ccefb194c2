// What the host asks over a game: whether to restart or leave it, and whether to go on with a saved or paused
// one.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "framework/button.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/confirmation_popup_view.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/statistics/statistics.h"
#include "models/global_ab_settings.h"
#include "models/popups/confirmation_popup.h"
#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/input/double_click.h"
#include "services/ads/ads_manager.h"

namespace lumidor {

using Reason = LevelControllerExt::CanTapIndex;

namespace {

const std::string& Or(const std::string& text, const std::string& otherwise)
{
    return text.empty() ? otherwise : text;
}

// The warning before a game is given up; another text when that also ends a win streak.
struct LossWarning {
    const char* plain;
    const char* withStreak = nullptr;
};
constexpr const char* restartsAsLoss = "If you restart now, it will count as a loss!";
constexpr const char* restartEndsStreak =
    "If you restart now, it will count as a loss and end your current win streak!";
constexpr const char* concedes = "Are you sure you want to concede defeat?";
constexpr const char* notResumedIsLoss = "If you restart, it will count as a loss!";
constexpr const char* notResumedEndsStreak =
    "If you restart, it will count as a loss and end your current win streak!";

constexpr const char* unfinishedEndsStreak = "If you don't finish this puzzle, your streak will be reset!";

struct Warnings {
    LossWarning restart, resume;
};
constexpr Warnings warnings[] = {
    // By the player's variant of StatisticsFor2p.
    {{""}, {""}},
    {{restartsAsLoss}, {notResumedIsLoss}},
    {{restartsAsLoss}, {""}},
    {{restartsAsLoss, restartEndsStreak}, {notResumedIsLoss, notResumedEndsStreak}},
    {{restartsAsLoss, restartEndsStreak}, {""}},
    {{concedes}, {notResumedIsLoss}},
    {{concedes}, {""}},
};

std::string WarningOf(LossWarning Warnings::*question, std::optional<int> winsAtStake)
{
    if (!winsAtStake) return {};
    auto& warning = warnings[GlobalAbSettings::Instance().StatisticsFor2p()].*question;
    return warning.withStreak && *winsAtStake > 0 ? warning.withStreak : warning.plain;
}

}  // namespace

// Blocks hold from now on; they end a moment later, so that the tap on the popup doesn't reach the game.
void LumidorGameView::UpdateCanTap(int index, bool canTap, bool withDelay)
{
    if (!canTap && index != Reason::Paused) HideToast();  // it would cover the question
    auto update = [this, index, canTap] {
        bool isAskedAgain = index == Reason::CloseConfirmationPopupShowing &&
                            (ui.confirmClosePopup->IsShown() || IsAskingToQuit());
        if (canTap && isAskedAgain) return;
        if (auto* controller = GetLevelControllerExt()) controller->UpdateCanTap(index, canTap);
    };
    DoAfterDelay(*this, withDelay ? 0.2 : 0, update, true);
}

// What moves by itself leaves the player time to look.
void LumidorGameView::GoOnAfter(int question)
{
    DoAfterDelay(
        *this, gameInfo_->runsInRealTime ? 0.6 : 0, [this, question] { UpdateCanTap(question, true, true); },
        true);
}

// Other players may end a game while it asks: there is nothing left to give up then.
void LumidorGameView::WithdrawQuestions()
{
    if (ui.restartPopup->IsShown()) OnRestartNo();
    if (ui.confirmClosePopup->IsShown()) OnConfirmCloseNo();
    if (IsAskingToQuit()) quitQuestion_->ClosePressed();
}

// --- restart ----------------------------------------------------------------------------------------

void LumidorGameView::ActivateRestartButton(std::function<void()> onRestartDeclined,
                                            std::function<void()> onRestartTappedOverride,
                                            std::function<void()> onInactiveRestartTapped)
{
    visit_.onRestartDeclined = std::move(onRestartDeclined);
    visit_.onRestartTapped = std::move(onRestartTappedOverride);
    visit_.onInactiveRestartTapped = std::move(onInactiveRestartTapped);
    SetRestartButtonGreyed(false);
}

void LumidorGameView::SetRestartButtonGreyed(bool greyed)
{
    ui.restartButton->object.SetActive(!greyed);
    ui.inactiveRestartButton->object.SetActive(greyed);
}

// Whether the running game, when nothing lies above it, lets a tap on the button do something now.
bool LumidorGameView::TakesRestart()
{
    auto* controller = GetLevelControllerExt();
    return !controller || !controller->inited || (!controller->IsBusy() && controller->CanRestartRightNow());
}

void LumidorGameView::OnRestartButtonTapped()
{
    if (visit_.onRestartTapped) return visit_.onRestartTapped();
    auto* controller = GetLevelControllerExt();
    if (controller && (!controller->canTap() || !controller->CanRestartRightNow())) return;

    auto& info = *gameInfo_;
    auto& popup = *ui.restartPopup;
    popup.ResetTexts();
    if (info.hasStreakAsScore) {
        popup.AdjustTitle(Or(info.restartTitle, "Start a new puzzle?"));
        popup.AdjustDescription(IsStreakAtStake()
                                    ? Or(info.restartDescriptionWhenWillEndStreak, unfinishedEndsStreak)
                                    : info.restartDescription);
        popup.AdjustYesText(Or(info.restartYesText, "New"));
    } else {
        popup.AdjustTitle(Or(info.restartTitle, "Restart the game?"));
        popup.AdjustDescription(Or(info.restartDescription, WarningOf(&Warnings::restart, WinsAtStake())));
        popup.AdjustYesText(Or(info.restartYesText, "Restart"));
    }
    popup.Show();
    if (controller) controller->OnRestartDialogOpen();
    UpdateCanTap(Reason::RestartPopupShowing, false, false);
}

void LumidorGameView::OnInactiveRestartButtonTapped()
{
    if (visit_.onInactiveRestartTapped) visit_.onInactiveRestartTapped();
}

void LumidorGameView::OnRestartYes()
{
    Log::Info("OnRestartYes()");
    ui.restartPopup->Hide();
    if (auto* controller = GetLevelControllerExt()) controller->OnRestartDialogClose();
    NoteRestart();
    NoteEndReason("restart");
    DoEndOrRestart({.playAgain = true, .restartFirst = true, .triggerRateApp = true});
    UpdateCanTap(Reason::RestartPopupShowing, true, true);
}

void LumidorGameView::OnRestartNo()
{
    ui.restartPopup->Hide();
    if (auto* controller = GetLevelControllerExt()) controller->OnRestartDialogClose();
    if (visit_.onRestartDeclined) visit_.onRestartDeclined();
    GoOnAfter(Reason::RestartPopupShowing);
}

// A game that is given up counts as lost.
void LumidorGameView::NoteRestart()
{
    if (!HasSomethingToLose() || PlayingVsHuman()) return;
    ResetStreak();
    if (!KeepsTwoPlayerStats()) return;
    if (gameInfo_->isFourPlayer)
        Statistics::NoteFourPlayerResult(gameId(), difficulty, Statistics::abandoned);
    else
        Statistics::NoteTwoPlayerRestart(gameId(), difficulty, ScoreForStatistics());
}

bool LumidorGameView::IsStreakAtStake() const
{
    return HasSomethingToLose() && streak_.currentStreak() > 0;
}

// So many in a row would end if the player gave up now. Nothing when it wouldn't count at all.
std::optional<int> LumidorGameView::WinsAtStake() const
{
    if (PlayingVsHuman() || !KeepsTwoPlayerStats() || !HasSomethingToLose()) return {};
    if (gameInfo_->isTwoPlayer) return Statistics::GetTwoPlayerStats(gameId(), difficulty).currentStreak;
    return Statistics::GetFourPlayerStats(gameId(), difficulty).currentWinStreak;
}

// --- resume -----------------------------------------------------------------------------------------

void LumidorGameView::ShowResumePopup(bool asks)
{
    visit_.hasAnsweredResume = false;
    round_.wasResumed = true;  // unless the answer is no
    if (!asks || visit_.followsAdInGame) {
        if (auto* controller = GetLevelControllerExt()) controller->OnResumeYes();
        return;
    }
    auto& popup = *ui.resumePopup;
    popup.ResetTexts();
    if (gameInfo_->hasStreakAsScore) {
        LoadScores();  // the puzzle may be one of the language that was just chosen
        popup.AdjustTitle("Continue the previous puzzle?");
        popup.AdjustNoText("New");
        if (IsStreakAtStake()) popup.AdjustDescription("If you don't continue, your streak will be reset!");
    } else {
        popup.AdjustDescription(WarningOf(&Warnings::resume, WinsAtStake()));
    }
    if (!gameInfo_->resumeTitle.empty()) popup.AdjustTitle(gameInfo_->resumeTitle);
    ui.resumePopup->Show();
    UpdateCanTap(Reason::ResumePopupShowing, false, false);
}

void LumidorGameView::OnResumeYes()
{
    if (std::exchange(visit_.hasAnsweredResume, true)) return;
    ui.resumePopup->Hide();
    reports_.Note("did_resume", true);
    reports_.Note("score_on_resume", scores.GetAsDouble(Player::RED));
    UpdateCanTap(Reason::ResumePopupShowing, true, true);
    if (auto* controller = GetLevelControllerExt()) controller->OnResumeYes();
}

void LumidorGameView::OnResumeNo()
{
    if (std::exchange(visit_.hasAnsweredResume, true)) return;
    ui.resumePopup->Hide();
    UpdateCanTap(Reason::ResumePopupShowing, true, true);
    auto* controller = GetLevelControllerExt();
    if (!controller) return;
    // Resume the saved game rather than leave the board without input.
    if (!Enforce::True(controller->CanRestart(), "Not-resuming requires restart functionality"))
        return controller->OnResumeYes();
    NoteRestart();
    round_ = {.scoresToBeat = CurrentBestScores()};
    controller->DoRestart();
    UpdateScorePostStart();
}

// --- close ------------------------------------------------------------------------------------------

const char* LumidorGameView::WarningBeforeClosing() const
{
    return IsStreakAtStake() ? unfinishedEndsStreak : "This game won't be saved.";
}

void LumidorGameView::AskBeforeClosing()
{
    ui.confirmClosePopup->AdjustDescription(WarningBeforeClosing());
    ui.confirmClosePopup->Show();
    UpdateCanTap(Reason::CloseConfirmationPopupShowing, false, false);
}

// When the player closes the window over a game that would be lost. Whoever does so again means it. The
// question lies above whatever is open and leaves it as it is.
bool LumidorGameView::AskBeforeQuitting()
{
    constexpr double longestDoubleClick = 0.5;
    if (round_.sinceAskedToQuit.IsStartedAndTimeSinceLessThan(longestDoubleClick)) return true;
    if (!game_ || finished || round_.isClosing || IsAskingToQuit()) return false;
    if (!gameInfo_->closeNeedsConfirmation || !HasSomethingToLose()) return false;
    if (AdsManager::instance().graphicsDisabled()) return false;  // nobody would see the question
    quitQuestion_ = GenericConfirmationPopupView::ShowPopup(
        {.title = "Leave the game?",
         .description = WarningBeforeClosing(),
         .okText = "Leave",
         .cancelText = "Cancel"},
        [] { App::Current().Quit(); }, [this] { GoOnAfter(Reason::CloseConfirmationPopupShowing); });
    round_.sinceAskedToQuit.Reset();
    UpdateCanTap(Reason::CloseConfirmationPopupShowing, false, false);
    return true;
}

bool LumidorGameView::IsAskingToQuit() const
{
    return quitQuestion_ && quitQuestion_->IsOpen();
}

void LumidorGameView::OnConfirmCloseYes()
{
    ui.confirmClosePopup->Hide();
    Close();
}

void LumidorGameView::OnConfirmCloseNo()
{
    round_.isClosing = false;
    ui.confirmClosePopup->Hide();
    GoOnAfter(Reason::CloseConfirmationPopupShowing);
}

// --- pause ------------------------------------------------------------------------------------------

void LumidorGameView::Pause()
{
    Appear(*ui.pauseSign);
    ui.pauseSign->Get<Group>()->touchable = true;
    UpdateCanTap(Reason::Paused, false, false);
}

bool LumidorGameView::IsPaused() const
{
    return ui.pauseSign->IsActive() && !ui.pauseSign->Get<WTransition>()->isDisappearing;
}

// What moves by itself would be lost behind another window. A question over the game holds it already, and so
// does the offer of a life, but not a pause that is just ending.
void LumidorGameView::PauseWithoutPlayer()
{
    if (!game_ || finished || IsOfferingLife() || !gameInfo_->runsInRealTime) return;
    if (!IsAnswerDue()) Pause();
}

void LumidorGameView::EndPause()
{
    EndDoubleClick();
    ui.pauseSign->Get<Group>()->touchable = false;  // the buttons around the game work again at once
    Disappear(*ui.pauseSign, [this] { UpdateCanTap(Reason::Paused, true, false); });
}

}  // namespace lumidor
