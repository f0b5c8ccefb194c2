// A die: flat at rest, a cube while it tumbles.
//
//     auto& die = board.Add("Die", {.size = {96, 96}}).With<Die>(Palette::coral, Palette::white);
//     die.Roll(4, 0.8f).SetOnComplete([this] { OnRolled(); });
//
// Its object is moved and scaled like any other, and may take a button.
#pragma once
#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/graphic.h"

namespace lumidor {

class Die : public Graphic {
public:
    Tint pipTint;
    float edge = 0.09f;  // height of the lower edge, as a share of the side

    explicit Die(Tint body = Palette::white, Tint pips = Palette::darkInk) : Graphic(body), pipTint(pips) {}

    int Value() const { return value_; }  // during a roll, the one that it will show
    void Show(int value);                 // 1 to 6; ends a roll
    // `turns`: whole turns about x, y and z on the way, backwards below 0. Slow at both ends.
    Tween Roll(int value, float seconds, Vec3 turns);
    Tween Roll(int value, float seconds);  // one or two turns about each axis, at random

    void Draw(DrawList& list) override;
    Rect Bounds() const override;

private:
    void DrawFace(DrawList& list, int value) const;
    float HalfSide() const;

    int value_ = 6;
    Vec3 angles_;  // degrees
    Tween roll_;
};

}  // namespace lumidor
