/*
 * Fills in the steps that the general start-up leaves to the app: it connects the services, picks
 * the language, adds the start's popups, sets the ad units and opens the first screen. LoaderView
 * calls these overrides in its own fixed order, so each may rely on those before it. The cover's
 * fades are extended with a direction, from which HasCover tells whether the screen counts as
 * hidden. At the end the measured times are sent with data on the device and the test variants.
 */
#include "shell/loader/lumidor_loader_view.h"

#include <algorithm>
#include <filesystem>

#include "foundation/log/timed_log.h"
#include "foundation/text/culture.h"
#include "foundation/user_settings.h"
#include "gameframework/host/lumidor_game_view.h"
#include "models/global_ab_settings.h"
#include "models/popups/popup_manager.h"
#include "models/rate_app.h"
#include "models/remote_config.h"
#include "models/user.h"
#include "platform/draw/canvas.h"
#include "platform/os/system.h"
#include "services/ads/ads_manager.h"
#include "services/ads/mediation_ads.h"
#include "services/ads/mediation_banner.h"
#include "services/events/http_event_tracking.h"
#include "services/service_settings.h"
#include "services/services.h"
#include "shell/main_view.h"
#include "shell/welcome/targeted_ads_popup.h"
#include "shell/welcome/welcome_popup.h"
#include "ui/localization.h"

