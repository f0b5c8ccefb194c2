/*
 * Counts good moments and questions asked, and stores the counters whenever a trigger gets past
 * the first check.
 */
#include "models/rate_app.h"

#include "models/container.h"

namespace lumidor {

RateApp& RateApp::instance()
{
    return Container::GetInstance<RateApp>();
}

bool RateApp::Trigger()
{
    if (rated || disliked || (maxRateCount() > 0 && askedCount >= maxRateCount())) return false;
    ++triggersCount;
    int session = currentSession();
    // exchange yields the session stored before: in a new one the count restarts and becomes 1
    // below.
    if (std::exchange(lastTriggerInSession, session) != session) triggersInSessionCount = 0;
    ++triggersInSessionCount;
    bool askNow = ShouldAskNow();
    askedCount += askNow;
    Save();
    return askNow;
}

void RateApp::NoteRated()
{
    rated = true;
    Save();
    activateNoAdsInSession();
}

}  // namespace lumidor
