// The top bar around a game: the exit button, the other buttons, turns and toasts.
#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "framework/button.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/confirmation_popup_view.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/results/game_over.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/widgets/above_banner.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/language_select.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "gameframework/widgets/turn.h"
#include "models/global_ab_settings.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "services/ads/ads_manager.h"
#include "ui/smart_toast.h"
#include "ui/toast_hint.h"

namespace lumidor {
namespace {

// After a level the next one appears under the finger that has just closed something: a tap on the exit
// button is then accidental. The player's variant says for how long.
double SecondsOfRestAfterLevel()
{
    auto& settings = GlobalAbSettings::Instance();
    int variant = settings.DisableBackAfterInBetweenLevelAds();
    // A negative setting is taken as variant 4, which gives a rest of 0.6 seconds.
    if (variant < 0) variant = 4;
    if (!Enforce::LessThanOrEqual(
            variant, 11, Format("Unexpected value for DisableBackAfterInBetweenLevelAds: {0}", variant)))
        return 0;
    if (variant < 2 || (variant >= 6 && !settings.NoQuitForBetweenLevelAds())) return 0;
    // The rest grows in steps of 0.2 seconds and starts over after five variants: 2 gives 0.2, 4
    // gives 0.6, and 7 gives 0.2 again.
    return 0.2 * ((variant - 2) % 5 + 1);
}

}  // namespace

// --- the way out ------------------------------------------------------------------------------------

void LumidorGameView::OnCloseButtonTapped()
{
    auto ignore = [](const char* why) {
        Log::Warning(std::string("OnCloseButtonTapped() - ") + why + ", so ignoring close");
    };
    // Dropped without a log entry, as such taps are expected. If the timer was never started, the
    // tap goes through.
    if (visit_.sinceAdBetweenLevels.IsStartedAndTimeSinceLessThan(SecondsOfRestAfterLevel())) return;
    if (UsingPvPLayout()) needToHoldToQuit_->OnCorrectEvent();
    auto* controller = GetLevelController();
    auto* ext = GetLevelControllerExt();
    if (!game_) return ignore("levelController is null");
    if (controller && !controller->inited) return ignore("levelController not finished initing");
    if (round_.isClosing) return ignore("closing already");
    if (ext && !ext->CanCloseRightNow()) {
        // The arrow answers what the game shows before its result.
        if (!ext->OnBackKey()) ignore("CanCloseRightNow() returned false");
        return;
    }

    // Set before the question is asked, so a second tap while it is open ends at the check above.
    round_.isClosing = true;
    // The question comes only when the game wants it and there is progress to lose; otherwise the
    // game closes at once.
    if (gameInfo_->closeNeedsConfirmation && HasSomethingToLose())
        AskBeforeClosing();
    else
        Close();
}

void LumidorGameView::NoteCloseForTracking()
{
    NoteEndReason("close");
    reports_.Note("score", scores.GetAsDouble(Player::RED));
}

void LumidorGameView::Close()
{
    // The reason and the score are noted while the game is still there, before Exit() leaves it.
    NoteCloseForTracking();
    Exit();
}

std::vector<GamePopup*> LumidorGameView::Popups() const
{
    // IsAnswerDue() and OnBackKey() go through this list. A popup added to the host but not here
    // would let toasts cover it and the back key act beneath it.
    return {ui.restartPopup.get(), ui.resumePopup.get(), ui.confirmClosePopup.get(),
            ui.gameOverExtraLife.get()};
}

bool LumidorGameView::IsAnswerDue() const
{
    // True while something else waits on top of the game. ShowToast() then refuses its message.
    return IsPaused() || std::ranges::any_of(Popups(), &GamePopup::IsShown) ||
           PopupManager::Instance().HasOpenPopups() || AdsManager::instance().graphicsDisabled();
}

// It closes or leaves what is on top, and never discards progress without asking.
void LumidorGameView::OnBackKey()
{
    if (ui.languageSelect->Fold()) return;
    if (ui.restartPopup->IsShown()) return OnRestartNo();
    // Yes continues the saved game; no would restart it and lose the progress.
    if (ui.resumePopup->IsShown()) return OnResumeYes();
    if (ui.confirmClosePopup->IsShown()) return OnConfirmCloseNo();
    if (ui.gameOverExtraLife->IsShown()) return ui.gameOverExtraLife->OnHomeClick();
    // A popup that is fading no longer counts as shown, so without this a quick second press would
    // fall through to the game beneath.
    if (std::ranges::any_of(Popups(), &GamePopup::IsFadingAway)) return;
    auto* controller = GetLevelControllerExt();
    constexpr int life = LevelControllerExt::CanTapIndex::ExtraLifePopupShowing;
    // Shifts the wanted bit to the lowest place and tests it: if its index were 3, reasons of 8
    // would give 1 and reasons of 4 would give 0.
    if (controller && controller->BlockingReasons() >> life & 1)
        return;  // before, between and after its popups
    for (auto& screen : {ui.gameOverSuccess, ui.gameOverFail, ui.gameOverWithScore})
        if (screen->object.IsActive()) return screen->OnCloseClick();
    // Treated as a press on Home, with the same protection against a second one.
    if (round_.isOver && (gameInfo_->isTwoPlayer || gameInfo_->isFourPlayer)) return OnVictoryHomePressed();
    // The single-player result is decided but not yet on screen, as GameOverCo() waits a second
    // first. The key does nothing in that gap.
    if (finished) return;
    // The game may use the key for itself. If it doesn't, the key acts like the close button, with
    // all its checks.
    if (!controller || !controller->OnBackKey()) OnCloseButtonTapped();
}

void LumidorGameView::OnExitButtonTappedNotHeld()
{
    using Behaviour = GameMenu::ExitButtonBehaviour;
    auto behaviour = GameMenu::instance->exitButtonBehaviour;
    // Copied before this tap is added. Otherwise the newest entry would be this very tap, and a
    // single one would pass for a double.
    auto earlier = recentExitTaps_.ToArray();
    auto lastButOne = recentExitTaps_.Add(Timer());
    // For a double tap the previous one must be less than 2 seconds old, so taps at 0 and 1.5
    // seconds close the game. For a triple tap, the timer handed back by Add() must be under 2.8
    // seconds.
    bool closes =
        (behaviour == Behaviour::AcceptDoubleTap && !earlier.empty() && earlier.back().Ms() < 2000) ||
        (behaviour == Behaviour::AcceptTripleTap && lastButOne && lastButOne->Ms() < 2800);
    if (closes) return OnCloseButtonTapped();
    if (behaviour != Behaviour::ShowToast) return;
    // One short tap may be an accident, so only another within 3 seconds counts as confusion. The
    // test must come before the Reset() below, which restarts the count.
    if (timeSinceLastExitButtonTap_.IsStartedAndTimeSinceLessThan(3))
        needToHoldToQuit_->OnConfusedInputEvent();
    timeSinceLastExitButtonTap_.Reset();
}

void LumidorGameView::ShowCloseButton(bool show)
{
    if (UsingPvPLayout()) return;  // it has an exit of its own, and this one must not shrink unseen
    // Hiding leaves the object active and lets the button shrink away, so only showing has to
    // touch the object.
    if (show) ui.closeButton->object.SetActive(true);
    ui.closeButton->SetActive(show);
}

// Of the button at rest: it shrinks while it is pressed, and vanishes while it can't be used.
float LumidorGameView::CloseButtonWorldPosBottomY() const
{
    auto& button = ui.closeButton->object;
    // Worked out from the middle and the unscaled height: at 104 high, the edge lies 52 below the
    // middle. The parent converts it, as the button's own scale may be close to zero.
    return button.Parent()->ToWorld(button.LocalPosition() - Vec3{0, button.Size().y / 2}).y;
}

// --- other buttons ----------------------------------------------------------------------------------

void LumidorGameView::ActivatePauseButton(std::function<void()> onTap)
{
    ShowButton(ui.pauseButton, std::move(onTap));
}

void LumidorGameView::HidePauseButton()
{
    ui.pauseButton->object.SetActive(false);
}

void LumidorGameView::ActivateStatisticsButton(std::function<void()> onTap)
{
    ShowButton(ui.statisticsButton, std::move(onTap));
}

void LumidorGameView::ShowButton(Ref<WButton> button, std::function<void()> onTap)
{
    // The earlier callback has to go first, or a tap would also run that of a previous game or
    // call.
    button->callback.onTap.ClearRuntimeListeners();
    button->callback.onTap.AddRuntimeListener(std::move(onTap));
    button->object.SetActive(true);
}

void LumidorGameView::HideTopBar()
{
    // Switches off the object of each part it is given. The close button isn't among them, as
    // ShowCloseButton() handles it.
    auto hide = [](auto&... parts) { (parts->object.SetActive(false), ...); };
    hide(ui.restartButton, ui.inactiveRestartButton, ui.pauseButton, ui.statisticsButton);
    hide(ui.restartPopup, ui.resumePopup, ui.confirmClosePopup);
    hide(ui.gameScorePvE, ui.gameScorePvP);
    for (auto* turn : Turns()) turn->object.SetActive(false);
    ui.pauseSign->SetActive(false);
}

void LumidorGameView::OnLanguageChange()
{
    // The check also tells whether to go on: without a language nothing is tracked as a restart,
    // but the scores are still reloaded.
    if (Enforce::True(gameInfo_->hasLanguage, "OnLanguageChange - the game has no language")) {
        NoteEndReason("lang_change");
        TrackGameRestart();
    }
    // Has to come before the update below, which reads the high scores and the streak loaded here.
    LoadScores();
    UpdateScoreUI(-1, true);  // no new best: another streak is shown
    if (auto* controller = GetLevelControllerExt()) controller->OnValidTopBarTap();
}

// --- turns and scores -------------------------------------------------------------------------------

std::vector<Turn*> LumidorGameView::Turns() const
{
    // Every turn sign belongs in this list, or ChangeTurn() would leave it standing beside the
    // next one.
    return {ui.turnRed.get(), ui.turnBlue.get(), ui.turnRedSmall.get(), ui.turnBlueSmall.get(),
            ui.turnBot.get()};
}

void LumidorGameView::ChangeTurn(Player player)
{
    currentPlayer_ = player;
    bool isRed = player == Player::RED, isSmall = gameInfo_->usesSmallerYourTurnIndicators;
    // The bot is considered first, so its sign appears on blue's turn whichever size the game
    // uses. Red's turn goes on to the choice by size.
    auto& turn = !isRed && playingAgainstBot ? ui.turnBot
                 : isSmall                   ? (isRed ? ui.turnRedSmall : ui.turnBlueSmall)
                                             : (isRed ? ui.turnRed : ui.turnBlue);
    // All signs go off before one comes on, so two are never shown together, even when the same
    // player moves again.
    for (auto* other : Turns()) other->object.SetActive(false);
    turn->object.SetActive(true);
    TwoPlayerScore().MarkTurn(player);
}

void LumidorGameView::MakeChangeTurnNotBlockInput()
{
    // The signs stay visible, but touches on them pass through to the game.
    for (auto* turn : Turns()) turn->canvasGroup->touchable = false;
}

GameScoreTwoPlayer& LumidorGameView::TwoPlayerScore() const
{
    // The layout for two people facing each other has its own score widget. Callers go through
    // here, so that scores, turn marks and the result screen use the same one.
    if (UsingPvPLayout()) return *ui.gameScorePvP;
    return *ui.gameScorePvE;
}

void LumidorGameView::ShowUIScore(bool show)
{
    if (gameInfo_->ShowsTwoPlayers()) TwoPlayerScore().ShowScore(show, difficulty);
    ui.gameScore->object.SetActive(show && gameInfo_->hasSinglePlayerScoreWithHighScore);
}

// --- toasts -----------------------------------------------------------------------------------------

bool LumidorGameView::ShowToast(const std::string& message, float autoHideAfter, const ToastOptions& options)
{
    // False tells the caller that the message was not shown; it isn't queued for later.
    if (round_.isOver || IsOfferingLife() || IsAnswerDue()) return false;  // it would cover their buttons
    // The game chooses the place by carrying a marker component. Without a game neither flag is
    // set.
    ui.toastHint->standsAtBottom = game_ && game_->Find<ToastsAtBottom>();
    ui.toastHint->standsAtTop = game_ && game_->Find<ToastsAtTop>();
    // On blue's turn between two people, the toast is turned to face the far side of the table.
    // What is the bottom for blue is the top of the screen, so the toast keeps clear of the top
    // bar there instead of the banner.
    bool facesBlue = PlayingVsHuman() && currentPlayer_ == Player::BLUE;
    ui.toastHint->bottomInset = facesBlue ? topBarHeight * Screen::CanvasScale() : bannerHeight_;
    return ui.toastHint->ShowToast(message, autoHideAfter, options, facesBlue);
}

bool LumidorGameView::ToastIsShowing() const
{
    return ui.toastHint->currentlyVisible;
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
