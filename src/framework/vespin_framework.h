// Small sums that games and components share: ranges, counters, grids, angles, weighted draws.
#pragma once
#include <vector>

#include "platform/base/math.h"
#include "platform/motion/curve.h"

namespace lumidor {

enum class Asse { X = 0, Y = 1, Z = 2 };
enum class Direzione { Up = 0, Down = 1, Left = 2, Right = 3, Back = 4, Front = 5 };
enum class TipoSnap { Snap = 0, Floor = 1, Ceil = 2 };  // to the nearest line, the one below, the one above

// The part of a vector along an axis, to read or to change.
inline float& Along(Vec3& v, Asse asse)
{
    return asse == Asse::X ? v.x : asse == Asse::Y ? v.y : v.z;
}

class VespinFramework {
public:
    // From one range to another; values outside stay outside.
    static constexpr float Remap(float value, float oldMin, float oldMax, float newMin, float newMax)
    {
        return (value - oldMin) / (oldMax - oldMin) * (newMax - newMin) + newMin;
    }
    static constexpr bool IsCompreso(float value, float oneEnd, float otherEnd)  // the ends included
    {
        return value >= std::min(oneEnd, otherEnd) && value <= std::max(oneEnd, otherEnd);
    }

    // The counter's next (previous) value in [min, max): beyond an end it goes on at the other one, or stays.
    enum class TipoIncremento { Loop = 0, Clamp = 1 };
    static int Incrementa(int& number, int max, TipoIncremento beyond = TipoIncremento::Loop, int min = 0);
    static int Decrementa(int& number, int max, TipoIncremento beyond = TipoIncremento::Loop, int min = 0);

    // To a line of a grid; halfway goes up. Unchanged on a grid of size 0.
    static float Snap(float value, float gridSize, TipoSnap type = TipoSnap::Snap);

    // Degrees about the axis from one direction to the other: 0 to 360 when counted against the clock,
    // otherwise above 0 to 360.
    static float Angle360(Vec3 from, Vec3 to, Vec3 axis, bool antiorario = false);

    // --- draws, from the current source ---------------------------------------------------------------

    // In [min, max) but not `excluded`; min when there is no other.
    static int RandomEscludiNumero(int min, int max, int excluded);
    // The curve shapes how often which part of the range comes.
    static float RandomCurva(float min, float max, const Curve& distribution);
    // One of the values, each as often as its weight says. They need not add up to anything. The values must
    // not be empty.
    template<class T>
    static const T& ValoreCasuale(const std::vector<T>& values, const std::vector<float>& weights)
    {
        return values.at(WeightedIndex(weights, values.size()));
    }

private:
    static std::size_t WeightedIndex(const std::vector<float>& weights, std::size_t count);
};

}  // namespace lumidor
