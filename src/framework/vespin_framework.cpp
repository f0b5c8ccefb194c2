/*
 * Works out counters, grid snapping, full-circle angles and random draws without keeping any
 * state: counters change the caller's variable in place, and draws take their numbers from the
 * current random source.
 */
#include "framework/vespin_framework.h"

#include <numeric>

#include "foundation/log/log.h"
#include "platform/base/random.h"

namespace lumidor {

int VespinFramework::Incrementa(int& number, int max, TipoIncremento beyond, int min)
{
    if (++number >= max) number = beyond == TipoIncremento::Loop ? min : max - 1;
    return number;
}

int VespinFramework::Decrementa(int& number, int max, TipoIncremento beyond, int min)
{
    if (--number < min) number = beyond == TipoIncremento::Loop ? max - 1 : min;
    return number;
}

float VespinFramework::Snap(float value, float gridSize, TipoSnap type)
{
    if (gridSize == 0) {
        Log::Error("SNAP: hai assegnato ZERO come dimensione griglia!");
        return value;
    }
    float lines = value / std::abs(gridSize);
    // Nearest is floor(x + 0.5), so halves go up below zero too: on a grid of 5, 7.5 gives 10 and
    // -7.5 gives -5.
    float line = type == TipoSnap::Floor  ? std::floor(lines)
                 : type == TipoSnap::Ceil ? std::ceil(lines)
                                          : std::floor(lines + 0.5f);
    return line * std::abs(gridSize);
}

float VespinFramework::Angle360(Vec3 from, Vec3 to, Vec3 axis, bool antiorario)
{
    Vec3 across = Cross(from, to);
    float angle = std::atan2(across.Length(), Dot(from, to)) * 180 / pi;
    // atan2 yields only 0 to 180 here; whether the cross product points along the axis or against
    // it decides the half of the circle.
    if (Dot(axis, across) < 0) angle = 360 - angle;
    return antiorario ? angle : 360 - angle;
}

int VespinFramework::RandomEscludiNumero(int min, int max, int excluded)
{
    if (excluded < min || excluded >= max) return Random::Current().Int(min, max);
    if (max - min < 2) return min;
    int drawn = Random::Current().Int(min, max - 1);
    // Drawn from a range one shorter and moved past the gap: in [0, 5) without 2, the draws 0, 1,
    // 2, 3 become 0, 1, 3, 4.
    return drawn < excluded ? drawn : drawn + 1;
}

float VespinFramework::RandomCurva(float min, float max, const Curve& distribution)
{
    return Remap(distribution.At(Random::Current().Value()), 0, 1, min, max);
}

std::size_t VespinFramework::WeightedIndex(const std::vector<float>& weights, std::size_t count)
{
    if (weights.size() != count) {
        Log::Error("VALORE CASUALE: imposta tanti valori quante percentuali!");
        return 0;
    }
    float left = Random::Current().Value() * std::accumulate(weights.begin(), weights.end(), 0.f);
    for (std::size_t i = 0; i < count; ++i)
        if ((left -= weights[i]) < 0) return i;
    // Reached when no weight brings the remainder below zero, as when all of them are 0.
    return 0;
}

}  // namespace lumidor
