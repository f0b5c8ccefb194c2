// How pool is played, shown on a small table.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::pool {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::pool
