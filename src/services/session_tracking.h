// Counts the sessions and the days on which the app is used. A pause of less than five minutes doesn't end a
// session, even when the app was closed meanwhile.
#pragma once
#include "foundation/save/model.h"
#include "services/tracking.h"

namespace lumidor {

class SessionTracking : public ModelBase, public ITracking {
public:
    static SessionTracking& instance();

    bool trackIfSandboxBroken() const override { return true; }
    void Initialize() override;  // once in a run, when the trackers start

    int sessionsCount() const { return sessionsCount_; }
    int sessionLength() const;  // whole seconds
    // Of this run, on screen.
    static double activeSecondsSinceStartup();

    // The player has earned a session without ads.
    void ActivateNoAdsInSession() { noAdsInSessionNumber_ = sessionsCount_; }
    bool noAdsInSession() const { return noAdsInSessionNumber_ == sessionsCount_; }

    std::string_view storageName() const override { return "SessionTracking"; }
    void Load() override;
    void Save() override;

    // --- for games to come ---
    int activeDaysInARow() const { return activeDaysInARow_; }
    int totalDaysActive() const { return totalDaysActive_; }
    int daysSinceLastSession() const { return daysSinceLastSession_; }
    DateTime sessionStartedAt() const { return sessionStartedAt_; }  // UTC, moved on by the short pauses
    static double pausedSecondsSinceStartup();

private:
    void HandleAppPause(bool paused);
    void StartSession(DateTime now);

    DateTime sessionStartedAt_, sessionEndedAt_;  // the second is "never" while the app is on screen
    int activeDaysInARow_ = 0, totalDaysActive_ = 0, sessionsCount_ = 0;
    int daysSinceLastSession_ = 0, noAdsInSessionNumber_ = -1;
    std::optional<double> pausedAtRealtimeSinceStartup_;
    bool initialized_ = false;
};

}  // namespace lumidor
