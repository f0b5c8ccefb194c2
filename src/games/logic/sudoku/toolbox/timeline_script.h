// Sends a timeline back to the start of a tutorial step.
#pragma once
#include "platform/motion/timeline.h"

namespace lumidor::sudoku {

class SudokuTimelineScript : public Component {
public:
    explicit SudokuTimelineScript(Timeline& timelinePlayer) : timelinePlayer_(timelinePlayer) {}

    void loop(std::size_t tutorialStep);  // 0 is the earliest marker

private:
    Ref<Timeline> timelinePlayer_;
};

}  // namespace lumidor::sudoku
