// How to play, on the middle of the real table.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::card_party {

inline constexpr int numTutorialPages = 4;
void BuildTutorial(SceneObject& area);

}  // namespace lumidor::card_party
