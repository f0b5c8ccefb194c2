#include "services/ads/ad_network.h"

#include "foundation/thread_util.h"

namespace lumidor {

void MediationSdk::Raise(AdEvent event, AdInfo info)
{
    ThreadUtil::RunOnMainThread([this, event, info = std::move(info)] { onEvent(event, info); });
}

}  // namespace lumidor
