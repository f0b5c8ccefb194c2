// How table tennis is played, shown by real rallies on a small table.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::table_tennis {

constexpr int numTutorialPages = 3;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::table_tennis
