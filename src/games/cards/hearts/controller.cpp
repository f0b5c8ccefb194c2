/*
 * Connects the table with the saved game, the popups and the host's level flow. Initialize
 * restores a game or starts one; from then on OnProgress notes the place, renews the caption and
 * saves. When a round ends, OnRoundComplete lets a moon-shot toast go first, then starts a routine
 * that shows the points and a popup, whose button leads to the next round or to the end of the
 * game. Toasts and routines outlast the call that began them, so they look at the state again
 * before they go on.
 */
#include "games/cards/hearts/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/widgets/caption_text.h"
#include "games/cards/hearts/core/notation.h"
#include "games/cards/hearts/saved_game.h"
#include "games/cards/hearts/variants.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "platform/input/touch.h"
#include "ui/toast_model.h"

namespace lumidor::hearts {

void HeartsController::OnStart()
{
    LevelControllerExt::OnStart();
    ActivateStatisticsButton([this] { OnStatisticsButtonPressed(); });
    moonShotToast_ = &CreateToast("moonShot", moonShotDescription, moonShotToastDuration, {});
    InitAbSettings();
    // Registered before any game is started here, so progress is noted from the first card on.
    shared_.Progressed.Add(*this, [this] { OnProgress(); });
}

void HeartsController::Initialize()
{
    DisposableTimer timer("HeartsController.Initialize()", {.logTimeTakenAsInfo = true});
    LevelControllerExt::Initialize();
    // OnProgress reads the game without a check, so it has to wait until one was restored or
    // started.
    if (!RestoreSavedGame()) StartGame();
    OnProgress();
    KeepSavedBy([this] { SaveGame(); });
}

void HeartsController::OnFrame()
{
    auto* touch = Input::Find(0);
    // Only the start of the first finger's touch counts as a click, and a touch on a widget is
    // left to that widget.
    if (!touch || touch->phase != TouchPhase::Began || Pointer::IsOverWidget(touch->position)) return;
    if (canTap() && !shared_.IsStatisticsOpen() && shared_.State().AcceptsInput)
        shared_.OnClick(touch->position);
}

void HeartsController::StartGame()
{
    shared_.StartGame(difficultySetting, AbHardConfig(), MediumHarder(),
                      std::bind_front(&HeartsController::OnRoundComplete, this));
}

void HeartsController::Restart()
{
    // A popup routine may still be waiting out its seconds, and would otherwise open over the new
    // game.
    StopAllRoutines();
    StartGame();
}

void HeartsController::DoRestartRequested()
{
    // A finished game has nothing to lose and restarts at once. A running one goes through the
    // host's restart button, and without a host nothing happens.
    if (shared_.Game()->IsComplete)
        DoRestart();
    else if (auto* host = LumidorGameView::Instance())
        host->OnRestartButtonTapped();
}

// The place counts with the last card, before the trick is collected.
void HeartsController::OnProgress()
{
    if (auto place = shared_.Game()->FindFinalRank(HeartsShared::UserPlayerId)) NotePosition(*place);
    SetCaption({"Round {0}", shared_.Game()->CurrentRound->Index + 1}, EnumName(difficultySetting));
    Save();
}

// Between rounds the standings are shown anyway, by a popup that this one would close.
void HeartsController::OnStatisticsButtonPressed()
{
    if (!shared_.IsStatisticsOpen() && shared_.State() != GameState::RoundComplete) ShowStatisticsPopup();
}

void HeartsController::ShowStatisticsPopup()
{
    shared_.ShowStatisticsPopup(
        difficultySetting, [this] { shared_.ClosePopups(); }, [this] { DoRestartRequested(); });
}

bool HeartsController::OnBackKey()
{
    // False tells the caller that the key wasn't used here.
    if (!shared_.IsStatisticsOpen()) return false;
    shared_.ClosePopups();
    return true;
}

std::string HeartsController::DescribeState()
{
    return shared_.Game() ? Describe(*shared_.Game()) : "no game yet";
}

// --- the A/B variants ---------------------------------------------------------------------------------

void HeartsController::InitAbSettings()
{
    LevelControllerExt::InitAbSettings(experiments);
    DebugOptions::CreateCategory("A/B Settings");
}

HeartsAbHardConfig HeartsController::AbHardConfig() const
{
    constexpr auto hardest = HeartsAbHardConfig::AdvAdvAdv;
    int value = hardConfig.In(abSettings()->Values());
    // A negative value stands for no setting and gives the hardest line-up. Others are shifted
    // down by firstHardConfigValue, which SetAbHardConfig adds, and clamped to the enum: with a
    // first value of 1, a setting of 3 would give configuration 2.
    return value < 0 ? hardest
                     : HeartsAbHardConfig(std::clamp(value - firstHardConfigValue, 0, int(hardest)));
}

void HeartsController::SetAbHardConfig(HeartsAbHardConfig config)
{
    abSettings()->OverrideValue(AbHardConfigIndex, int(config) + firstHardConfigValue);
}

int HeartsController::MediumHarder() const
{
    constexpr int hardest = 4;
    int value = mediumHarder.In(abSettings()->Values());
    // Zero is a setting of its own; only a negative value falls back to the hardest.
    return value < 0 ? hardest : value;
}

void HeartsController::SetMediumHarder(int value)
{
    abSettings()->OverrideValue(AbMediumHarderIndex, value);
}

// --- the saved game -----------------------------------------------------------------------------------

bool HeartsController::RestoreSavedGame()
try {
    DisposableTimer timer("Hearts.RestoreSavedGame()", {.logTimeTakenAsInfo = true});
    auto flat = HeartsSaveModel::Load(difficultySetting);
    auto onRoundComplete = std::bind_front(&HeartsController::OnRoundComplete, this);
    // Without a save the first test ends the condition, so StartGameFrom never sees an empty one.
    if (!flat || !shared_.StartGameFrom(*flat, onRoundComplete, !JustShowedBetweenLevelAd())) return false;
    bool showsResults = shared_.State() == GameState::RoundComplete;
    // The standings remind the player of the score on return. They stay away right after an ad,
    // after a moon shot, and when the round is complete, since its results bring their own popup.
    if (!JustShowedBetweenLevelAd() && !shared_.Game()->CurrentRound->MoonShotPlayer && !showsResults)
        ShowStatisticsPopup();
    return true;
} catch (const std::exception&) {
    // Whatever fails while loading or rebuilding ends here, and the false makes Initialize start a
    // new game instead.
    Log::Exception();
    return false;
}

void HeartsController::SaveGame()
{
    // A game whose result counts is not kept, so it can't be resumed and counted again.
    if (!shared_.Game() || ResultCounts()) return DeleteSave();
    HeartsSaveModel::Save(difficultySetting, shared_.DeflateGame());
}

void HeartsController::DeleteSave()
{
    HeartsSaveModel::Save(difficultySetting, std::nullopt);
}

// --- between rounds -----------------------------------------------------------------------------------

void HeartsController::OnRoundComplete(const HsGame& game, bool skipMoonshotToast)
{
    // May run long after this call, so it holds a Ref that can turn empty and a copy of the flag
    // instead of the game reference.
    auto showResults = [self = Ref(*this), isComplete = game.IsComplete] {
        // The toast may outlast the game, or a restart.
        if (!self || self->shared_.State() != GameState::RoundComplete) return;
        if (isComplete)
            self->ShowGameCompletePopupWithFx();
        else
            self->ShowRoundCompletePopupWithFx();
    };
    if (auto shooter = game.CurrentRound->MoonShotPlayer; shooter && !skipMoonshotToast)
        ShowMoonShotToast(*shooter, showResults);
    else
        showResults();
}

void HeartsController::ShowMoonShotToast(HsPlayerId playerId, Action onClose)
{
    // Indexed by seat, so the order of the rows has to match the player ids.
    constexpr std::pair<PointDir, float> bySeat[] = {{PointDir::DownRight, 100},
                                                     {PointDir::UpLeft, 100},
                                                     {PointDir::UpLeft, -100},
                                                     {PointDir::UpRight, 100}};
    auto [direction, yOffset] = bySeat[playerId];
    ToastShow show{.pointAt = shared_.hud->GetPlayerFrame(playerId)->object,
                   .pointAtDir = direction,
                   .onHide = onClose,
                   .yOffsetOverride = yOffset};
    // A toast that isn't shown won't call onHide either, so the results are started from here;
    // otherwise the game would stop at this point.
    if (!moonShotToast_->Show(show)) onClose();
}

void HeartsController::ShowRoundCompletePopupWithFx(Action onNextOverride)
{
    // The next round isn't started here: MaybeShowInterstitial hands that step to OnLevelComplete
    // as a callback.
    Action goOn = [this] {
        shared_.ClearRoundPoints();
        MaybeShowInterstitial();
    };
    StartRoutine(ShowPopupWithFxCo(shared_.roundCompletePopup, onNextOverride ? onNextOverride : goOn));
}

void HeartsController::ShowGameCompletePopupWithFx(Action onNextOverride)
{
    Action finish = [this] {
        shared_.ClosePopups();
        shared_.ClearRoundPoints();
        DoEndGame(*shared_.Game());
    };
    StartRoutine(ShowPopupWithFxCo(shared_.gameCompletePopup, onNextOverride ? onNextOverride : finish));
}

Routine HeartsController::ShowPopupWithFxCo(Ref<HeartsPopup> popup, Action onNext)
{
    // Read before the first wait, because CurrentRound may be another round by the time the popup
    // is open.
    auto moonShotPlayer = shared_.Game()->CurrentRound->MoonShotPlayer;
    co_await Seconds(shared_.ShowRoundPoints());
    float opening = popup->Show(*shared_.Game(), difficultySetting, onNext, [this] { DoRestartRequested(); });
    co_await Seconds(opening);
    // The player may have closed the popup while it was opening, and then there is nothing to
    // finish the points on.
    if (popup->IsShown()) shared_.FinishRoundPoints(*popup, moonShotPlayer);
}

void HeartsController::MaybeShowInterstitial()
{
    auto doIfContinuing = [this] {
        // Popups close before the round starts, so that none of the old results lie over the new
        // deal.
        shared_.ClosePopups();
        shared_.StartNextRound("doIfContinuing from OnLevelComplete");
    };
    OnLevelComplete(doIfContinuing, 0);
}

void HeartsController::DoEndGame(const HsGame& game)
{
    auto rank = game.FindCurrentRank(HeartsShared::UserPlayerId);
    Enforce::True(rank.has_value());
    // The fallback only matters if Enforce::True returns despite a missing rank; the game then
    // counts as first place.
    GameFinishedInPosition(rank.value_or(1), 0);
}

}  // namespace lumidor::hearts
