/*
 * Plays a timeline from the marker at which a tutorial step begins.
 */
#include "games/logic/sudoku/toolbox/timeline_script.h"

#include <algorithm>

namespace lumidor::sudoku {

void SudokuTimelineScript::loop(std::size_t tutorialStep)
{
    // Sorts a copy, so the film keeps its own order. A step without a marker makes at() throw.
    auto markers = timelinePlayer_->film.markers;
    std::ranges::sort(markers, {}, &Film::Marker::time);
    timelinePlayer_->Play();
    timelinePlayer_->SetTime(markers.at(tutorialStep).time);
}

}  // namespace lumidor::sudoku
