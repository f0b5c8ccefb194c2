#include "services/ads/ad_network.h"

#include "foundation/thread_util.h"
#include "platform/base/clock.h"

namespace lumidor {

void MediationSdk::Raise(AdEvent event, AdInfo info)
{
    info.time = Clock::Real();  // the main thread may stand still while an ad shows
    ThreadUtil::RunOnMainThread([this, event, info = std::move(info)] { onEvent(event, info); });
}

}  // namespace lumidor
