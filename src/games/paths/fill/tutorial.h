// How to play, shown on a small board.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::fill {

inline constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::fill
