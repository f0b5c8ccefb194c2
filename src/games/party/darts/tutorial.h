// How darts is played, shown on a small board.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::darts {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::darts
