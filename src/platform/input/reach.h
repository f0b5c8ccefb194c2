// Keys and the wheel act only where a finger could: never on what a popup covers.
#pragma once

namespace lumidor {

class SceneObject;

// Whether a finger on the object's centre would meet it, or one of its children.
bool IsWithinReach(SceneObject& object);

// Sends the pointer events of a whole tap, with a finger number below 0. False when it is out of reach.
bool TapWithoutFinger(SceneObject& object);

}  // namespace lumidor
