/*
 * Runs the start-up in a fixed order, from consent through tracking and remote settings to the
 * main view, and notes the time of each step. A second routine runs beside it and brings up the
 * loading screen in stages if the start is slow. At the end the cover fades out and the times go
 * to tracking. The cover's fades share isCovered_, which tells whether it is there or on its way
 * in.
 */
#include "shell/loader_view.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/transition.h"
#include "models/global_ab_settings.h"
#include "models/popups/popup_manager.h"
#include "models/remote_config.h"
#include "models/routine_queue.h"
#include "models/user.h"
#include "models/watchdog.h"
#include "platform/draw/canvas.h"
#include "platform/os/system.h"
#include "services/services.h"
#include "services/tracking.h"
#include "shell/loader_progress_bar.h"
#include "shell/welcome/welcome_popup.h"
#include "ui/localization.h"

namespace lumidor {
namespace {

// A quick start shows nothing but paper. So many seconds until a slow one has a logo, and then a bar.
constexpr double untilLogo = 0.4, untilBar = 0.6;

}  // namespace

void LoaderView::OnCreate()
{
    instance_ = this;
}

void LoaderView::OnStart()
{
    slowness_ = StartRoutine(ShowLoadingScreenIfSlowCo());
    StartRoutine(LoadCo());
}

Routine LoaderView::ShowLoadingScreenIfSlowCo()
{
    // The two waits add up: the logo comes after 0.4 s and the bar after 1 s in all.
    co_await RealSeconds(untilLogo);
    loadingScreen_->SetActive(true);
    co_await RealSeconds(untilBar);
    progressBar_->object.SetActive(true);
}

Routine LoaderView::LoadCo()
{
    auto& timer = plan_.timer;
    auto step = [&](const char* key, float progress) {
        timer.NoteTime(key);
        progressBar_->SetProgress(progress, LocalizedString("Loading").GetLocalized());
    };
    AddPopup<WelcomePopupView>(PopupManager::Instance().object);
    AddPopup<WebViewPopupView>(PopupManager::Instance().object);
    PopupManager::Instance().Initialize();
    step("init_before_consent", 0.15f);

    if (plan_.asksForConsent && !User::instance().startConsentGiven()) co_await AskForConsentCo();
    // Logged but not stored, as it depends on the player. The reset keeps this time out of
    // init_tracking.
    timer.NoteTime("consent_popup", true, false);

    Guarded("InitializeTracking", StartTracking);
    step("init_tracking", 0.35f);

    auto& remote = LumidorRemoteConfig::instance();
    remote.Initialize();
    // A failure or a retry ends the wait just as success does, so the start goes on without the
    // remote settings.
    auto isSettled = [&remote] {
        return remote.initialized() || remote.retryingInitialize() || remote.failed();
    };
    co_await Until(isSettled, IsNetworkReachable() ? 10 : 5);
    ANRWatcher::instance().Initialize();
    step("init_cloud_services", 0.4f);

    co_await NextFrame();  // so that the loading screen is seen before the long step
    plan_.buildMain();
    step("wait_main_view", 0.95f);

    // Stopped first, so that the logo or the bar can't still turn up when the menu is about to be
    // shown.
    slowness_.Stop();
    // A quick start never showed the bar and doesn't wait for it to fill.
    if (progressBar_->object.IsActive()) co_await progressBar_->SetCompleteProgress();
    // The first screen is put up before the cover begins to go. FadeOutCover only queues the fade,
    // so the report below doesn't wait for it.
    plan_.whenReady();
    FadeOutCover();
    TellAboutStart();
}

Routine LoaderView::AskForConsentCo()
{
    slowness_.Stop();  // the player may take all the time in the world
    Routine welcome = PopupManager::Instance().OpenAndWaitForPopupCo<WelcomePopupView>({}, true);
    co_await std::move(welcome);
    // The count towards the logo begins anew, so the time spent at the popup doesn't make the
    // start look slow.
    slowness_ = StartRoutine(ShowLoadingScreenIfSlowCo());
    User::instance().AppInstalled();
    SharedTracking::TrackStartConsent(false);
}

void LoaderView::TellAboutStart()
{
    auto& timer = plan_.timer;
    Log::Info(Format("Total Startup Time: {0:N3}s", double(timer.Total()) / 1000));
    Json info{Json::Object()};
    for (auto& [key, ms] : timer.StoredTimes()) info.Set("stime_" + key, ms);
    info.Set("stime_total", timer.Total());
    auto& system = System();
    info.Set("di_device_model", system.model);
    info.Set("di_proc_count", system.processors);
    info.Set("di_proc_type", system.cpu);
    info.Set("di_ram", system.memoryMegabytes);
    info.Set("di_os", system.os);
    info.Set("first_ver", User::instance().firstAppVersion);
    GlobalAbSettings::Instance().AddGlobalAbSettings(info);
    Tracking::TrackStartup(info);
}

// --- the cover --------------------------------------------------------------------------------------

Routine LoaderView::FadeInCoverCo()
{
    coverGroup_->touchable = true;
    // Only a change of state starts the transition; a repeated call just waits for the one that is
    // running.
    if (!std::exchange(isCovered_, true)) cover_->Appari();
    co_await Until([this] { return !VespinTween::IsTweening(cover_->object); });
}

Routine LoaderView::FadeOutCoverCo()
{
    coverGroup_->touchable = false;
    if (std::exchange(isCovered_, false)) cover_->Scompari();
    co_await Until([this] { return !VespinTween::IsTweening(cover_->object); });
    // A fade-in may have begun during the wait. Then the cover is back, and the loading screen is
    // left as it is.
    if (!isCovered_) loadingScreen_->SetActive(false);
}

void LoaderView::FadeInCover()
{
    fades_->QueueRoutine(FadeInCoverCo());
}

void LoaderView::FadeOutCover()
{
    fades_->QueueRoutine(FadeOutCoverCo());
}

}  // namespace lumidor
