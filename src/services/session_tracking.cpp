/*
 * Decides whether a return to the app continues the last session or begins a new one, and keeps
 * the counts across runs. Start, pause and return all pass through HandleAppPause. A pause stores
 * its time at once, so an app that is closed while paused is judged at its next start just like
 * one that merely returns. The stored values have to be loaded before Initialize, which already
 * compares them. Sessions are measured in UTC because the clock of the run starts anew each time.
 */
#include "services/session_tracking.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "models/container.h"
#include "platform/base/clock.h"
#include "services/tracking.h"

namespace lumidor {
namespace {

constexpr double longestPause = 300;  // seconds; from then on a new session begins

}  // namespace

SessionTracking& SessionTracking::instance()
{
    return Container::GetInstance<SessionTracking>();
}

double SessionTracking::activeSecondsSinceStartup()
{
    return Clock::Foreground();
}

double SessionTracking::pausedSecondsSinceStartup()
{
    return Clock::Real() - Clock::Foreground();
}

// Short pauses aren't counted, since a return moves the start on: with a start at 0 and a pause
// from 100 to 160, the start becomes 60, and at 200 the length is 140. The limits keep the
// conversion to int in range.
int SessionTracking::sessionLength() const
{
    // Thousands of years, where the stored start is damaged.
    return int(std::clamp(SecondsBetween(sessionStartedAt_, DateTime::UtcNow()), -1e9, 1e9));
}

void SessionTracking::Initialize()
{
    if (std::exchange(initialized_, true)) throw std::logic_error("Cannot have more than 1 instance!");
    SharedTracking::instance().OnAppPauseChange.Add([this](bool paused) { HandleAppPause(paused); });
    // The start of the run is treated as a return from a pause, which resumes or starts the
    // session.
    HandleAppPause(false);
}

void SessionTracking::HandleAppPause(bool paused)
{
    Log::Info(Format("SessionTracking: TrackApplicationPause: {0}", paused));
    DateTime now = DateTime::UtcNow();
    if (paused) {
        Log::Info(Format("SessionTracking: Session length [s]: {0}", sessionLength()));
        sessionEndedAt_ = now;
        pausedAtRealtimeSinceStartup_ = Clock::Real();
        return Save();
    }
    // Empty at the start of a run, so the log line appears only for a pause within this run.
    if (auto pausedAt = std::exchange(pausedAtRealtimeSinceStartup_, {}))
        Log::Info(Format("SessionTracking: Paused for [s]: {0:F2}", Clock::Real() - *pausedAt));
    double pause = SecondsBetween(sessionEndedAt_, now);
    // A pause of 299 seconds resumes the session, one of 300 starts a new one. Without a stored
    // end a new one starts as well.
    if (sessionEndedAt_ != DateTime() && pause < longestPause) {
        Log::Info(Format("SessionTracking: Resuming session with pause of [s]: {0}", pause));
        sessionStartedAt_ = sessionStartedAt_.AddSeconds(pause);
    } else {
        Log::Info(sessionEndedAt_ == DateTime() ? "SessionTracking: Starting first session after install."
                                                : "SessionTracking: Starting new session after abscence.");
        StartSession(now);
    }
    // Cleared only after the comparison above, and saved, so that the same pause isn't used twice.
    sessionEndedAt_ = {};
    Save();
}

void SessionTracking::StartSession(DateTime now)
{
    // Compares calendar days in local time, not spans of 24 hours: sessions at 23:50 and 0:10 are
    // one day apart. It needs the old start, so it has to come before the assignment below.
    auto today = now.ToLocal().Date().ticks, lastDay = sessionStartedAt_.ToLocal().Date().ticks;
    daysSinceLastSession_ = int((today - lastDay) / DateTime::ticksPerDay);
    ++sessionsCount_;
    // A further session on the same day changes neither count. After a gap of one day a row of 4
    // becomes 5, after three days it falls back to 1. The very first session compares with the
    // empty date, a huge gap, and gives 1 for both.
    if (daysSinceLastSession_ >= 1) {
        ++totalDaysActive_;
        activeDaysInARow_ = daysSinceLastSession_ == 1 ? activeDaysInARow_ + 1 : 1;
    }
    sessionStartedAt_ = now;
    // Sent last, when the counts and the start already describe the new session.
    SharedTracking::TrackStartSession();
}

void SessionTracking::Load()
{
    sessionStartedAt_ = GetPrefDateTime("sessionStartedAt", {});
    sessionEndedAt_ = GetPrefDateTime("sessionEndeddAt", {});  // the stored form: don't change it
    activeDaysInARow_ = GetPrefInt("activeDaysInARow", 0);
    totalDaysActive_ = GetPrefInt("totalDaysActive", 0);
    sessionsCount_ = GetPrefInt("sessionsCount", 0);
}

void SessionTracking::Save()
{
    SetPrefDateTime("sessionStartedAt", sessionStartedAt_);
    SetPrefDateTime("sessionEndeddAt", sessionEndedAt_);
    SetPrefInt("activeDaysInARow", activeDaysInARow_);
    SetPrefInt("totalDaysActive", totalDaysActive_);
    SetPrefInt("sessionsCount", sessionsCount_);
    ModelBase::Save();
}

}  // namespace lumidor
