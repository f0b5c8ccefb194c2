// Sends a timeline back to the start of a tutorial step, so that the step repeats.
#pragma once
#include "platform/motion/timeline.h"

namespace lumidor {

class TimelineLoop : public Component {
public:
    explicit TimelineLoop(Timeline& timelinePlayer) : timelinePlayer_(timelinePlayer) {}

    void loop(std::size_t tutorialStep);  // 0 is the earliest marker

private:
    Ref<Timeline> timelinePlayer_;
};

namespace minesweeper {
using MinesweeperTimelineActions = TimelineLoop;
}
namespace sudoku {
using SudokuTimelineScript = TimelineLoop;
}

}  // namespace lumidor
