/*
 * Sorts its own copy of the film's markers by time, so that step n means the nth earliest.
 */
#include "games/logic/shared/toolbox/timeline_loop.h"

#include <algorithm>

namespace lumidor::logic {

void TimelineLoop::loop(std::size_t tutorialStep)
{
    auto markers = timelinePlayer_->film.markers;
    std::ranges::sort(markers, {}, &Film::Marker::time);
    timelinePlayer_->Play();
    timelinePlayer_->SetTime(markers.at(tutorialStep).time);
}

}  // namespace lumidor::logic
