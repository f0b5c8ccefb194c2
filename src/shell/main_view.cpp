/*
 * Carries the shell through the life of a game: it covers the menu, hands over to the host of
 * games, and decides what comes between two games and after the last. PlayAgainCo and
 * ReturnFromGameCo first ask whether a rating is due and otherwise try an ad. What the game does
 * meanwhile is passed along as a callback, so a game is ended or paused only when something really
 * comes. Menu music, popups and the cover are thin calls to their managers, guarded against being
 * asked twice. Several choices depend on the player's A/B values, which Variant turns into
 * settings.
 */
#include "shell/main_view.h"

#include "foundation/application_util.h"
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/tokens/token_manager.h"
#include "models/global_ab_settings.h"
#include "models/popups/confirmation_popup.h"
#include "models/popups/popup_manager.h"
#include "models/popups/toast_popup_view.h"
#include "models/rate_app.h"
#include "models/rate_app_popup_view.h"
#include "models/user.h"
#include "platform/base/clock.h"
#include "platform/draw/camera.h"
#include "platform/os/system.h"
#include "platform/scene/time.h"
#include "services/ads/ads_manager.h"
#include "services/service_settings.h"
#include "shell/loader/lumidor_loader_view.h"
#include "shell/menu/games_list.h"
#include "shell/menu/house_ad_popup.h"
#include "shell/menu/menu_popups.h"
#include "shell/menu/report_word_popup.h"
#include "shell/menu/statistics_popup.h"
#include "shell/settings/settings_manager.h"
#include "shell/settings/settings_popup.h"
#include "ui/music_manager.h"

