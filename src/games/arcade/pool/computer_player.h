// How the computer, which is BLUE, plays pool: straight at the middle of a ball.
#pragma once
#include "games/arcade/pool/round.h"

namespace lumidor::pool {

// The black ball when it is due, else the nearest blue one that nothing hides, else the nearest blue one.
Vec2 FindBilliardTargetForCPU(const Round& round);

// The pull with which it shoots: the greater its strength, from 0 to 1, the harder and the truer.
Vec2 ChooseShot(const Round& round, float strength, Random& random);

}  // namespace lumidor::pool
