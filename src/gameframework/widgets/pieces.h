// What pieces of several games look like. Each is drawn on an object that has its size already.
#pragma once
#include "gameframework/player.h"
#include "platform/base/color.h"

namespace lumidor {

class SceneObject;

// A disc in the side's colour. Its child "Sign" tells the sides apart without colour: a diamond for RED, a
// ring for BLUE.
void DrawAsDisc(SceneObject& disc, Player side);

// A white card with a pattern of diamonds on the tint.
void DrawAsCardBack(SceneObject& card, Tint tint);
void AddCardBackField(SceneObject& card, Tint tint);  // only the pattern, on a card that has its own paper

// For one of the pictures "signs/...", which tell colours apart, on a piece of this colour: a lighter tone
// of it, or a darker one where it is pale.
Tint SignTintOn(Tint piece);

}  // namespace lumidor
