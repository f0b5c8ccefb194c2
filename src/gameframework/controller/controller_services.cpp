// What a controller asks of the host: finishing, toasts, buttons of the top bar, sound and delays.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "framework/audio_manager.h"
#include "gameframework/controller/level_controller_state.h"
#include "gameframework/host/lumidor_game_view.h"

namespace lumidor {
namespace {

// Reports a missing host under the name of the operation, and callers go on only when it returns
// true. Methods that test Host() alone skip their work silently instead.
bool CheckHost(LumidorGameView* host, const char* operation)
{
    return Enforce::True(host != nullptr,
                         [&] { return std::string(operation) + " - gameView is not LumidorGameView!?"; });
}

}  // namespace

// --- the end ----------------------------------------------------------------------------------------

void LevelControllerExt::GameFinished(float victoryScreenDelay)
{
    if (IsTooLateFor("GameFinished")) return;
    FillTrackingInf();
    // Counted now and not after the delay for the victory screen. The empty state selects the
    // two-player result.
    CountResult({});
    LevelController::GameFinished(victoryScreenDelay);
}

void LevelControllerExt::GameFinished(Player winner, float victoryScreenDelay)
{
    if (IsTooLateFor("GameFinished")) return;
    // The base sets the scores and then calls the virtual GameFinished that takes only the delay,
    // which comes back to the override above. The result is counted there, with the scores in
    // place; counting it here would be too early.
    LevelController::GameFinished(winner, victoryScreenDelay);
}

void LevelControllerExt::GameFinishedSingle(GameFinishedState state, float victoryScreenDelay)
{
    if (IsTooLateFor("GameFinishedSingle")) return;
    FillTrackingInf();
    CountResult(state);
    LevelController::GameFinishedSingle(state, victoryScreenDelay);
}

void LevelControllerExt::GameFinishedInPosition(int position, float victoryScreenDelay)
{
    // A position that fails the check finishes as a win for RED and is not passed to the host.
    if (!Enforce::InRange(position, 1, 5)) return GameFinished(Player::RED, victoryScreenDelay);
    // Has to come before GameFinished, which has the host note the result.
    if (Host()) Host()->SetPlayerPosition(position);
    // Position 3 still gives RED the win, 4 gives it to BLUE.
    GameFinished(position <= 3 ? Player::RED : Player::BLUE, victoryScreenDelay);
}

void LevelControllerExt::GameOverFail(float delay, const std::string& word, bool showReportButton)
{
    // Checked here as well as in GameFinishedSingle, or a late call would still change the word on
    // the host.
    if (IsTooLateFor("GameOverFail")) return;
    // An empty word leaves the host's word alone. A missing host is reported only if there is a
    // word, and the game is finished either way.
    if (!word.empty() && CheckHost(Host(), "GameOverFail"))
        Host()->SetGameOverFailWord(word, std::string(EnumName(language)), showReportButton);
    GameFinishedSingle(GameFinishedState::SINGLE_LOSE, delay);
}

void LevelControllerExt::GameOverSuccess(float delay, const std::string& word, bool showReportButton)
{
    if (IsTooLateFor("GameOverSuccess")) return;
    if (!word.empty() && CheckHost(Host(), "GameOverSuccess"))
        Host()->SetGameOverSuccessWord(word, std::string(EnumName(language)), showReportButton);
    GameFinishedSingle(GameFinishedState::SINGLE_WIN, delay);
}

void LevelControllerExt::NoteWin()
{
    // Counts the win without finishing. When GameFinishedSingle follows, its own CountResult finds
    // the flag set and does not note the result twice.
    CountResult(GameFinishedState::SINGLE_WIN);
}

void LevelControllerExt::NotePosition(int position)
{
    // The position goes first because the host notes the result in CountResult, and only on the
    // first call.
    if (Host()) Host()->SetPlayerPosition(position);
    CountResult({});
}

void LevelControllerExt::NoteScores()
{
    CountResult({});
}

// At the last move, and once a round: the app may be closed before the result shows.
void LevelControllerExt::CountResult(std::optional<GameFinishedState> ofOnePlayer)
{
    if (IsTooLateFor("CountResult")) return;
    // Stands before the test of the flag, so questions are withdrawn even when the result has
    // already been counted.
    if (Host()) Host()->WithdrawQuestions();
    // The exchange sets the flag and returns its old value: the first call gets false and goes on,
    // a second gets true and leaves.
    if (std::exchange(state_->resultCounts, true)) return;
    // The flag is set by now, so the save from KeepSaved writes the game as over. It is asked for
    // even without a host.
    SaveSoon();
    if (!Host()) return;
    if (ofOnePlayer)
        Host()->NoteSinglePlayerResult(*ofOnePlayer);
    else
        Host()->NoteTwoPlayerResult();
}

bool LevelControllerExt::ResultCounts() const
{
    return state_->resultCounts;
}

void LevelControllerExt::ResetStreak()
{
    if (CheckHost(Host(), "ResetStreak")) Host()->ResetStreak();
}

// --- toasts -----------------------------------------------------------------------------------------

ToastModel& LevelControllerExt::toastModel() const
{
    return state_->toastModel;
}

Toast& LevelControllerExt::CreateToast(const std::string& key, const std::string& message, float duration,
                                       const ToastLook& look)
{
    // The look's limitYOffsetToNotBeTooHigh and trackNumCorrectEver are read for smart toasts only
    // and have no effect here.
    return state_->allToasts.emplace_back(
        state_->toastModel, key, message, duration,
        ToastShape{.extendHeight = look.extendHeight, .yOffset = look.yOffset, .opacity = look.opacity});
}

SmartToast& LevelControllerExt::CreateSmartToast(const std::string& key, const std::string& message,
                                                 float duration, const ToastLook& look)
{
    ToastShape shape{.extendHeight = look.extendHeight,
                     .yOffset = look.yOffset,
                     .opacity = look.opacity,
                     .limitYOffsetToNotBeTooHigh = look.limitYOffsetToNotBeTooHigh};
    return state_->allSmartToasts.emplace_back(*this, state_->toastModel, key, message, duration, shape,
                                               look.trackNumCorrectEver);
}

void LevelControllerExt::OnValidTopBarTap()
{
    for (auto& toast : state_->allSmartToasts) toast.OnCorrectEvent();
}

bool LevelControllerExt::ShowToast(const std::string& key, const std::string& message, float autoHideAfter,
                                   const ToastOptions& options)
{
    // Noted even when there is no host to show the toast.
    lastShownToastKey = key;
    return CheckHost(Host(), "ShowToast") && Host()->ShowToast(message, autoHideAfter, options);
}

void LevelControllerExt::HideToast(bool instant)
{
    if (Host()) Host()->HideToast(instant);
}

bool LevelControllerExt::ToastIsShowing() const
{
    return CheckHost(Host(), "ToastIsShowing") && Host()->ToastIsShowing();
}

std::optional<double> LevelControllerExt::TimeSinceLastHidToast() const
{
    // Empty also means that the timer has not been started, so a caller can't mistake that for
    // zero seconds.
    if (!CheckHost(Host(), "TimeSinceLastHidToast") || !Host()->LastHidToastTimer().IsStarted()) return {};
    return Host()->LastHidToastTimer().Seconds();
}

// --- the top bar ------------------------------------------------------------------------------------

void LevelControllerExt::ActivatePauseButton(std::function<void()> onTap)
{
    // Without a host the callback is dropped and the button isn't marked as ours. That is a
    // warning in a test scene and an error elsewhere.
    if (!Host()) {
        const char* message = "ActivatePauseButton - Unable to get pause button?";
        return insideTestScene ? Log::Warning(message) : Log::Error(message);
    }
    state_->pauseButtonIsOurs = true;
    Host()->ActivatePauseButton(std::move(onTap));
}

void LevelControllerExt::Pause()
{
    if (Host()) Host()->Pause();
}

void LevelControllerExt::ActivateRestartButton(std::function<void()> onRestartDeclined,
                                               std::function<void()> onRestartTappedOverride,
                                               std::function<void()> onInactiveRestartTapped)
{
    // A game that can't restart has to bring its own onRestartTappedOverride.
    Enforce::True(onRestartTappedOverride || CanRestart(), "ActivateRestartButton - the game can't restart");
    if (Host())
        Host()->ActivateRestartButton(std::move(onRestartDeclined), std::move(onRestartTappedOverride),
                                      std::move(onInactiveRestartTapped));
}

void LevelControllerExt::SetRestartButtonGreyed(bool greyed)
{
    if (Host()) Host()->SetRestartButtonGreyed(greyed);
}

void LevelControllerExt::ActivateStatisticsButton(std::function<void()> onStatisticsButtonTapped)
{
    if (Host()) Host()->ActivateStatisticsButton(std::move(onStatisticsButtonTapped));
}

WButton* LevelControllerExt::RestartButton() const
{
    return Host() ? Host()->ui.restartButton.get() : nullptr;
}

WButton* LevelControllerExt::InactiveRestartButton() const
{
    return Host() ? Host()->ui.inactiveRestartButton.get() : nullptr;
}

float LevelControllerExt::CloseButtonWorldPosBottomY() const
{
    // A missing host gives 0, which can't be told from a real position of 0.
    return CheckHost(Host(), "CloseButtonWorldPosBottomY") ? Host()->CloseButtonWorldPosBottomY() : 0;
}

void LevelControllerExt::MakeChangeTurnNotBlockInput()
{
    if (Host()) Host()->MakeChangeTurnNotBlockInput();
}

// --- sound and delays -------------------------------------------------------------------------------

void LevelControllerExt::PlayAudio(const AudioClipWithVolume& clip, const SoundOptions& options, float delay)
{
    // Zero and negative delays play at once.
    if (delay > 0)
        AudioManager::PlayLater(*this, delay, clip, options);
    else
        AudioManager::Play(clip, options, "PlayAudio");
}

void LevelControllerExt::PlayAudio(const Clips& oneAtRandom, const SoundOptions& options, float delay)
{
    // An empty list plays nothing. The pick comes from Random::Effects and not from
    // Random::Current, which feeds the difficulty and seeds the search.
    if (!oneAtRandom.empty())
        PlayAudio(oneAtRandom[Random::Effects().Int(0, int(oneAtRandom.size()))], options, delay);
}

void LevelControllerExt::DoAfterDelay(float seconds, std::function<void()> callback, bool atOnce)
{
    // Qualified because the plain name would find this method first.
    lumidor::DoAfterDelay(*this, seconds, std::move(callback), atOnce);
}

void LevelControllerExt::DoHostStepAfter(float seconds, std::function<void()> step)
{
    // Tied to HostSteps, which EndRound passes over, so the step still runs when the round ends
    // before it.
    lumidor::DoAfterDelay(HostSteps(), seconds, std::move(step));
}

}  // namespace lumidor
