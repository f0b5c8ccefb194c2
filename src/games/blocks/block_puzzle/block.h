// The size of this game's blocks.
#pragma once
#include "games/blocks/shared/block.h"

namespace lumidor::block_puzzle {

// Canvas pixels at full size.
constexpr float blockSize = 100, gridDistance = 6, pitch = blockSize + gridDistance;
constexpr float blockCorner = blocks::blockCornerShare * blockSize;

}  // namespace lumidor::block_puzzle
