// Decides when the player is asked to rate the app.
//
//     if (RateApp::instance().Trigger()) ...   // at every good moment; true: ask now
#pragma once
#include <functional>

#include "models/record_model.h"

namespace lumidor {

class RateApp : public RecordModel<RateApp> {
public:
    static RateApp& instance();

    int askedCount = 0;
    bool disliked = false, rated = false;  // never ask again
    int lastTriggerInSession = 0, triggersInSessionCount = 0;
    int triggersCount = 0;
    LUMIDOR_RECORD(askedCount, disliked, lastTriggerInSession, rated, triggersCount, triggersInSessionCount)

    bool Trigger();
    void NoteRated();  // five stars earn a session without ads

    std::string_view storageName() const override { return "RateApp"; }

    // Filled by the usage sessions: the number of the current one, and how it becomes free of ads.
    static inline std::function<int()> currentSession = [] { return 1; };
    static inline std::function<void()> activateNoAdsInSession = [] {};
    // Filled by the ads: banners and interstitials are held back until the first question.
    static inline std::function<void()> releaseHeldAds = [] {};

protected:
    virtual int maxRateCount() const { return 3; }  // 0: no limit
    virtual bool ShouldAskNow() const = 0;
};

// This app's rule: at the second good moment of a session, and at most once in ten sessions.
class LumidorRateApp : public RateApp {
protected:
    int maxRateCount() const override { return 10; }
    bool ShouldAskNow() const override
    {
        return triggersInSessionCount == 2 && lastTriggerInSession >= 10 * askedCount + 2;
    }
};

}  // namespace lumidor
