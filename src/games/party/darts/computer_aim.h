// Where the computer aims: first a column of the board, then the best height in that column.
#pragma once
#include <vector>

#include "platform/base/random.h"

namespace lumidor::darts {

// The share of the full scatter with which it throws, from when it trails to when it leads.
constexpr Vec2 scatterWhenEasy{0.7f, 1}, scatterWhenMedium{0.35f, 0.65f}, scatterWhenHard{0, 0.3f};

class ComputerAim {
public:
    ComputerAim();

    // The values at which it stops the sliders, scatter included.
    float ChooseX(int rest, bool isEasy, float scatter, Random& random) const;
    float ChooseY(float x, int rest, float scatter, Random& random) const;

    static int GetTargetScore(int rest);  // the most that one dart may score
    Vec2 GetPoint(int rest, bool isEasy, Random& random) const;
    float GetBestY(float x, int rest, Random& random) const;

private:
    struct Sample {
        Vec2 point;
        int score;  // -1 beside the board
    };
    std::vector<Sample> scoreByPoint_;
};

}  // namespace lumidor::darts