namespace lumidor {
namespace {

ServiceSettings ServicesOf(const Options& options)
{
    // A file named in the options is read without checking that it exists; the one in the data
    // folder is optional, and without it the default settings apply.
    if (!options.services.empty()) return ServiceSettings::Read(options.services);
    std::string file = options.data + "/services.json";
    std::error_code ignored;
    // With an empty folder name the path would be /services.json, at the root, hence the first
    // check. The error_code overload returns false where the other would throw.
    bool exists = !options.data.empty() && std::filesystem::exists(file, ignored);
    return exists ? ServiceSettings::Read(file) : ServiceSettings();
}

std::optional<LumidorHttpEventTracking::GameContext> LastGame()
{
    auto* host = LumidorGameView::Instance();
    if (!host || !host->GetGameInfo()) return {};
    return {{host->gameId(), host->lastExtraTrackingInf()}};
}

void AddDevice(Json& fields)
{
    constexpr int openGlEs3 = 11;  // as the server numbers the graphics APIs
    auto& device = System();
    fields.Set("di_device_model", device.model).Set("di_proc_count", device.processors);
    fields.Set("di_proc_type", device.cpu).Set("di_proc_freq", device.cpuMegahertz);
    fields.Set("di_gpu_type", openGlEs3).Set("di_gpu_name", device.gpu);
    fields.Set("di_gpu_mem", device.gpuMemoryMegabytes);
    fields.Set("di_ram", device.memoryMegabytes).Set("di_os", device.os);
}

}  // namespace

LumidorLoaderView::LumidorLoaderView(Options options, std::function<void()> showFirstScreen)
    : options_(std::move(options)), showFirstScreen_(std::move(showFirstScreen))
{
    BuildScene();
}

void LumidorLoaderView::RegisterSingletons()
{
    ConnectServices(ServicesOf(options_));
    LumidorHttpEventTracking::lastGame = LastGame;
    // Set during Begin, well before ShowLoadingScreenIfSlowCo reads it.
    shouldUseProgressBar_ = GlobalAbSettings::ShowProgressBar;
}

// What the command line asks for wins, then what the player has chosen, then the machine's language.
void LumidorLoaderView::ApplyLanguage()
{
    if (!options_.language.empty()) return LocalizationManager::PreLoad(SystemLanguageOf(options_.language));
    auto& settings = ThandrelSharedUserSettings::Instance();
    auto spoken = EnumParse<Language>(EnumName(DeviceLanguage()));  // nothing for an unsupported language
    // The order of the checks matters: spoken may be dereferenced only once it is known to hold a
    // language. Index 0, once stored, passes the check below and so wins over the device's
    // language, which is for a negative index.
    if (!settings.HasChosenLanguage() && spoken && GlobalAbSettings::Instance().DefaultToEnglish(*spoken))
        settings.SetLocalizationIndex(0);
    if (settings.LocalizationIndex() >= 0)
        LocalizationManager::PreLoad(settings.LocalizationIndex());
    else
        LocalizationManager::PreLoad(DeviceLanguage());
}

Routine LumidorLoaderView::InitializeBeforeConsentCo()
{
    auto profiling = PrefixedLogWithTimer::DoStartupProfiling("InitializeBeforeConsentCo");
    auto& popups = PopupManager::Instance();
    // The consent step comes next and opens this popup, so it has to be added by now.
    AddPopup<WelcomePopupView>(popups.object);
    AddPopup<WebViewPopupView>(popups.object);
    // Whether consent allows ads is not known yet.
    if (MediationWrapper::instance().sdk) AddPopup<TargetedAdsPopupView>(popups.object);
    popups.Initialize();
    // Nothing is awaited, but a coroutine needs at least one such keyword in its body.
    co_return;
}

Routine LumidorLoaderView::OpenAndWaitForConsentPopupCo()
{
    return PopupManager::Instance().OpenAndWaitForPopupCo<WelcomePopupView>({}, true);
}

Routine LumidorLoaderView::OpenAndWaitForTargetedAdsPopupCo()
{
    return PopupManager::Instance().OpenAndWaitForPopupCo<TargetedAdsPopupView>({}, true);
}

void LumidorLoaderView::InitializeTracking()
{
    auto profiling = PrefixedLogWithTimer::DoStartupProfiling("InitializeTracking");
    StartTracking();
}

// --- the cover --------------------------------------------------------------------------------------

Routine LumidorLoaderView::FadeInCoverCo()
{
    // 1 while fading in, -1 while fading out, 0 at rest. In the middle of a fade, alpha alone does
    // not tell which way it goes.
    fadingDirection_ = 1;
    co_await MarlowenLoaderView::FadeInCoverCo();
    fadingDirection_ = 0;
}

Routine LumidorLoaderView::FadeOutCoverCo()
{
    fadingDirection_ = -1;
    co_await MarlowenLoaderView::FadeOutCoverCo();
    // Back to 0 before HasCover is asked: at -1 it would say no even if the cover had been shown
    // again in the meantime.
    fadingDirection_ = 0;
    if (!HasCover()) loadingScreen_->SetActive(false);  // later covers are plain paper
}

bool LumidorLoaderView::HasCover() const
{
    if (!loaderCover_->IsActive()) return false;
    // A cover fading in counts from its start, even at alpha 0.1, while one fading out no longer
    // counts, even at 0.9.
    return fadingDirection_ == 0 ? loaderCoverCanvasGroup_->alpha > 0 : fadingDirection_ > 0;
}

// --- ads --------------------------------------------------------------------------------------------

bool LumidorLoaderView::InitializeAdsInParallel()
{
    bool inParallel = GlobalAbSettings::Instance().InitializeAdsInParallel();
    Log::Info(Format("InitializeAdsInParallel() - returning {0}", inParallel));
    return inParallel;
}

float LumidorLoaderView::GetInitialAdsVolume()
{
    return SettingsModel::instance().volume;
}

int LumidorLoaderView::GetMinimumRAMToLoadAds()
{
    // No memory size is below -1, so that value switches the check off. With 1500, a device of
    // 1400 megabytes gets no mediation.
    return GlobalAbSettings::Instance().LoadAdsOnDevicesWithLessThan1500RAM() ? -1 : 1500;
}

void LumidorLoaderView::InitializeAdPlacements()
{
    // The same condition that holds back full-screen ads in ShowAdRoutine. It is set here, before
    // InitializeAdsCo initializes the ads manager.
    bool isHeld = RateApp::instance().askedCount == 0;
    AdsManager::instance().disableBannersAndInterstitials = isHeld;
    auto profiling = PrefixedLogWithTimer::DoStartupProfiling("AdsManager Initialize");
    profiling.Info(Format("loadingBlocked:{0}", isHeld));
    Log::Info("LoaderView Mediation");
    MediationBanner::backgroundColor = {0, 0, 0, GlobalAbSettings::AlphaBannerBackground ? 0.f : 1.f};

    auto table = [](const char* placement, const char* key, const std::string& remote,
                    const std::string& standard) {
        // An id from the remote settings wins; an empty one falls back to the SDK's default.
        auto& id = remote.empty() ? standard : remote;
        Log::Info(Format("LoaderView {0}='{1}'", key, id));
        return AdUnitsByPlacement{{placement, id}};
    };
    auto& remote = LumidorRemoteConfig::instance();
    auto& sdk = *MediationWrapper::instance().sdk;
    MediationBanner::adUnitsByPlacement =
        table(BANNER_PLACEMENT, "mediationBannerId", remote.mediationBannerId,
              sdk.DefaultAdUnitId(AdFormat::Banner));
    MediationInterstitial::adUnitsByPlacement =
        table(INTERSTITIAL_PLACEMENT, "mediationInterstitialId", remote.mediationInterstitialId,
              sdk.DefaultAdUnitId(AdFormat::Interstitial));
    MediationRewardedAd::adUnitsByPlacement =
        table(REWARDED_AD_PLACEMENT, "mediationRewardedAdId", remote.mediationRewardedAdId,
              sdk.DefaultAdUnitId(AdFormat::Rewarded));

    auto& bidding = MediationBiddingWrapper::instance();
    // Bidding is optional, and this return skips everything below it, so a step that does not
    // depend on bidding belongs above.
    if (!bidding.sdk) return;
    bidding.appId = bidding.sdk->AppId();
    MediationBiddingBanner::slotIdsByPlacement =
        table(BANNER_PLACEMENT, "mediationBiddingBannerId", remote.mediationBiddingBannerId,
              bidding.sdk->DefaultSlotId());
}

// --- the end ----------------------------------------------------------------------------------------

Routine LumidorLoaderView::WaitForMainViewCo()
{
    // Without a time limit: the start stays under its cover until there is a main view. LoadCo
    // lifts the cover only after this routine, when the first screen has been asked for.
    co_await Until([] { return MainView::Instance() != nullptr; });
    MainView::Instance()->Initialize();
    showFirstScreen_();
}

void LumidorLoaderView::OnLoadCoComplete()
{
    Json fields{Json::Object()};
    std::int64_t total = 0;
    // A copy, because it is sorted below for the log.
    auto times = GetStartupTimes();
    for (auto& [key, ms] : times) {
        fields.Set("stime_" + key, ms);
        // The step itself is still sent; only the total leaves it out. Steps of 1200 and 300 ms
        // with 5000 for the consent give 1500.
        if (key != "consent_load_and_show") total += ms;  // spent waiting for the player
    }
    fields.Set("stime_total", total);
    AddDevice(fields);
    auto& variants = GlobalAbSettings::Instance();
    fields.Set("first_ver", User::instance().firstAppVersion);
    fields.Set("init_ads_in_parallel", variants.InitializeAdsInParallel()).Set("ad_no_init", adNoInitReason_);
    variants.AddGlobalAbSettings(fields);
    Tracking::TrackStartup(fields);

    // Longest first, with equal times left in their order. The log reads the first two entries
    // without a check; Begin alone stores three. The consent step can be among them although the
    // total lacks it.
    std::ranges::stable_sort(times, std::greater(), [](auto& step) { return step.second; });
    PrefixedLog("OnLoadCoComplete()")
        .Info(Format("Total Startup Time: {0:N3}s, largest contributors: [[{1}, {2}], [{3}, {4}]] ",
                     double(total) / 1000, times[0].first, times[0].second, times[1].first, times[1].second) +
              Format("(initAdsInParallel:{0}, initAdsOn<1500:{1})", variants.InitializeAdsInParallel(),
                     variants.LoadAdsOnDevicesWithLessThan1500RAM()));
}

}  // namespace lumidor
