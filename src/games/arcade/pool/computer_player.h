// How the computer plays pool.
#pragma once
#include "games/arcade/pool/round.h"
#include "platform/base/random.h"

namespace lumidor::pool {

// From how weak to how strong it is, on a scale from 0 to 1: the farther it lies ahead, the weaker it plays.
constexpr Vec2 strengthWhenEasy{0.45f, 0.62f}, strengthWhenMedium{0.68f, 0.84f}, strengthWhenHard{0.88f, 1};

// The pull with which it shoots: the stronger, the harder and the truer.
Vec2 ChooseShot(const Round& round, float strength, Random& random);

}  // namespace lumidor::pool
