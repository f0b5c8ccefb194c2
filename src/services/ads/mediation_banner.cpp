/*
 * Creates a banner for each configured placement once the mediation SDK is ready, then keeps
 * measuring those on show. A placement gets its holder only after its bid step has called back,
 * and until then showing, hiding and listening do nothing for it. Show and Hide set the active
 * flag, which Poll reads to choose between measuring the banner and hiding it again. Listeners
 * hear heights from Poll, from Show and when a listener is added.
 */
#include "services/ads/mediation_banner.h"

#include "foundation/log/timed_log.h"
#include "foundation/thread_util.h"
#include "platform/draw/screen.h"
#include "services/ads/ads_manager.h"

namespace lumidor {

void MediationBiddingBanner::Load(const std::string& placement, const std::string& adUnitId,
                                  std::function<void()> callback)
{
    auto& bidding = MediationBiddingWrapper::instance().sdk;
    auto slot = slotIdsByPlacement.find(placement);
    // Without a bid to wait for, the callback runs inside this call, and the banner is created all
    // the same.
    if (!bidding || slot == slotIdsByPlacement.end() || slot->second.empty()) {
        Log::Info("MediationBiddingBanner banner placement " + placement + " not configured");
        return callback();
    }
    auto log = [placement, slotId = slot->second](const char* step) {
        Log::Info(
            Format("MediationBiddingBanner {0} slot-id {1} for {2} placement", step, slotId, placement));
    };
    auto& mediation = *MediationWrapper::instance().sdk;
    log("loading");
    bidding->RequestBannerBid(
        slot->second, mediation.BannerSize(), [=, &mediation](bool success, std::string text) {
            // Whichever thread the answer comes on, the SDK call and the callback run on the main
            // thread. The extra parameter has to be set before the callback, because that creates
            // the banner. A failed bid calls back too.
            ThreadUtil::RunOnMainThread([=, &mediation] {
                log(success ? "loaded" : "failed loading");
                mediation.SetBannerLocalExtraParameter(
                    adUnitId, success ? "bidding_ad_response" : "bidding_ad_error", text);
                callback();
            });
        });
}

// --- creating and measuring -------------------------------------------------------------------------

void MediationBanner::Initialize()
{
    mediation_.Initialize([this] { ThreadUtil::StartRoutine(PollCo()); });
}

Routine MediationBanner::PollCo()
{
    co_await RealSeconds(2);
    for (int pollCounter = 1;; ++pollCounter) {
        Guarded("MediationBanner", [&] { Poll(pollCounter); });
        co_await RealSeconds(0.5);
    }
}

void MediationBanner::Poll(int pollCounter)
{
    // The flag is set only when banners are allowed, since the left side is tested first. While
    // they are disabled, each poll asks again.
    if (!AdsManager::instance().disableBannersAndInterstitials && !std::exchange(bannersCreated_, true))
        CreateBanners();
    for (auto& [placement, holder] : adHoldersByPlacement_) {
        if (holder.active) {
            float height = GetHeight(placement);
            // The new height is stored before the listeners run. Going from 0 to 150 calls them
            // once, and later polls that measure 150 stay silent.
            if (std::exchange(holder.height, height) != height) holder.heightListeners(height);
        } else if (pollCounter % 10 == 0) {
            // With a poll about every half second, every tenth one repeats the hiding roughly each
            // 5 seconds.
            mediation_.sdk->HideBanner(holder.adUnitId);  // an SDK may show a refreshed banner by itself
        }
    }
}

void MediationBanner::CreateBanners()
{
    for (auto& [placement, adUnitId] : adUnitsByPlacement) {
        if (adUnitId.empty()) {
            Log::Info("MediationBanner no ad configured for " + placement);
            continue;
        }
        // The names are copied because the callback may run long after the loop has ended.
        MediationBiddingBanner::Load(placement, adUnitId, [this, name = placement, id = adUnitId] {
            adHoldersByPlacement_[name] = {.adUnitId = id};
            mediation_.sdk->CreateBanner(id, backgroundColor, mediation_.sdk->BannerSize().x);
        });
    }
}

float MediationBanner::GetHeight(const std::string& placement) const
{
    if (!ReadyToShow(placement)) return 0;
    DisposableTimer timer("MediationBanner.GetHeight()");
    auto& sdk = *mediation_.sdk;
    // The SDK's height is scaled to pixels before the safe area is added: density 2, height 50 and
    // an inset of 34 give 134.
    return sdk.ScreenDensity() * sdk.BannerHeight(adHoldersByPlacement_.at(placement).adUnitId) +
           Screen::SafeArea().min.y;
}

// --- one placement's banner -------------------------------------------------------------------------

MediationBanner::AdHolder* MediationBanner::Find(const std::string& placement)
{
    // The check keeps the square brackets from inserting an empty holder, which would make an
    // unknown placement count as ready.
    return ReadyToShow(placement) ? &adHoldersByPlacement_[placement] : nullptr;
}

bool MediationBanner::ReadyToShow(const std::string& placement) const
{
    return adHoldersByPlacement_.contains(placement);
}

bool MediationBanner::IsActive(const std::string& placement) const
{
    return ReadyToShow(placement) && adHoldersByPlacement_.at(placement).active;
}

void MediationBanner::Show(const std::string& placement)
{
    mediation_.UpdateUserConsent();
    auto* holder = Find(placement);
    if (!holder) return;
    mediation_.sdk->ShowBanner(holder->adUnitId);
    holder->active = holder->shownAtLeastOnce = true;
    // Announces the last measured height at once, 0 if there is none yet; the next poll corrects
    // it.
    holder->heightListeners(holder->height);
}

void MediationBanner::Hide(const std::string& placement)
{
    auto* holder = Find(placement);
    if (!holder) return;
    mediation_.sdk->HideBanner(holder->adUnitId);
    holder->active = false;
}

IBanner::ListenerId MediationBanner::AddHeightListener(const std::string& placement, HeightListener listener)
{
    auto* holder = Find(placement);
    if (!holder) return 0;
    ListenerId id = holder->heightListeners.Add(std::move(listener));
    // This calls the whole event, so earlier listeners hear the current height again too.
    holder->heightListeners(holder->height);
    return id;
}

void MediationBanner::RemoveHeightListener(const std::string& placement, ListenerId listener)
{
    if (auto* holder = Find(placement)) holder->heightListeners.Remove(listener);
}

}  // namespace lumidor
