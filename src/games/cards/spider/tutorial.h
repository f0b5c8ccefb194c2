// How to play, shown on the real table.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::spider {

inline constexpr int numTutorialPages = 3;

void BuildTutorial(SceneObject& area);

}  // namespace lumidor::spider
