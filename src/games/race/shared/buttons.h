// The roll button and the messages of the dice games. Both begin hidden.
#pragma once
#include "framework/button.h"
#include "games/race/shared/popping.h"

namespace lumidor::race {

// It fires on press, not on release. A tall one has its label at the bottom, and room for a die above.
Popping& AddRollButton(SceneObject& parent, const Place& place, std::function<void()> onPress);
Popping& AddMessage(SceneObject& parent, Place place, const char* text);

}  // namespace lumidor::race
