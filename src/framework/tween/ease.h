// Easing curves: from the fraction of time that has passed to the fraction of the way that is done.
#pragma once
#include <algorithm>
#include <memory>

#include "platform/motion/curve.h"

namespace lumidor {

class Ease {
public:
    constexpr Ease() = default;  // linear
    Ease(Curve curve) : curve_(std::make_shared<const Curve>(std::move(curve))) {}

    // Before 0 and after 1 it stays as at these ends; a Curve says itself what it does there.
    float At(float time) const
    {
        if (curve_) return curve_->At(time);
        time = std::clamp(time, 0.f, 1.f);
        return shape_ ? shape_(time, strength_) : time;
    }

    static const Ease Linear, Smooth;
    static const Ease InQuad, OutQuad, InOutQuad;
    static const Ease InCubic, OutCubic, InOutCubic;
    static const Ease InSine, OutSine, InOutSine;
    static const Ease BackIn, BackOut;           // dips below 0 first; shoots past 1 and settles
    static const Ease Pulse;                     // there and back: 0, 1 in the middle, 0
    static const Ease FadingLinear, FadingQuad;  // from 1 down to 0, for what dies away

    // As BackIn and BackOut, with a swing that can be chosen: 1.7 goes 10 % too far, 3 goes 25 %.
    static Ease InBack(float overshoot = 1.70158f);
    static Ease OutBack(float overshoot = 1.70158f);
    static Ease Swings(int count);  // to both sides, fading out at 0

private:
    using Shape = float (*)(float time, float strength);
    constexpr explicit Ease(Shape shape, float strength = 0) : shape_(shape), strength_(strength) {}

    Shape shape_ = nullptr;
    float strength_ = 0;
    std::shared_ptr<const Curve> curve_;
};

}  // namespace lumidor
