// What is drawn around the fruits, in world units.
#pragma once
#include <vector>

#include "games/arcade/fruit_merge/settings.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::fruit_merge {

// The glass with its danger line.
void DrawJar(SceneObject& parent, float width, float bottomY, float dangerY);
void DrawPreviewPlate(SceneObject& parent, int numPreviewFruits);
void DrawEvolutionBar(SceneObject& parent);
// Drops of juice; stars for a merge that follows another.
void Splash(SceneObject& parent, int kind, Vec2 at, float radius, bool isSequence = false);

// Dots that trickle down from the waiting fruit to where it will land.
class VerticalDottedLine : public Component {
public:
    float Alpha = 1;
    void DoUpdate(Color color, float xPos, float startY, float endY);

private:
    std::vector<Ref<Shape>> dots_;
};

}  // namespace lumidor::fruit_merge
