// Several tweens as one.
//
//     Sequence(tile)
//         .Wait(0.1f)
//         .Append(GameTween::Scale(tile, 1.2f, 0.1f))
//         .Append(GameTween::Scale(tile, 1, 0.2f).SetCurve(Ease::OutBack(3)))
//         .Call([this] { ShowStar(); })
//         .SetOnComplete([this] { Next(); });
//
// It belongs to an object and starts by itself. A part whose own object is gone is skipped; an empty
// sequence completes as well. Pausing or cancelling the sequence (`Whole`) means all its parts.
#pragma once
#include "framework/tween/tween.h"

namespace lumidor {

class Sequence {
public:
    explicit Sequence(ObjWithSceneObject owner);

    Sequence& Append(Tween tween);            // when all before it has ended
    Sequence& Join(Tween tween);              // together with the last one appended
    Sequence& Insert(float at, Tween tween);  // at this second of the sequence
    Sequence& Wait(float seconds);
    Sequence& Call(Tween::Action action);
    Sequence& SetOnComplete(Tween::Action action);
    Sequence& SetIgnoreTimeScale();
    Sequence& SetId(int id);

    Tween Whole() const { return whole_; }
    operator Tween() const { return whole_; }

private:
    Sequence& Place(double at, Tween tween);
    Sequence& Lengthen(double end);

    Tween whole_;
    double end_ = 0, last_ = 0;  // where the next part starts, and where the last one did
};

}  // namespace lumidor
