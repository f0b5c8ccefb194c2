// The top bar around a game, the host's questions, and its toasts.
#include "foundation/enforce.h"
#include "foundation/log.h"
#include "foundation/scene_util.h"
#include "framework/button.h"
#include "gameframework/confirmation_popup_view.h"
#include "gameframework/level_controller_ext.h"
#include "gameframework/lumidor_game_view.h"
#include "gameframework/results/game_over.h"
#include "gameframework/results/game_over_extra_life.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "gameframework/widgets/language_select.h"
#include "gameframework/widgets/turn.h"
#include "models/global_ab_settings.h"
#include "models/popup_manager.h"
#include "platform/draw/canvas.h"
#include "ui/smart_toast.h"
#include "ui/toast_hint.h"

namespace lumidor {

using Reason = LevelControllerExt::CanTapIndex;

namespace {

// Returns a reference to one of its arguments. A literal passed as the second becomes a temporary
// that dies with the full expression, so use the result within the same statement and don't keep a
// reference to it.
const std::string& Or(const std::string& text, const std::string& otherwise)
{
    return text.empty() ? otherwise : text;
}

// By the player's variant of StatisticsFor2p.
constexpr const char* restartsAsLoss = "If you restart now, it will count as a loss!";
constexpr const char* restartEndsStreak =
    "If you restart now, it will count as a loss and end your current win streak!";
constexpr const char* concedes = "Are you sure you want to concede defeat?";
// Row n is for variant n, 0 to 6. WarningOfLoss indexes without a range check, so a new variant
// needs a row both here and in resumeWarnings. A row with a single text says the same with or
// without a streak.
constexpr LossWarning restartWarnings[] = {{""},
                                           {restartsAsLoss},
                                           {restartsAsLoss},
                                           {restartsAsLoss, restartEndsStreak},
                                           {restartsAsLoss, restartEndsStreak},
                                           {concedes},
                                           {concedes}};

constexpr const char* notResumedIsLoss = "If you restart, it will count as a loss!";
// Only variants 1, 3 and 5 warn here, and only 3 has words of its own for a running streak. The
// empty rows leave the popup without a description.
constexpr LossWarning resumeWarnings[] = {
    {""}, {notResumedIsLoss},
    {""}, {notResumedIsLoss, "If you restart, it will count as a loss and end your current win streak!"},
    {""}, {notResumedIsLoss},
    {""}};

// After a level the next one appears under the finger that has just closed something: a tap on the way out is
// not meant then. So long by the player's variant.
double SecondsOfRestAfterLevel()
{
    auto& settings = GlobalAbSettings::Instance();
    int variant = settings.DisableBackAfterInBetweenLevelAds();
    // A negative variant is treated as 4, which gives 0.2 * (2 + 1) = 0.6 seconds.
    if (variant < 0) variant = 4;
    // Variants 0 and 1 have no rest, and those from 6 on have one only with the second setting.
    if (variant < 2 || (variant >= 6 && !settings.NoQuitForBetweenLevelAds())) return 0;
    // Variants 2 to 6 give 0.2, 0.4, 0.6, 0.8 and 1.0 seconds; 7 begins again at 0.2.
    return 0.2 * ((variant - 2) % 5 + 1);
}

}  // namespace

// Blocks hold from now on; they end a moment later, so that the tap on the popup doesn't reach the game.
void LumidorGameView::UpdateCanTap(int index, bool canTap, bool withDelay)
{
    // The controller is looked up when the update runs, not when it is asked for, since the game
    // may have changed during the delay. The index names the reason for a block, so that each
    // popup lifts its own.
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
    // All three are replaced, by empty ones too, so nothing set for an earlier game is left. Each
    // is checked before it is called.
    onRestartDeclined_ = std::move(onRestartDeclined);
    onRestartTappedOverride_ = std::move(onRestartTappedOverride);
    onInactiveRestartTapped_ = std::move(onInactiveRestartTapped);
    SetRestartButtonGreyed(false);
}

void LumidorGameView::SetRestartButtonGreyed(bool greyed)
{
    // One button is shown exactly when the other is hidden. Either may be missing.
    if (ui.restartButton) ui.restartButton->object.SetActive(!greyed);
    if (ui.inactiveRestartButton) ui.inactiveRestartButton->object.SetActive(greyed);
}

void LumidorGameView::OnRestartButtonTapped()
{
    // An override replaces everything below, the checks of the controller as well as the question.
    if (onRestartTappedOverride_) return onRestartTappedOverride_();
    auto* controller = GetLevelControllerExt();
    // Without such a controller there is nobody to refuse, and the question is asked anyway.
    if (controller && (!controller->canTap() || !controller->CanRestartRightNow())) return;

    auto& info = *gameInfo_;
    auto& popup = *ui.restartPopup;
    // The same popup serves every game, so texts from an earlier showing have to go before new
    // ones are set.
    popup.ResetTexts();
    if (info.hasStreakAsScore) {
        // The streak is in danger only if something was done on this board and there is a streak
        // to lose. An untouched puzzle gets the ordinary description.
        bool endsStreak = GameHasDoneSomething() && streak_.Count() > 0;
        popup.AdjustTitle(Or(info.restartTitle, "Start a new puzzle?"));
        popup.AdjustDescription(endsStreak ? Or(info.restartDescriptionWhenWillEndStreak,
                                                "If you don't finish this puzzle, your streak will be reset!")
                                           : info.restartDescription);
        popup.AdjustYesText(Or(info.restartYesText, "New"));
    } else {
        popup.AdjustTitle(Or(info.restartTitle, "Restart the game?"));
        // The game's own description comes before the warning. If both are empty, the popup has no
        // description.
        popup.AdjustDescription(Or(info.restartDescription, WarningOfLoss(restartWarnings)));
        popup.AdjustYesText(Or(info.restartYesText, "Restart"));
    }
    popup.Show();
    if (controller) controller->OnRestartDialogOpen();
    // The board is blocked without delay. Each answer has to lift this same reason, or the game
    // would stay untouchable.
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
    // Has to come before the restart: it reads the score, and whether anything was done, from the
    // game that is being given up.
    NoteRestart();
    NoteEndReason("restart");
    DoEndOrRestart(true, true, true);
    UpdateCanTap(Reason::RestartPopupShowing, true, true);
}

void LumidorGameView::OnRestartNo()
{
    ui.restartPopup->Hide();
    if (auto* controller = GetLevelControllerExt()) controller->OnRestartDialogClose();
    // The game hears of the refusal while its board is still blocked; the block ends a moment
    // later.
    if (onRestartDeclined_) onRestartDeclined_();
    UpdateCanTap(Reason::RestartPopupShowing, true, true);
}

// A game that is given up counts as lost.
void LumidorGameView::NoteRestart()
{
    // An untouched game and one between two humans cost nothing. ResetStreak comes before the
    // check for statistics because a streak game need not keep them.
    if (!GameHasDoneSomething() || PlayingVsHuman()) return;
    ResetStreak();
    if (!KeepsTwoPlayerStats()) return;
    if (gameInfo_->isFourPlayer)
        Statistics::NoteFourPlayerResult(gameId(), difficulty, Statistics::abandoned);
    else
        Statistics::NoteTwoPlayerRestart(gameId(), difficulty, ScoreForStatistics());
}

// What a player loses by giving up, in the words of the player's variant. Empty when it is nothing.
std::string LumidorGameView::WarningOfLoss(std::span<const LossWarning> warnings) const
{
    // The same conditions under which NoteRestart records nothing in the two- and four-player
    // statistics, so the warning matches what giving up will cost. Keep the two in step.
    if (PlayingVsHuman() || !KeepsTwoPlayerStats() || !GameHasDoneSomething()) return {};
    int streak = gameInfo_->isTwoPlayer
                     ? Statistics::GetTwoPlayerStats(gameId(), difficulty).currentStreak
                     : Statistics::GetFourPlayerStats(gameId(), difficulty).currentWinStreak;
    auto& warning = warnings[std::size_t(GlobalAbSettings::Instance().StatisticsFor2p())];
    // In variant 3 a streak of 2 gets the text about the streak and a streak of 0 the plain one. A
    // row without a streak text falls back to the plain one as well.
    return warning.withStreak && streak > 0 ? warning.withStreak : warning.plain;
}

// --- resume -----------------------------------------------------------------------------------------

void LumidorGameView::ShowResumePopup()
{
    // Makes the two answers usable again; they share this flag, and the previous question left it
    // set.
    resumePopupDidItsThingAlready_ = false;
    // After an ad inside the game the player is simply carried on. This goes straight to the
    // controller, so no resume is reported and no block has to be lifted.
    if (justShowedInGameInterstitial_) {
        if (auto* controller = GetLevelControllerExt()) controller->OnResumeYes();
        return;
    }
    auto& popup = *ui.resumePopup;
    popup.ResetTexts();
    if (gameInfo_->hasStreakAsScore) {
        popup.AdjustTitle("Continue the previous puzzle?");
        popup.AdjustNoText("New");
        if (GameHasDoneSomething() && streak_.Count() > 0)
            popup.AdjustDescription("If you don't continue, your streak will be reset!");
    } else {
        popup.AdjustDescription(WarningOfLoss(resumeWarnings));
    }
    // Comes last so that a title of the game's own wins over the one for streaks.
    if (!gameInfo_->resumeTitle.empty()) popup.AdjustTitle(gameInfo_->resumeTitle);
    ui.resumePopup->Show();
    UpdateCanTap(Reason::ResumePopupShowing, false, false);
}

void LumidorGameView::OnResumeYes()
{
    // Only the first answer counts, be it Yes, No or the back key. A second one would resume or
    // restart again.
    if (std::exchange(resumePopupDidItsThingAlready_, true)) return;
    ui.resumePopup->Hide();
    reports_.Note("did_resume", true);
    reports_.Note("score_on_resume", scores.GetAsDouble(Player::RED));
    UpdateCanTap(Reason::ResumePopupShowing, true, true);
    if (auto* controller = GetLevelControllerExt()) controller->OnResumeYes();
}

void LumidorGameView::OnResumeNo()
{
    if (std::exchange(resumePopupDidItsThingAlready_, true)) return;
    ui.resumePopup->Hide();
    // The block is lifted before the checks below, since they may return early and leave the saved
    // game running.
    UpdateCanTap(Reason::ResumePopupShowing, true, true);
    auto* controller = GetLevelControllerExt();
    // Without a restart the saved game goes on: the board must never stay dead.
    if (!controller ||
        !Enforce::True(controller->CanRestart(), "Not-resuming requires restart functionality"))
        return;
    // The loss is recorded while the old game's score is still there, and only then does the
    // controller start afresh.
    NoteRestart();
    controller->DoRestart();
}

// --- the way out ------------------------------------------------------------------------------------

void LumidorGameView::OnCloseButtonTapped()
{
    auto ignore = [](const char* why) {
        Log::Warning(std::string("OnCloseButtonTapped() - ") + why + ", so ignoring close");
    };
    // Comes first, so that a tap during the rest isn't taken for a correct one either. A rest of 0
    // ignores nothing, as no elapsed time is less than 0.
    if (timeSinceClosedInBetweenLevelsAd_.IsStartedAndTimeSinceLessThan(SecondsOfRestAfterLevel())) return;
    if (UsingPvPLayout()) needToHoldToQuit_->OnCorrectEvent();
    auto* controller = GetLevelController();
    auto* ext = GetLevelControllerExt();
    if (!game_) return ignore("no game runs");
    // A controller that is still setting up must not be closed under its own feet. Having no
    // controller at all doesn't prevent closing.
    if (controller && !controller->inited) return ignore("levelController not finished initing");
    if (closingAlready_) return ignore("closing already");
    if (ext && !ext->CanCloseRightNow()) return ignore("CanCloseRightNow() returned false");

    // Set before the question is asked and kept while it is open, so another tap can neither ask
    // twice nor exit twice.
    closingAlready_ = true;
    // A game in which nothing was done closes without a question, as there is nothing to lose.
    if (gameInfo_->closeNeedsConfirmation && GameHasDoneSomething()) {
        ui.confirmClosePopup->Show();
        UpdateCanTap(Reason::CloseConfirmationPopupShowing, false, false);
    } else {
        Close();
    }
}

void LumidorGameView::Close()
{
    // Reason and score are noted before Exit(), while the game they describe is still there.
    NoteEndReason("close");
    reports_.Note("score", scores.GetAsDouble(Player::RED));
    Exit();
}

void LumidorGameView::OnConfirmCloseYes()
{
    // The block on taps is left in place, because the game is on its way out.
    ui.confirmClosePopup->Hide();
    Close();
}

void LumidorGameView::OnConfirmCloseNo()
{
    // Without this every later tap on the close button would be ignored as "closing already".
    closingAlready_ = false;
    ui.confirmClosePopup->Hide();
    UpdateCanTap(Reason::CloseConfirmationPopupShowing, true, true);
}

bool LumidorGameView::IsAnswerDue() const
{
    // True while some question waits for the player, including popups of the app itself. The
    // screens at the end of a game don't count.
    return ui.restartPopup->IsShown() || ui.resumePopup->IsShown() || ui.confirmClosePopup->IsShown() ||
           ui.gameOverExtraLife->object.IsActive() || PopupManager::Instance().HasOpenPopups();
}

// It takes back or leaves what lies on top, and never loses anything that was not asked for.
void LumidorGameView::OnBackKey()
{
    // The order is that of precedence: the first thing found open takes the key and nothing below
    // it hears of it. An open language list only folds.
    if (ui.languageSelect->Fold()) return;
    if (ui.restartPopup->IsShown()) return OnRestartNo();
    // Yes, unlike the other questions: No would throw the saved game away.
    if (ui.resumePopup->IsShown()) return OnResumeYes();
    if (ui.confirmClosePopup->IsShown()) return OnConfirmCloseNo();
    if (ui.gameOverExtraLife->object.IsActive()) return ui.gameOverExtraLife->Decline();
    for (auto& screen : {ui.gameOverSuccess, ui.gameOverFail, ui.gameOverWithScore})
        if (screen->object.IsActive()) return screen->GoHome();
    // ShowVictory marks the end with this flag, so games for two or four are recognised by it and
    // go home through the same guarded press as the button.
    if (animatingGameFinished_ && (gameInfo_->isTwoPlayer || gameInfo_->isFourPlayer))
        return OnVictoryHomePressed();
    // In the second between the end of a single-player game and its result, the key does nothing.
    if (!finished) OnCloseButtonTapped();
}

void LumidorGameView::OnExitButtonTappedNotHeld()
{
    using Behaviour = GameMenu::ExitButtonBehaviour;
    // Without a menu to say otherwise, a double tap closes.
    auto behaviour =
        GameMenu::instance ? GameMenu::instance->exitButtonBehaviour : Behaviour::AcceptDoubleTap;
    // Copied before the new tap is added, so that back() is the previous tap and not this one.
    auto earlier = recentExitTaps_.ToArray();
    auto lastButOne = recentExitTaps_.Add(Timer());
    // For a double tap the previous tap must be under 2 seconds old: 1.5 seconds apart closes, 2.5
    // doesn't. For a triple tap the last but one must be under 2.8 seconds old, however the tap
    // between them is spaced.
    bool closes =
        (behaviour == Behaviour::AcceptDoubleTap && !earlier.empty() && earlier.back().Ms() < 2000) ||
        (behaviour == Behaviour::AcceptTripleTap && lastButOne && lastButOne->Ms() < 2800);
    if (closes) return OnCloseButtonTapped();
    // A tap that doesn't close counts as confusion and goes to the hint about holding. With
    // Default behaviour short taps neither close nor count.
    if (behaviour != Behaviour::Default) needToHoldToQuit_->OnConfusedInputEvent();
}

void LumidorGameView::ShowCloseButton(bool show)
{
    if (!ui.closeButton) return;
    // Showing switches on the object and the button. Hiding only passes false to the button and
    // leaves its object as it is.
    if (show) ui.closeButton->object.SetActive(true);
    ui.closeButton->SetActive(show);
}

float LumidorGameView::CloseButtonWorldPosBottomY() const
{
    // Gives 0 when there is no button, which a caller can't tell from a real height of 0.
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
    // A missing button is reported and skipped, so the game goes on without it.
    if (!Enforce::True(bool(button), "The top bar lacks this button")) return;
    // The old listeners go first. Otherwise a tap would also run what an earlier call had set.
    button->callback.onTap.ClearRuntimeListeners();
    button->callback.onTap.AddRuntimeListener(std::move(onTap));
    button->object.SetActive(true);
}

void LumidorGameView::HideTopBar()
{
    // Takes references of different types and switches each object off in turn. Nothing is checked
    // for null, so every part named below must exist.
    auto hide = [](auto&... parts) { (parts->object.SetActive(false), ...); };
    hide(ui.restartButton, ui.inactiveRestartButton, ui.pauseButton, ui.statisticsButton);
    hide(ui.restartPopup, ui.resumePopup, ui.confirmClosePopup);
    hide(ui.gameScorePvE, ui.gameScorePvP);
    for (auto* turn : Turns()) turn->object.SetActive(false);
}

void LumidorGameView::OnLanguageChange()
{
    // To tracking a new language is a new game. The reason has to be noted before the old one is
    // closed, and the new one opened after that.
    NoteEndReason("lang_change");
    TrackGameEnd();
    TrackGameStart();
    // Word games keep a streak per language, so the new one is loaded before the score is drawn
    // again.
    streak_.Load(*gameInfo_, difficulty);
    UpdateScoreUI(-1, false);
    if (auto* controller = GetLevelControllerExt()) controller->OnValidTopBarTap();
}

// --- turns and scores -------------------------------------------------------------------------------

std::vector<Turn*> LumidorGameView::Turns() const
{
    // Every indicator there is, shown or not. The callers use each pointer unchecked, so all five
    // must be set.
    return {ui.turnRed.get(), ui.turnBlue.get(), ui.turnRedSmall.get(), ui.turnBlueSmall.get(),
            ui.turnBot.get()};
}

void LumidorGameView::ChangeTurn(Player player)
{
    currentPlayer_ = player;
    bool isRed = player == Player::RED, isSmall = gameInfo_->usesSmallerYourTurnIndicators;
    // The bot comes before the size: BLUE played by a bot gets turnBot even in a game with small
    // indicators. RED never does.
    auto& turn = !isRed && playingAgainstBot ? ui.turnBot
                 : isSmall                   ? (isRed ? ui.turnRedSmall : ui.turnBlueSmall)
                                             : (isRed ? ui.turnRed : ui.turnBlue);
    // All go off before one comes on, so just one is lit whichever was lit before.
    for (auto* other : Turns()) other->object.SetActive(false);
    turn->object.SetActive(true);
    TwoPlayerScore().MarkTurn(player);
}

void LumidorGameView::MakeChangeTurnNotBlockInput()
{
    // The indicators stay visible but no longer take touches, so a tap on one isn't held up by it.
    for (auto* turn : Turns()) turn->canvasGroup->touchable = false;
}

GameScoreTwoPlayer& LumidorGameView::TwoPlayerScore() const
{
    if (UsingPvPLayout()) return *ui.gameScorePvP;
    return *ui.gameScorePvE;
}

void LumidorGameView::ShowUIScore(bool show)
{
    // Two-player and single-player scores are handled apart. The single one is switched off even
    // when show is true, unless the game has a high score.
    if (gameInfo_->ShowsTwoPlayers()) TwoPlayerScore().ShowScore(show, difficulty);
    ui.gameScore->object.SetActive(show && gameInfo_->hasSinglePlayerScoreWithHighScore);
}

// --- toasts -----------------------------------------------------------------------------------------

bool LumidorGameView::ShowToast(const std::string& message, float autoHideAfter, const ToastOptions& options)
{
    // The toast faces BLUE only if a human plays it and it is BLUE's turn. While a bot moves, it
    // still faces RED.
    bool facesBlue = PlayingVsHuman() && currentPlayer_ == Player::BLUE;
    // False as well when there is no toast to show it with.
    return ui.toastHint && ui.toastHint->ShowToast(message, autoHideAfter, options, facesBlue);
}

bool LumidorGameView::ToastIsShowing() const
{
    return ui.toastHint && ui.toastHint->currentlyVisible;
}

const TimerExAppPauses& LumidorGameView::LastHidToastTimer() const
{
    // Returns a reference into the toast, so unlike its neighbours it needs one to exist.
    return ui.toastHint->timeSinceLastHid;
}

void LumidorGameView::HideToast(bool instant)
{
    // Does nothing unless a toast is visible, so it may be called at any time.
    if (ToastIsShowing()) ui.toastHint->Hide(instant);
}

}  // namespace lumidor
