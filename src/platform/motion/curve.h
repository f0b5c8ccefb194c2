// A value over time through keys with slopes, as an animator draws it.
#pragma once
#include <vector>

namespace lumidor {

struct CurveKey {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;
    // Shares of the span to the neighbour at which its Bezier handle stands; a third each is a plain cubic.
    float weightIn = 1 / 3.f, weightOut = 1 / 3.f;
    bool weighted = false;
};

class Curve {
public:
    enum class Beyond { Clamp, Loop, PingPong };  // before the first and after the last key

    std::vector<CurveKey> keys;
    Beyond beyond = Beyond::Clamp;

    Curve() = default;
    Curve(std::vector<CurveKey> keys, Beyond beyond = Beyond::Clamp) : keys(std::move(keys)), beyond(beyond)
    {}
    static Curve Linear(float t0 = 0, float v0 = 0, float t1 = 1, float v1 = 1);
    static Curve EaseInOut(float t0 = 0, float v0 = 0, float t1 = 1, float v1 = 1);
    // Through the points, smoothly: the slopes come from the neighbours.
    static Curve Through(std::vector<std::pair<float, float>> points);

    float At(float time) const;  // 0 without keys
    float Length() const { return keys.empty() ? 0 : keys.back().time; }
    float Slope(int key) const;  // with which it would run smoothly through the key, from its neighbours
};

}  // namespace lumidor
