// What is drawn around the fruits, in world units.
#pragma once
#include "games/arcade/fruit_merge/settings.h"
#include "platform/scene/object.h"

namespace lumidor::fruit_merge {

// The glass with its danger line.
void DrawJar(SceneObject& parent, float width, float bottomY, float dangerY);
void DrawPreviewPlate(SceneObject& parent, int numPreviewFruits);
void DrawEvolutionBar(SceneObject& parent);

}  // namespace lumidor::fruit_merge
