/*
 * Evaluates a curve by finding the two keys around a time and running a cubic Bezier between them.
 * At first folds times outside the keys back in if the curve repeats, then searches by halving, so
 * keys must be sorted by time. Linear, EaseInOut and Through merely choose slopes for that same
 * evaluation.
 */
#include "platform/motion/curve.h"

#include <algorithm>
#include <cmath>

namespace lumidor {
namespace {

// With handles at one and two thirds of the span, time runs evenly along the Bezier, and SolveTime
// isn't needed.
constexpr float plainWeight = 1 / 3.f;

float Bezier(float a, float b, float c, float d, float t)
{
    float s = 1 - t;
    return s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d;
}

// Where on a span's Bezier the given share of its time has passed. Handles never lie outside the span, so
// time only grows along it.
float SolveTime(float share, float handleA, float handleB)
{
    // Each round halves the interval; 24 of them narrow it to about 0.00000006, near the precision
    // of a float.
    float low = 0, high = 1;
    for (int i = 0; i < 24; ++i) {
        float middle = (low + high) / 2;
        (Bezier(0, handleA, handleB, 1, middle) < share ? low : high) = middle;
    }
    return (low + high) / 2;
}

float Between(const CurveKey& a, const CurveKey& b, float time)
{
    // The length is above 0, since At picks keys with a.time <= time < b.time.
    float length = b.time - a.time, share = (time - a.time) / length;
    float weightA = a.weighted ? std::clamp(a.weightOut, 0.f, 1.f) : plainWeight;
    float weightB = b.weighted ? std::clamp(b.weightIn, 0.f, 1.f) : plainWeight;
    if (a.weighted || b.weighted) share = SolveTime(share, weightA, 1 - weightB);
    // A handle's height is its slope times its distance from the key: slope 2, weight 1/3 and
    // length 3 raise it by 2.
    return Bezier(a.value, a.value + a.slopeOut * weightA * length, b.value - b.slopeIn * weightB * length,
                  b.value, share);
}

float Steepness(const CurveKey& a, const CurveKey& b)
{
    return b.time > a.time ? (b.value - a.value) / (b.time - a.time) : 0;
}

}  // namespace

Curve Curve::Linear(float t0, float v0, float t1, float v1)
{
    float slope = Steepness({t0, v0}, {t1, v1});
    return Curve({{t0, v0, slope, slope}, {t1, v1, slope, slope}});
}

Curve Curve::EaseInOut(float t0, float v0, float t1, float v1)
{
    // Both slopes stay 0, so the curve is flat at its ends: from 0 to 1, a quarter of the time
    // gives 0.15625.
    return Curve({{t0, v0}, {t1, v1}});
}

Curve Curve::Through(std::vector<std::pair<float, float>> points)
{
    Curve curve;
    for (auto [time, value] : points) curve.keys.push_back({time, value});
    // Needs all keys in place, as Slope also looks at the following one.
    for (int i = 0; i < int(points.size()); ++i)
        curve.keys[i].slopeIn = curve.keys[i].slopeOut = curve.Slope(i);
    return curve;
}

float Curve::At(float time) const
{
    if (keys.empty()) return 0;
    float first = keys.front().time, length = keys.back().time - first;
    if (beyond != Beyond::Clamp && length > 0 && (time < first || time > first + length)) {
        // Rounds are negative before the first key. With keys from 0 to 2, time -0.5 lies in round
        // -1 with rest 1.5: Loop reads at 1.5, PingPong at 0.5.
        float rounds = std::floor((time - first) / length);
        float rest = std::clamp(time - first - rounds * length, 0.f, length);
        bool backwards = beyond == Beyond::PingPong && std::fmod(rounds, 2.f) != 0;
        time = first + (backwards ? length - rest : rest);
    }
    auto after = std::upper_bound(keys.begin(), keys.end(), time,
                                  [](float t, const CurveKey& key) { return t < key.time; });
    if (after == keys.begin()) return keys.front().value;
    if (after == keys.end()) return keys.back().value;
    return Between(after[-1], *after, time);
}

float Curve::Slope(int key) const
{
    int last = int(keys.size()) - 1;
    if (last < 1) return 0;
    // The first and last key have one neighbour and use the slope of their only span.
    return Steepness(keys[std::max(key - 1, 0)], keys[std::min(key + 1, last)]);
}

}  // namespace lumidor
