// How disc soccer is played, shown on a small pitch.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::disc_soccer {

constexpr int numTutorialPages = 2;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::disc_soccer
