// How to play, on a small copy of the real table.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::hearts {

inline constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::hearts
