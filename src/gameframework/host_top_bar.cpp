// The top bar around a game, the host's questions, and its toasts.
#include "foundation/enforce.h"
#include "foundation/log.h"
#include "foundation/scene_util.h"
#include "framework/button.h"
#include "gameframework/confirmation_popup_view.h"
#include "gameframework/level_controller_ext.h"
#include "gameframework/lumidor_game_view.h"
#include "ui/toast_hint.h"

namespace lumidor {

using Reason = LevelControllerExt::CanTapIndex;

// Blocks hold from now on; they end a moment later, so that the tap on the popup doesn't reach the game.
void LumidorGameView::UpdateCanTap(int index, bool canTap, bool withDelay)
{
    auto update = [this, index, canTap] {
        if (auto* controller = GetLevelControllerExt()) controller->UpdateCanTap(index, canTap);
    };
    DoAfterDelay(*this, withDelay ? 0.2 : 0, update, true);
}

// --- restart ----------------------------------------------------------------------------------------

void LumidorGameView::ActivateRestartButton(std::function<void()> onRestartDeclined,
                                            std::function<void()> onRestartTappedOverride,
                                            std::function<void()> onInactiveRestartTapped)
{
    onRestartDeclined_ = std::move(onRestartDeclined);
    onRestartTappedOverride_ = std::move(onRestartTappedOverride);
    onInactiveRestartTapped_ = std::move(onInactiveRestartTapped);
    SetRestartButtonGreyed(false);
}

void LumidorGameView::SetRestartButtonGreyed(bool greyed)
{
    if (ui.restartButton) ui.restartButton->object.SetActive(!greyed);
    if (ui.inactiveRestartButton) ui.inactiveRestartButton->object.SetActive(greyed);
}

void LumidorGameView::OnRestartButtonTapped()
{
    if (onRestartTappedOverride_) return onRestartTappedOverride_();
    auto* controller = GetLevelControllerExt();
    if (controller && (!controller->canTap() || !controller->CanRestartRightNow())) return;

    ui.restartPopup->ResetTexts();
    auto& info = *gameInfo_;
    if (!info.restartTitle.empty()) ui.restartPopup->AdjustTitle(info.restartTitle);
    if (!info.restartDescription.empty()) ui.restartPopup->AdjustDescription(info.restartDescription);
    ui.restartPopup->AdjustYesText(info.restartYesText.empty() ? "Restart" : info.restartYesText);
    ui.restartPopup->Show();
    if (controller) controller->OnRestartDialogOpen();
    UpdateCanTap(Reason::RestartPopupShowing, false, false);
}

void LumidorGameView::OnInactiveRestartButtonTapped()
{
    if (onInactiveRestartTapped_) onInactiveRestartTapped_();
}

void LumidorGameView::OnRestartYes()
{
    Log::Info("OnRestartYes()");
    ui.restartPopup->Hide();
    if (auto* controller = GetLevelControllerExt()) controller->OnRestartDialogClose();
    NoteRestart();
    NoteEndReason("restart");
    DoEndOrRestart(true, true, true);
    UpdateCanTap(Reason::RestartPopupShowing, true, true);
}

void LumidorGameView::OnRestartNo()
{
    ui.restartPopup->Hide();
    if (auto* controller = GetLevelControllerExt()) controller->OnRestartDialogClose();
    if (onRestartDeclined_) onRestartDeclined_();
    UpdateCanTap(Reason::RestartPopupShowing, true, true);
}

void LumidorGameView::NoteRestart()
{
    if (!GameHasDoneSomething() || PlayingVsHuman()) return;
    ResetStreak();
}

// --- resume -----------------------------------------------------------------------------------------

void LumidorGameView::ShowResumePopup()
{
    resumePopupDidItsThingAlready_ = false;
    if (justShowedInGameInterstitial_) {
        if (auto* controller = GetLevelControllerExt()) controller->OnResumeYes();
        return;
    }
    ui.resumePopup->ResetTexts();
    if (!gameInfo_->resumeTitle.empty()) ui.resumePopup->AdjustTitle(gameInfo_->resumeTitle);
    ui.resumePopup->Show();
    UpdateCanTap(Reason::ResumePopupShowing, false, false);
}

void LumidorGameView::OnResumeYes()
{
    if (std::exchange(resumePopupDidItsThingAlready_, true)) return;
    ui.resumePopup->Hide();
    UpdateCanTap(Reason::ResumePopupShowing, true, true);
    if (auto* controller = GetLevelControllerExt()) controller->OnResumeYes();
}

void LumidorGameView::OnResumeNo()
{
    if (std::exchange(resumePopupDidItsThingAlready_, true)) return;
    ui.resumePopup->Hide();
    UpdateCanTap(Reason::ResumePopupShowing, true, true);
    auto* controller = GetLevelControllerExt();
    // Without a restart the saved game goes on: the board must never stay dead.
    if (!controller ||
        !Enforce::True(controller->CanRestart(), "Not-resuming requires restart functionality"))
        return;
    NoteRestart();
    controller->DoRestart();
}

// --- the way out ------------------------------------------------------------------------------------

void LumidorGameView::OnCloseButtonTapped()
{
    auto ignore = [](const char* why) {
        Log::Warning(std::string("OnCloseButtonTapped() - ") + why + ", so ignoring close");
    };
    auto* controller = GetLevelController();
    auto* ext = GetLevelControllerExt();
    if (!game_) return ignore("no game runs");
    if (controller && !controller->inited) return ignore("levelController not finished initing");
    if (closingAlready_) return ignore("closing already");
    if (ext && !ext->CanCloseRightNow()) return ignore("CanCloseRightNow() returned false");

    closingAlready_ = true;
    if (gameInfo_->closeNeedsConfirmation && GameHasDoneSomething()) {
        ui.confirmClosePopup->Show();
        UpdateCanTap(Reason::CloseConfirmationPopupShowing, false, false);
    } else {
        Close();
    }
}

void LumidorGameView::Close()
{
    NoteEndReason("close");
    extraTrackingInf_.Set("score", scores.GetAsDouble(Player::RED));
    Exit();
}

void LumidorGameView::OnConfirmCloseYes()
{
    ui.confirmClosePopup->Hide();
    Close();
}

void LumidorGameView::OnConfirmCloseNo()
{
    closingAlready_ = false;
    ui.confirmClosePopup->Hide();
    UpdateCanTap(Reason::CloseConfirmationPopupShowing, true, true);
}

void LumidorGameView::OnExitButtonTappedNotHeld()
{
    OnCloseButtonTapped();
}

void LumidorGameView::ShowCloseButton(bool show)
{
    if (!ui.closeButton) return;
    if (show) ui.closeButton->object.SetActive(true);
    ui.closeButton->SetActive(show);
}

float LumidorGameView::CloseButtonWorldPosBottomY() const
{
    return ui.closeButton ? ui.closeButton->object.WorldRect().min.y : 0;
}

// --- other buttons ----------------------------------------------------------------------------------

void LumidorGameView::ActivatePauseButton(std::function<void()> onTap)
{
    ShowButton(ui.pauseButton, std::move(onTap));
}

void LumidorGameView::HidePauseButton()
{
    if (ui.pauseButton) ui.pauseButton->object.SetActive(false);
}

void LumidorGameView::ActivateStatisticsButton(std::function<void()> onTap)
{
    ShowButton(ui.statisticsButton, std::move(onTap));
}

void LumidorGameView::ShowButton(Ref<WButton> button, std::function<void()> onTap)
{
    if (!Enforce::True(bool(button), "The top bar lacks this button")) return;
    button->callback.onTap.ClearRuntimeListeners();
    button->callback.onTap.AddRuntimeListener(std::move(onTap));
    button->object.SetActive(true);
}

void LumidorGameView::HideTopBarButtons()
{
    for (auto button : {ui.restartButton, ui.inactiveRestartButton, ui.pauseButton, ui.statisticsButton})
        if (button) button->object.SetActive(false);
    for (auto popup : {ui.restartPopup, ui.resumePopup, ui.confirmClosePopup})
        if (popup) popup->object.SetActive(false);
}

void LumidorGameView::OnLanguageChange() {}

void LumidorGameView::ChangeTurn(Player player)
{
    currentPlayer_ = player;
}

void LumidorGameView::MakeChangeTurnNotBlockInput() {}
void LumidorGameView::ShowUIScore(bool) {}

// --- toasts -----------------------------------------------------------------------------------------

bool LumidorGameView::ShowToast(const std::string& message, float autoHideAfter, const ToastOptions& options)
{
    bool facesBlue = PlayingVsHuman() && currentPlayer_ == Player::BLUE;
    return ui.toastHint && ui.toastHint->ShowToast(message, autoHideAfter, options, facesBlue);
}

bool LumidorGameView::ToastIsShowing() const
{
    return ui.toastHint && ui.toastHint->currentlyVisible;
}

const TimerExAppPauses& LumidorGameView::LastHidToastTimer() const
{
    return ui.toastHint->timeSinceLastHid;
}

void LumidorGameView::HideToast(bool instant)
{
    if (ToastIsShowing()) ui.toastHint->Hide(instant);
}

}  // namespace lumidor
