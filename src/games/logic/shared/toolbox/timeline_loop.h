// Sends a timeline back to the start of a tutorial step, so that the step repeats.
#pragma once
#include "platform/motion/timeline.h"

namespace lumidor::logic {

class TimelineLoop : public Component {
public:
    explicit TimelineLoop(Timeline& timelinePlayer) : timelinePlayer_(timelinePlayer) {}

    void loop(std::size_t tutorialStep);  // 0 is the earliest marker

private:
    Ref<Timeline> timelinePlayer_;
};

}  // namespace lumidor::logic

namespace lumidor::minesweeper {
using MinesweeperTimelineActions = logic::TimelineLoop;
}
namespace lumidor::sudoku {
using SudokuTimelineScript = logic::TimelineLoop;
}
