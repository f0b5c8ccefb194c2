/*
 * Decides at each chance whether the prompt is due, then counts the outcome. IsDue() runs before
 * anything is written, so it judges by the counts from before this chance. Those counts are kept
 * in the saved model under the key, while the timer and the session count belong to one counter
 * object.
 */
#include "ui/custom_toast_counter.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"

namespace lumidor {

bool CustomToastCounter::ShouldShow(const Pace& pace)
{
    bool shows = IsDue(pace);
    if (shows) {
        ++numShowsThisSession_;
        timeSinceLastShow_.Reset();
        SetNumShows(NumShows() + 1);
    }
    // A refused chance counts too, whatever the reason.
    SetNumTimesSinceLastShow(shows ? 0 : NumTimesSinceLastShow() + 1);
    return shows;
}

bool CustomToastCounter::IsDue(const Pace& pace) const
{
    int shows = NumShows(), since = NumTimesSinceLastShow();
    if (!Enforce::GreaterThanOrEqual(shows, 0)) return false;
    if (pace.maxShows < 1) {
        Log::Error(Format("ShouldShow() - maxShows of {0} is pointless", pace.maxShows));
        return false;
    }
    if (shows == 0 && since >= pace.minTimesBeforeFirstShow) return true;
    if (pace.maxShows < 2 || shows >= pace.maxShows) return false;
    // With the default pace the first chance shows. The next four find 0, 1, 2 and 3 here and are
    // refused; the sixth finds 4 and passes.
    if (since <= pace.minTimesBeforeFirstShow + pace.minFurtherTimesBeforeSecondShow) return false;
    // A null timer means no show by this object since it was made or reset.
    return timeSinceLastShow_.IsNull() ||
           (numShowsThisSession_ < pace.maxPerSession &&
            timeSinceLastShow_.Seconds() > pace.minSecondsBetweenInSameSession);
}

void CustomToastCounter::SetNumShows(int value)
{
    model_.SetInt(NumShowsKey, value);
    model_.Save();
}

void CustomToastCounter::SetNumTimesSinceLastShow(int value)
{
    model_.SetInt(NumTimesSinceLastShowKey, value);
    model_.Save();
}

void CustomToastCounter::ResetCounts()
{
    SetNumShows(0);
    SetNumTimesSinceLastShow(0);
    timeSinceLastShow_.SetNull();
}

std::string CustomToastCounter::GetStringForDebug() const
{
    return Format("[numShows:{0}, numTimesSinceLastShow:{1}]", NumShows(), NumTimesSinceLastShow());
}

}  // namespace lumidor
