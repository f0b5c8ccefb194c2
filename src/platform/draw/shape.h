// Rounded rectangles, discs and soft shadows, made by formula and sharp at any size.
#pragma once
#include <optional>

#include "platform/draw/graphic.h"

namespace lumidor {

class Shape : public Graphic {
public:
    float radius = 0;  // of the corners; as large as possible above half the smaller side
    float edge = 0;    // height of the lower edge, one tone darker, below the face: what lifts a card
    std::optional<Tint> edgeTint;  // otherwise a tone darker than the tint
    float outline = 0;             // width of a ring instead of a filled face; 0 fills
    float shadow = 0;              // how far a soft shadow reaches
    float shadowAlpha = 0.12f;

    Shape(Tint tint, float radius, float edge = 0) : Graphic(tint), radius(radius), edge(edge) {}
    void Draw(DrawList& list) override;
};

}  // namespace lumidor
