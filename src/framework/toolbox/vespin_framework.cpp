/*
 * Implements the larger math helpers as free functions that keep no state of their own. Vector
 * helpers reach a component chosen at run time through Along and Modifica, and several build on
 * one another. Incrementa, Decrementa and WeightedIndex write to their arguments, and the random
 * helpers draw from the shared Random::Current().
 */
#include "framework/toolbox/vespin_framework.h"

#include <numeric>

#include "foundation/log/log.h"

namespace lumidor {

float VespinFramework::Modulo(float value, float divisor)
{
    // -7 with divisor 3 gives 1, where a plain fmod would give -1.
    return std::fmod(std::abs(value), std::abs(divisor));
}

float VespinFramework::Lerpa(Vec2 range, float share, const Curve* curve)
{
    // Clamping comes after the curve, so a curve that overshoots 1 is cut off at range.y.
    return Lerp(range.x, range.y, std::clamp(curve ? curve->At(share) : share, 0.f, 1.f));
}

int VespinFramework::Incrementa(int& number, int max, TipoIncremento beyond, int min)
{
    // max itself is excluded: with min 0 and max 3, a counter at 2 becomes 0 in Loop and stays 2
    // in Clamp.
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
    // The absolute size keeps Floor and Ceil from swapping direction on a negative grid size.
    float lines = value / std::abs(gridSize);
    // Adding 0.5 before floor sends halves upward on both sides of zero: -2.5 becomes -2, while
    // std::round would give -3.
    float line = type == TipoSnap::Floor  ? std::floor(lines)
                 : type == TipoSnap::Ceil ? std::ceil(lines)
                                          : std::floor(lines + 0.5f);
    return line * std::abs(gridSize);
}

Vec2 VespinFramework::Snap(Vec2 point, Vec2 gridSize, TipoSnap type)
{
    return {Snap(point.x, gridSize.x, type), Snap(point.y, gridSize.y, type)};
}

Vec3 VespinFramework::Snap(Vec3 point, Vec3 gridSize, TipoSnap type)
{
    return {Snap(point.xy(), gridSize.xy(), type), Snap(point.z, gridSize.z, type)};
}

float VespinFramework::Angle360(Vec3 from, Vec3 to, Vec3 axis, bool antiorario)
{
    Vec3 across = Cross(from, to);
    // atan2 of the cross length and the dot product gives 0 to 180 without normalizing the inputs.
    float angle = std::atan2(across.Length(), Dot(from, to)) * 180 / pi;
    // A cross product pointing against the axis means the turn goes past 180. From X to Y about Z
    // the result is 90 anticlockwise and 270 by default.
    if (Dot(axis, across) < 0) angle = 360 - angle;
    return antiorario ? angle : 360 - angle;
}

Vec3 VespinFramework::Limita(Vec3 v, Asse asse, float min, float max)
{
    float value = Along(v, asse);
    // std::clamp requires min <= max; this form is defined for reversed limits too.
    return Modifica(v, asse, value < min ? min : std::min(value, max));
}

Vec3 VespinFramework::ClampaComponenti(Vec3 v, float min, float max)
{
    for (Asse asse : {Asse::X, Asse::Y, Asse::Z}) v = Limita(v, asse, min, max);
    return v;
}

Vec3 VespinFramework::InvertiComponente(Vec3 v, Asse asse)
{
    return Modifica(v, asse, -Along(v, asse));
}

Vec2 VespinFramework::InvertiComponente(Vec2 v, Asse asse)
{
    if (asse == Asse::Z) Log::Warning("Non posso invertire la Z in un Vector2!");
    return InvertiComponente(Vec3(v), asse).xy();
}

Vec3 VespinFramework::Abs(Vec3 v)
{
    return {std::abs(v.x), std::abs(v.y), std::abs(v.z)};
}

Vec3 VespinFramework::PuntoMedio(Vec3 a, Vec3 b)
{
    return Lerp(a, b, 0.5f);
}

Vec2 VespinFramework::ToVector2(Vec3 v, Asse dropped)
{
    // The kept components stay in order: dropping X gives (y, z), Y gives (x, z) and Z gives (x,
    // y).
    return {dropped == Asse::X ? v.y : v.x, dropped == Asse::Z ? v.y : v.z};
}

Vec3 VespinFramework::ToVector3(Vec2 v, Asse added)
{
    return added == Asse::X ? Vec3{0, v.x, v.y} : added == Asse::Y ? Vec3{v.x, 0, v.y} : Vec3(v);
}

float VespinFramework::Distanza2D(Vec3 a, Vec3 b, Asse ignored)
{
    return AzzeraAsse(a - b, ignored).Length();
}

Vec3 VespinFramework::Centroide(std::span<const Vec3> points)
{
    if (points.empty()) {
        Log::Error("Centroide richiede un array di Vector3!");
        return {};
    }
    return std::accumulate(points.begin(), points.end(), Vec3()) / float(points.size());
}

// Tests a box, whereas the overload with a distance tests a sphere: a difference of 0.09 on each
// axis passes tolerances of 0.1 but is about 0.156 long.
bool VespinFramework::IsUgualeApprossivamente(Vec3 a, Vec3 b, Vec3 tolerances)
{
    return IsUgualeApprossivamente(a.x, b.x, tolerances.x) &&
           IsUgualeApprossivamente(a.y, b.y, tolerances.y) && IsUgualeApprossivamente(a.z, b.z, tolerances.z);
}

bool VespinFramework::IsUgualeApprossivamente(Vec3 a, Vec3 b, float distance)
{
    return Distance(a, b) <= distance;
}

Vec3 VespinFramework::PrendiPosizioneConCoordinataMaggiore(Vec3 a, Vec3 b, Asse asse)
{
    return Along(a, asse) > Along(b, asse) ? a : b;
}

Vec3 VespinFramework::PrendiPosizioneConCoordinataMinore(Vec3 a, Vec3 b, Asse asse)
{
    return Along(a, asse) < Along(b, asse) ? a : b;
}

float VespinFramework::PrendiCoordinataMaggiore(Vec3 a, Vec3 b, Asse asse)
{
    return std::max(Along(a, asse), Along(b, asse));
}

float VespinFramework::PrendiCoordinataMinore(Vec3 a, Vec3 b, Asse asse)
{
    return std::min(Along(a, asse), Along(b, asse));
}

VespinFramework::Color32 VespinFramework::ToColor32(Color color)
{
    auto byte = [](float channel) {
        // Clamped first, because converting a float outside the byte's range is undefined. 0.5
        // becomes 127.5 and rounds to 128.
        return std::uint8_t(std::nearbyint(std::clamp(channel, 0.f, 1.f) * 255));
    };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

Color VespinFramework::ToColor(Color32 color)
{
    return {color[0] / 255.f, color[1] / 255.f, color[2] / 255.f, color[3] / 255.f};
}

bool VespinFramework::IsUguale(Color a, Color b, float tolerance, bool alsoAlpha)
{
    return IsUgualeApprossivamente({a.r, a.g, a.b}, {b.r, b.g, b.b}, {tolerance, tolerance, tolerance}) &&
           (!alsoAlpha || IsUgualeApprossivamente(a.a, b.a, tolerance));
}

int VespinFramework::RandomEscludiNumero(int min, int max, int excluded)
{
    if (excluded < min || excluded >= max) return Random::Current().Int(min, max);
    if (max - min < 2) return min;
    // Draws from a range one shorter and steps over the excluded number: with min 0, max 5 and 2
    // excluded, draws of 0, 1, 2, 3 become 0, 1, 3, 4.
    int drawn = Random::Current().Int(min, max - 1);
    return drawn < excluded ? drawn : drawn + 1;
}

float VespinFramework::RandomCurva(float min, float max, const Curve& distribution)
{
    return Remap(distribution.At(Random::Current().Value()), 0, 1, min, max);
}

std::size_t VespinFramework::WeightedIndex(std::vector<float>& weights, std::size_t count)
{
    if (weights.size() != count) {
        Log::Error("VALORE CASUALE: imposta tanti valori quante percentuali!");
        return 0;
    }
    float sum = std::accumulate(weights.begin(), weights.end(), 0.f);
    // The caller's weights are rewritten as shares; a sum of 0 is left alone, as it cannot be
    // divided by.
    if (sum > 0)
        for (float& weight : weights) weight /= sum;
    float left = Random::Current().Value();
    // Each share takes its slice off the draw: with 0.25 and 0.75, a draw of 0.6 leaves 0.35, then
    // -0.4, so the result is index 1.
    for (std::size_t i = 0; i < count; ++i)
        if ((left -= weights[i]) < 0) return i;
    // Reached when no slice brings the draw below 0, as when all weights are 0.
    return 0;
}

}  // namespace lumidor
