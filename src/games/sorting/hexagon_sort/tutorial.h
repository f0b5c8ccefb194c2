// How to play, shown with the game's own board.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::hexagon_sort {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::hexagon_sort
