// One cell of the board, with its dot if it has one.
#pragma once
#include "games/paths/flow/piece_looks.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::flow {

class Tile : public Component {
public:
    Shape& background;
    Shape& circle;  // the dot; its sign and inner circle swell with it

    Tile();
    void Init(Vec2i gridPos, const PieceLook* dot);  // null: it has none

    void SetBackgroundForCompletedLine(Tint lineColour);
    void ResetBackground();

    // A ring in the dots of a hinted line, and in all dots of a solved level.
    void ShowInnerCircle(float delay, float fadeInTime);
    void HideInnerCircle();

    void Bulge();

private:
    Shape& innerCircle_;
    Image& sign_;
};

}  // namespace lumidor::flow
