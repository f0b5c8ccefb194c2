// How to play, shown with the game's own bottles.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::water_sort {

constexpr int numTutorialPages = 4;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::water_sort