namespace lumidor {
namespace {

// What the player's value at this A/B index stands for: nothing while it is unset, and `standard` with a
// report for a value beyond the table.
template<class T>
std::optional<T> Variant(GlobalAb index, const std::vector<T>& meanings, T standard)
{
    // With four meanings, 0 to 3 pick one, -1 gives nothing, and 4 is reported and gives
    // `standard`. An unset value is left to the caller, whose fallback may differ from `standard`.
    int value = GlobalAbSettings::Instance().Values().GetAbSetting(index);
    if (value < 0) return {};
    if (value < std::ssize(meanings)) return meanings[value];
    Enforce::Fail(Format("Unexpected abValue{0}: {1}", int(index), value));
    return standard;
}

GameMenu::ExitButtonBehaviour ExitButtonOfThePlayer()
{
    using enum GameMenu::ExitButtonBehaviour;
    // An unset value ends at AcceptDoubleTap, but one beyond the table at Default.
    return Variant(GlobalAb::ExitButton, {Default, ShowToast, AcceptDoubleTap, AcceptTripleTap}, Default)
        .value_or(AcceptDoubleTap);
}

GameMenu::TutorialButtonBehaviour TutorialButtonsOfThePlayer()
{
    using enum GameMenu::TutorialButtonBehaviour;
    std::vector newer{Default, ShowToast, ShowToastLessAggressive};
    // Fills places 3 to 7 with AlwaysAllowOk, so the first value to be reported is 8.
    newer.resize(8, AlwaysAllowOk);
    // The older index counts only while the newer one is unset. A newer value beyond the table
    // gives Default and doesn't fall through.
    if (auto behaviour = Variant(GlobalAb::TutorialButtons, newer, Default)) return *behaviour;
    return Variant(GlobalAb::TutorialButtonsOld,
                   {Default, Default, Default, ShowToast, ShowToastLessAggressive, AlwaysAllowOk}, Default)
        .value_or(AlwaysAllowOk);
}

}  // namespace

MainView& MainView::Build(SceneObject& scene)
{
    auto& menu = scene.Add("MainView");
    menu.With<SettingsManager>();
    auto& popups = PopupManager::Instance();
    AddPopup<RateAppV5PopupView>(popups.object);
    AddPopup<ToastPopupView>(popups.object);
    AddPopup<GenericConfirmationPopupView>(popups.object);
    AddPopup<BuyTokensPopupView>(popups.object);
    AddMenuPopups();
    return menu.With<MainView>();
}

MainView* MainView::Instance()
{
    // Null until OnCreate has run, and also when the current menu is another kind of GameMenu.
    return dynamic_cast<MainView*>(instance.get());
}

void MainView::OnCreate()
{
    instance = Ref<GameMenu>(this);
    adLastShownAt_ = Clock::Wall();
}

void MainView::Initialize()
{
    auto& device = System();
    Log::Info("Build version: " + ApplicationUtil::versionWithBuildNumber() + ", flags: " + GetBuildFlags());
    Log::Info(Format("Device info: deviceModel: {0}, procCount: {1}, procType: {2}, procFreq: {3}, ",
                     device.model, device.processors, device.cpu, device.cpuMegahertz) +
              Format("gpuType: OpenGLES3, gpuName: {0}, gpuMem: {1}, RAM: {2}, OS: {3}, ", device.gpu,
                     device.gpuMemoryMegabytes, device.memoryMegabytes, device.os));
    // Both are read once here, so a later change of the A/B values doesn't reach them. The default
    // difficulty is read anew at each call.
    exitButtonBehaviour = ExitButtonOfThePlayer();
    tutorialButtonBehaviour = TutorialButtonsOfThePlayer();
}

Difficulty MainView::GetDefaultDifficultySetting() const
{
    using enum Difficulty;
    // Only the value 0 gives Easy: 1, 2, an unset value and one beyond the table all end at
    // Medium.
    return Variant(GlobalAb::DefaultDifficulty, {Easy, Medium, Medium}, Medium).value_or(Medium);
}

// --- the menu ---------------------------------------------------------------------------------------

void MainView::Home()
{
    auto& popups = PopupManager::Instance();
    // Home may be called while the list is open already; a second one would lie on top of it.
    if (!popups.IsPopupOpen<GamesListPopupView>()) popups.OpenPopup<GamesListPopupView>();
    StartMusic(1);
}

void MainView::GoHome()
{
    Home();
    LoaderView::Instance()->FadeOutCover();
}

void MainView::OpenSettings()
{
    Log::Info("OpenSettings");
    auto& popups = PopupManager::Instance();  // a second tap may come before it is seen
    if (!popups.IsPopupOpen<SettingsPopupView>()) popups.OpenPopup<SettingsPopupView>();
}

void MainView::ShowToastPopup(const std::string& text)
{
    ToastPopupView::ShowToast(text);
}

void MainView::StartMusic(float fadeTime)
{
    // With music switched off playingMusic_ stays false, so a later call can still start it once
    // the player switches it on.
    if (playingMusic_ || !SettingsModel::instance().musicEnabled) return;
    playingMusic_ = true;
    MusicManager::Instance().Play("Music/MainMenu", fadeTime);
}

void MainView::StopMusic(float fadeTime)
{
    // Stops only what StartMusic began, so a call while the menu's music is silent doesn't reach
    // the manager.
    if (std::exchange(playingMusic_, false)) MusicManager::Instance().Stop(fadeTime);
}

Routine MainView::FadeInCoverCo()
{
    return LoaderView::Instance()->FadeInCoverCo();
}

Routine MainView::FadeOutCoverCo()
{
    return LoaderView::Instance()->FadeOutCoverCo();
}

void MainView::ShowBaseCamera(bool show)
{
    LumidorLoaderView::Instance()->baseCamera->SetEnabled(show);
}

void MainView::ShowHouseAd(int countdownSeconds, RewardedAdReason reward, std::function<void()> onClosed)
{
    HouseAdPopupView::Open(countdownSeconds, std::move(onClosed), HouseAdPopupView::Product::Random, reward);
}

void MainView::OpenStatistics(const GameInfo& game, Difficulty difficulty, std::function<void()> onClosed)
{
    StatisticsPopupView::Open(game, difficulty, std::move(onClosed));
}

void MainView::ReportWord(const std::string& word, const std::string& gameId, const std::string& language,
                          std::function<void()> onReported)
{
    ReportWordPopupView::Open(word, gameId, language, std::move(onReported));
}

bool MainView::ShowingTokensPopup() const
{
    using Behaviour = GlobalAbSettings::TokenBehaviourType;
    switch (GlobalAbSettings::Instance().TokenBehaviour()) {
        case Behaviour::AlwaysShowPopup: return true;
        // This only reads the flag, so asking doesn't use up the one popup of the session.
        case Behaviour::OnlyOnceInSession: return !TokenManager::Instance().shownTokensPopupThisSession;
        case Behaviour::Never: break;
    }
    return false;
}

// --- games come and go ------------------------------------------------------------------------------

void MainView::StartGame(const GameInfo& game)
{
    StartRoutine(StartGameCo(game.id, true, false, false));
}

Routine MainView::StartGameCo(std::string id, bool wentHome, bool justShowedInGameInterstitial,
                              bool justShowedBetweenLevelAd)
{
    // Coming from the menu, the wait lasts until the cover is fully in; only then do the popups
    // close and the game start. PlayAgainCo passes false, as the menu isn't on the screen then.
    if (wentHome) {
        co_await FadeInCoverCo();
        StopMusic(1.5f);
    }
    PopupManager::Instance().CloseAllPopups(wentHome);  // at once: nobody sees them behind the cover
    Routine start = LumidorGameView::Instance()->StartGameCo(std::move(id), justShowedInGameInterstitial,
                                                             justShowedBetweenLevelAd);
    co_await std::move(start);
}

// Three outcomes are possible. The game is torn down and the next one starts, the game is paused
// behind an ad or rating popup and then goes on, or nothing comes and the caller's wishes decide
// between the two. `waits` chooses between tearing down and pausing, and madeWay records whether
// either was needed.
Routine MainView::PlayAgainCo(NextPlay next)
{
    PrefixedLog log("PlayAgainCo()");
    log.Info(Format("game:{0}, triggerRateApp:{1}, onlyEndIfNeeded:{2}, doingInGameInterstitial:{3}",
                    next.gameId, next.triggerRateApp, next.onlyEndIfNeeded, next.doingInGameInterstitial));
    // Kept before `hold` can set it to 0, so that the game gets back its own speed, which need not
    // be 1.
    float timeScale = Time::Scale();
    // This is a plain function that returns an empty routine, so the game is paused at the call
    // itself and not when the result is awaited.
    auto hold = [&]() -> Routine {
        log.Info(
            "doTeardown() - just pausing game, not actually quitting, as doingInBetweenLevelsAd true and "
            "NoQuitForBetweenLevelAds true!");
        if (next.doIfNotQuittingPriorToAd) next.doIfNotQuittingPriorToAd();
        Time::SetScale(0);
        return {};
    };
    auto end = [&]() -> Routine {
        // Noted ahead of the teardown, while the game it belongs to has not been ended yet.
        if (next.doingInGameInterstitial) LumidorGameView::Instance()->NoteEndReason("ad_break");
        return next.doTeardown(true);
    };
    // The game makes way only if something comes, and between levels it may wait behind that.
    bool waits = next.doingInBetweenLevelsAd && GlobalAbSettings::Instance().NoQuitForBetweenLevelAds();
    bool madeWay = false;
    // The lambdas refer to locals of this routine, so makeWay must not be kept and called after
    // the routine has ended.
    auto makeWay = [&] {
        madeWay = true;
        return waits ? hold() : end();
    };

    // An ad within a game is no good moment to ask for a rating.
    if (!next.doingInGameInterstitial && CheckIfWantToRateApp(next.triggerRateApp)) {
        Routine way = makeWay();
        co_await std::move(way);
        // The teardown was asked for with a cover, which would hide the popup. A game that is only
        // held put none up.
        if (!waits) LoaderView::Instance()->FadeOutCover();
        co_await ShowRateAppPopup();
    } else {
        // makeWay is handed over uncalled. If no ad comes and it isn't called, madeWay stays false
        // and the game is untouched so far.
        Routine ad = ShowAdRoutine(makeWay, next.doingInGameInterstitial);
        co_await std::move(ad);
    }

    // Once the game has made way, only a held one can go on. If nothing came, the next game starts
    // unless the caller set onlyEndIfNeeded or gave doIfContinuing. For example, a held game gives
    // madeWay true and waits true, hence false here, and continues below.
    bool startsAnew = madeWay ? !waits : !next.onlyEndIfNeeded && !next.doIfContinuing;
    if (startsAnew) {
        if (!madeWay) {
            Routine teardown = next.doTeardown(false);  // nothing came in between, so no cover is needed
            co_await std::move(teardown);
        }
        Routine start =
            StartGameCo(next.gameId, false, next.doingInGameInterstitial, next.doingInBetweenLevelsAd);
        co_await std::move(start);
        co_return;
    }
    // Only a held game gets here with madeWay true, as a game that was torn down has left above.
    // The time scale comes back before doIfContinuing, which would otherwise run in stopped time.
    if (madeWay) Time::SetScale(timeScale);
    if (next.doIfContinuing) next.doIfContinuing();
}

Routine MainView::ReturnFromGameCo(bool triggerRateApp)
{
    // Asked once and kept, because the check can release held ads. A rating takes the place of the
    // ad, and its popup opens only after the menu is back.
    bool asksForRating = CheckIfWantToRateApp(triggerRateApp);
    if (!asksForRating) {
        // The empty function means that there is no teardown to do for this ad.
        Routine ad = ShowAdRoutine({}, false);
        co_await std::move(ad);
    }
    GoHome();
    if (asksForRating) co_await ShowRateAppPopup();
}

bool MainView::CheckIfWantToRateApp(bool triggerRateApp) const
{
    bool hasStore = !ServiceSettings::Current().storePage.empty();
    // Trigger is asked last, so it isn't called when no rating was wanted, or when there is
    // neither a store nor an ad provider.
    if (!triggerRateApp || (!hasStore && !AdsManager::HasProvider()) || !RateApp::instance().Trigger())
        return false;
    // Without a store the answer is false even though Trigger agreed, so the callers go on to try
    // an ad, which has just been released.
    if (!hasStore) RateApp::releaseHeldAds();  // there is nowhere to rate, but ads wait for this moment
    return hasStore;
}

Routine MainView::ShowRateAppPopup()
{
    return PopupManager::Instance().OpenAndWaitForPopupCo<RateAppV5PopupView>();
}

}  // namespace lumidor
