// How to play, shown with the game's own bolts.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::ring_sort {

constexpr int numTutorialPages = 7;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::ring_sort
