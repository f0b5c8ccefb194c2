// The roll button and the messages of the dice games. Both begin hidden.
#pragma once
#include "framework/button.h"
#include "games/race/shared/popping.h"

namespace lumidor::race {

// It answers as soon as the finger goes down. A tall one has its word at the bottom, and room for a die
// above.
Popping& AddRollButton(SceneObject& parent, const Place& place, std::function<void()> onPress);
Popping& AddMessage(SceneObject& parent, Place place, const char* text);

}  // namespace lumidor::race
