// How the block puzzle is played, shown on a small board.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::block_puzzle {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::block_puzzle
