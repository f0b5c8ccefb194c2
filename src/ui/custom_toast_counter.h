// Rate-limits a prompt that the app shows on its own, such as a pointer to a new button: shown at the first
// chance, once more some chances later, then never again.
//
//     if (CustomToastCounter("favourite_toast").ShouldShow()) ShowFavouriteHint();
#pragma once
#include "foundation/save/model.h"
#include "foundation/time/timers.h"

namespace lumidor {

class CustomToastCounter {
public:
    struct Pace {
        int minTimesBeforeFirstShow = 0;  // chances that pass first
        int minFurtherTimesBeforeSecondShow = 3;
        int maxPerSession = 1;  // by one counter object
        int maxShows = 2;       // ever
        int minSecondsBetweenInSameSession = 120;
    };

    explicit CustomToastCounter(const std::string& key) : model_("CustomToast_" + key) {}

    // Counts this chance. When it answers true the prompt has to be shown now.
    bool ShouldShow() { return ShouldShow(Pace()); }
    bool ShouldShow(const Pace& pace);

    int NumShows() const { return model_.GetInt(NumShowsKey, 0); }
    void SetNumShows(int value);
    int NumTimesSinceLastShow() const { return model_.GetInt(NumTimesSinceLastShowKey, 0); }
    void SetNumTimesSinceLastShow(int value);
    void ResetCounts();
    std::string GetStringForDebug() const;

    // On a new counter, so the limits for one session don't apply.
    static bool ShouldShowForKey(const std::string& key) { return ShouldShowForKey(key, Pace()); }
    static bool ShouldShowForKey(const std::string& key, const Pace& pace)
    {
        return CustomToastCounter(key).ShouldShow(pace);
    }
    static void ResetCountsForKey(const std::string& key) { CustomToastCounter(key).ResetCounts(); }

private:
    static constexpr const char *NumShowsKey = "NumShows",
                                *NumTimesSinceLastShowKey = "NumTimesSinceLastShow";

    bool IsDue(const Pace& pace) const;

    Model model_;
    TimerExAppPauses timeSinceLastShow_;
    int numShowsThisSession_ = 0;
};

}  // namespace lumidor
