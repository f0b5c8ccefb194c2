// The controller's life cycle: start, input blocks, restart, levels, languages, and its one shutdown.
#include "gameframework/controller/level_controller_ext.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "foundation/thread_util.h"
#include "gameframework/controller/level_controller_state.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/game_level.h"
#include "gameframework/widgets/language_select.h"
#include "models/ab_settings.h"
#include "ui/toast_hint.h"

namespace lumidor {

// Runs a game from start to its one shutdown and passes its levels, captions and tracking on to
// the host. OnStart sets didStart_, which pausing and closing check before they save anything.
// Teardown, app quit and closing all end in Shutdown, where didShutdown_ lets only the first
// through. Input hangs on a bit mask of blocking reasons, and didShutdown_ overrides it. The host
// may be missing, as in a test scene, so code here checks Host() before using it.
LevelControllerExt::State::State(LevelControllerExt& controller, const std::string& gameId)
    : toastModel(gameId, [&controller](auto& key, auto& message, float duration, auto& options) {
          return controller.ShowToast(key, message, duration, options);
      })
{}

// The controller is still under construction when State receives it, so State's constructor may
// keep the reference but must not call through it. Without a game view the toast model gets an
// empty id.
LevelControllerExt::LevelControllerExt()
    : state_(std::make_unique<State>(*this, gameView() ? gameView()->gameId() : std::string()))
{}

// Defined here because unique_ptr needs the complete State to delete it, and the header only
// declares that type.
LevelControllerExt::~LevelControllerExt() = default;

LumidorGameView* LevelControllerExt::Host() const
{
    return LumidorGameView::Instance();
}

// --- a game's life ----------------------------------------------------------------------------------

void LevelControllerExt::OnCreate()
{
    ToastHint::waitBeforeSetNotShowing = ToastHint::usualWaitBeforeSetNotShowing;
    if (insideTestScene && !ThreadUtil::IsInitialized()) {
        ThreadUtil::Initialize();
        Log::Initialize();
    }
}

void LevelControllerExt::OnStart()
{
    didStart_ = true;
    // Read before the base OnStart below, since a game that initialises there may already need its
    // language.
    language = LanguageSelect::GetLanguage();
    if (Host()) {
        Host()->ui.gameLevel->ClearLevelText();
        // The choice is only stored. A game notices it when it polls
        // CheckForDifficultyOrLanguageChange, which compares it with languageLoaded.
        Host()->ui.languageSelect->OnLanguageSelected = [self = Ref(*this)](Language chosen) {
            if (self) self->language = chosen;
        };
    }
    state_->timeSinceStartOfGame.Reset();
    LevelController::OnStart();  // may initialise the game at once

    // The game leaves room for its banner before that arrives.
    DoHostStepAfter(0, [this] {
        // This step runs later than OnStart, so the game may have been closed in between.
        if (didShutdown_)
            return Log::Warning("OnStart() - Game already shutdown - user must have quit really fast?");
        if (HasBanners() && Host() && Host()->WantToShowBanners()) Host()->OnBannerHeight(0, false, true);
    });
}

void LevelControllerExt::OnTeardown()
{
    if (Host() && state_ && state_->pauseButtonIsOurs) Host()->HidePauseButton();
    Shutdown();
}

void LevelControllerExt::OnAppQuit()
{
    Shutdown();
}

void LevelControllerExt::DoOnAppQuit()
{
    Shutdown();
}

void LevelControllerExt::OnClosingGame()
{
    Shutdown();
}

void LevelControllerExt::DoOnAppPause()
{
    if (!didStart_) return;
    // Comes before Save, so that whatever the game changes in this hook is still written.
    GameIsAboutToPause();
    Save();
}

void LevelControllerExt::Shutdown()
{
    if (didShutdown_) return;
    // Abandon sets didShutdown_ too, so later calls also return at the first check.
    if (!didStart_) return Abandon();  // it has loaded nothing yet that it could save
    FillTrackingInf();
    // A std::exception from the game's hook is logged and goes no further, so the save below still
    // takes place.
    try {
        GameIsAboutToExit();
    } catch (const std::exception& e) {
        Log::Error(std::string("DoShutdown() - Error calling GameIsAboutToExit() - errMsg:") + e.what());
        Log::Exception();
    }
    Save();
    // Set after the hook and the save, so both still see DidShutdown() as false.
    didShutdown_ = true;
    // Setting the flag alone leaves canTap_ as it was; this call recomputes it. From then on it
    // stays false, whichever reasons are lifted.
    SetCanTap(false);  // a finger may still hold something while the screen fades
}

bool LevelControllerExt::IsTooLateFor(const char* operation) const
{
    if (!didShutdown_) return false;
    Log::Warning(std::string(operation) +
                 " - didShutdown is true, so not doing anything - presumably the "
                 "game queued calling this before the user closed it");
    return true;
}

void LevelControllerExt::Restart()
{
    Log::Error("Restart() - not implemented!");
}

void LevelControllerExt::DoRestart()
{
    Enforce::True(CanRestart(), "DoRestart - the game can't restart");
    // Must precede Restart, or routines and delays of the old round would run on into the new one.
    // It lifts reasons 1 to 19 only, which is why the extra life popup, reason 26, is lifted
    // separately.
    EndRound();
    Unblock(CanTapIndex::ExtraLifePopupShowing);  // the offer ends without an answer
    SetGameWon(false);
    if (gameView()) scores().Reset();
    state_->resultCounts = false;
    SetCanTap(true);
    Restart();
    // Saved after Restart, so that the slot holds the fresh game and not the finished round.
    Save();
}

void LevelControllerExt::OnResumeYes()
{
    state_->timeSinceStartOfGame.Reset();
}

void LevelControllerExt::OnDidLoad()
{
    auto* host = Host();
    if (!host) return;
    // The reason covers just the call itself. Input stays blocked afterwards only if another
    // reason was set meanwhile.
    Block(CanTapIndex::ConsideringShowingResumePopup);
    host->ShowResumePopup(!IsDecided());
    Unblock(CanTapIndex::ConsideringShowingResumePopup);
}

// --- input ------------------------------------------------------------------------------------------

void LevelControllerExt::SetCanTapForIndex(int index, bool canTap)
{
    // One bit per reason, not a count: blocking twice is undone by a single unblock. With reasons
    // 0 and 24 set, lifting 24 leaves bit 0, so canTap_ stays false. The mask keeps the shift
    // below 64, so index 64 would share bit 0.
    std::uint64_t bit = std::uint64_t(1) << (index & 63);
    cantTapArr_ = canTap ? cantTapArr_ & ~bit : cantTapArr_ | bit;
    canTap_ = cantTapArr_ == 0 && !didShutdown_;
}

void LevelControllerExt::SetCanTap(bool canTap)
{
    SetCanTapForIndex(0, canTap);
}

// --- levels and languages ---------------------------------------------------------------------------

const GameInfo* LevelControllerExt::GetGameInfo() const
{
    return Host() ? Host()->GetGameInfo() : nullptr;
}

int LevelControllerExt::Level()
{
    Log::Error("GetLevel not implemented - Need to override this in inheriting class!");
    return -1;
}

Json LevelControllerExt::GetGeneralTrackingInfo(bool)
{
    Log::Error("GetGeneralTrackingInfo not implemented - Need to override this in inheriting class!");
    return Json(Json::Object());
}

void LevelControllerExt::UpdateLevel(int newLevel, bool justWentUpALevel)
{
    // The level-up flag passes only when the number differs from the last one: UpdateLevel(5,
    // true) twice in a row gives SetLevel true, then false.
    bool isNew = std::exchange(state_->previousLevel, newLevel) != newLevel;
    if (Host()) Host()->ui.gameLevel->SetLevel(newLevel, justWentUpALevel && isNew);
    NoteLevel(newLevel);
}

void LevelControllerExt::NoteLevel(int newLevel)
{
    auto* info = GetGameInfo();
    if (!info) return;
    std::optional<Language> ofLanguage;
    if (info->hasLanguage) ofLanguage = language;
    Statistics::NoteLevel(info->id, difficultySetting, newLevel, ofLanguage);
}

void LevelControllerExt::TriggerLevelUpAnimation()
{
    if (Host()) Host()->ui.gameLevel->TriggerLevelUpAnimation();
}

void LevelControllerExt::SetCaption(const CaptionText& title, const CaptionText& small)
{
    if (Host()) Host()->ui.gameLevel->SetCaption(title, small);
}

void LevelControllerExt::ReportStatistics(const std::vector<Statistic>& statistics)
{
    if (auto* info = GetGameInfo())
        Statistics::UpdateStatistics(info->id, difficultySetting, statistics, true);
}

void LevelControllerExt::Track(Tracking::LevelEventType type, const Json& extraInf, bool isStart)
{
    DisposableTimer timer("Track");
    Json inf = GetGeneralTrackingInfo(isStart);
    if (!extraInf.IsNull())
        for (auto& [name, value] : extraInf.AsObject()) inf.Set(name, value);
    Tracking::TrackLevelEvent(type, Level(), EnumName(difficultySetting), inf);
}

bool LevelControllerExt::CheckForDifficultyChange()
{
    if (!_forceDifficulty || *_forceDifficulty == difficultySetting) return false;
    // Taking over the forced value makes the next call return false, so each change is reported
    // once, although _forceDifficulty stays set.
    difficultySetting = *_forceDifficulty;
    return true;
}

bool LevelControllerExt::CheckForDifficultyOrLanguageChangeInternal()
{
    return CheckForDifficultyChange() || LanguageChanged();
}

bool LevelControllerExt::CheckForDifficultyOrLanguageChange()
{
    if (!CheckForDifficultyOrLanguageChangeInternal()) return false;
    FillTrackingInf();
    DoHostStepAfter(0.1f, [this] {
        if (Enforce::True(Host() != nullptr,
                          "CheckForDifficultyOrLanguageChange - gameView is not LumidorGameView!?"))
            Host()->OnLanguageChange();
    });
    return true;
}

void LevelControllerExt::FillTrackingInf()
{
    Json inf{Json::Object()};
    // The overload is the game's own hook; it adds to the same object before the A/B values and
    // the video counts.
    FillTrackingInf(inf);
    if (abSettings_) abSettings_->AddToExtraInf(inf, false);
    inf.Set("rewarded_ad_shows", state_->numRewardedAds);
    inf.Set("rewarded_ad_shows2", state_->numRewardedAds2);
    SetExtraTrackingInf(inf);
}

void LevelControllerExt::SetExtraTrackingInf(const Json& inf)
{
    if (Host()) Host()->SetExtraTrackingInf(inf);
}

void LevelControllerExt::OnClearTrackingInf()
{
    // Only the count since the last report restarts. Two videos, a report and one more give 3 for
    // the whole game and 1 here.
    state_->numRewardedAds2 = 0;
}

// --- scores of one player ---------------------------------------------------------------------------

void LevelControllerExt::SetScore(double score)
{
    // A game for one player keeps its score under RED, the same entry that GetScore reads.
    UpdatePlayerScore(Player::RED, score, {.callVictoryCallbackAutomatically = false});
}

bool LevelControllerExt::IncreaseScore(double points, bool callVictoryCallbackAutomatically)
{
    return IncreasePlayerScore(Player::RED, points,
                               {.callVictoryCallbackAutomatically = callVictoryCallbackAutomatically});
}

}  // namespace lumidor
