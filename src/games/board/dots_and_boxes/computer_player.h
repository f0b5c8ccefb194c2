// How the computer plays dots and boxes: it picks a box by how many sides are drawn, and draws another.
#pragma once
#include "foundation/difficulty.h"
#include "games/board/dots_and_boxes/board.h"
#include "platform/base/random.h"

namespace lumidor::dots_and_boxes {

struct DotsBoxesCPU {
    float findThreeLinerPercentage = 1;  // how likely it takes a box that it can close, 0 to 1
    float avoidTwoLinerPercentage = 1;   // and how likely it keeps away from one with two sides
    Vec2 delayToStartTurn;               // the least and the most seconds

    // Online lies between Easy and Hard, at `difficultyCalculated`.
    static DotsBoxesCPU Of(Difficulty difficulty, float difficultyCalculated = 0);

    int ExecuteTurnSequence(const Board& board, Random& random) const;  // a free line of a board that has one
};

}  // namespace lumidor::dots_and_boxes
