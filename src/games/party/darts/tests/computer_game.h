// A game of the computer alone, for tests and benchmarks.
#pragma once
#include <stdexcept>

#include "games/party/darts/computer_aim.h"
#include "games/party/darts/round.h"

namespace lumidor::darts {

// With the scatter of an even game. Level 0 is Easy, 2 is Hard.
inline int DartsToFinish(const ComputerAim& aim, int level, Random& random)
{
    constexpr Vec2 intervals[] = {scatterWhenEasy, scatterWhenMedium, scatterWhenHard};
    float scatter = (intervals[level].x + intervals[level].y) / 2;
    Round round;
    for (int darts = 1; darts < 10'000; ++darts) {
        float x = aim.ChooseX(round.blueRest, level == 0, scatter, random);
        if (round.Throw(Player::BLUE, {x, aim.ChooseY(x, round.blueRest, scatter, random)}).wins)
            return darts;
    }
    throw std::runtime_error("the computer never finishes");
}

}  // namespace lumidor::darts
