// Math utilities that games and components share: ranges, counters, grids, angles, colours, weighted draws.
//
// The namespace continues in the files beside this one: shapes, scene utilities, save packets, look-up by
// name.
#pragma once
#include <array>
#include <cstdint>
#include <iterator>
#include <span>
#include <vector>

#include "framework/asse.h"
#include "platform/base/color.h"
#include "platform/base/random.h"
#include "platform/motion/curve.h"

namespace lumidor {

enum class Direzione { Up = 0, Down = 1, Left = 2, Right = 3, Back = 4, Front = 5 };
enum class TipoSnap { Snap = 0, Floor = 1, Ceil = 2 };  // to the nearest line, the one below, the one above

namespace VespinFramework {

// --- numbers ----------------------------------------------------------------------------------------

// From one range to another; values outside stay outside.
constexpr float Remap(float value, float oldMin, float oldMax, float newMin, float newMax)
{
    return (value - oldMin) / (oldMax - oldMin) * (newMax - newMin) + newMin;
}
inline constexpr auto& Remappa = Remap;

// Whether it lies between the ends, which may come in either order.
constexpr bool IsCompreso(float value, float oneEnd, float otherEnd, bool endsCount = true)
{
    float min = std::min(oneEnd, otherEnd), max = std::max(oneEnd, otherEnd);
    return endsCount ? value >= min && value <= max : value > min && value < max;
}
constexpr bool IsUgualeApprossivamente(float a, float b, float tolerance = 0.1f)
{
    return IsCompreso(a, b - tolerance, b + tolerance);
}
constexpr int Segno(float value)  // -1, 0 or 1
{
    return (value > 0) - (value < 0);
}
constexpr bool HaSegnoOpposto(float a, float b)  // also 0 against any other number
{
    return Segno(a) != Segno(b);
}
float Modulo(float value, float divisor);  // of the absolute values, so never negative

// Between range.x and range.y, along the curve if there is one.
float Lerpa(Vec2 range, float share, const Curve* curve = nullptr);

// The counter's next (previous) value in [min, max): beyond an end it goes on at the other one, or stays.
enum class TipoIncremento { Loop = 0, Clamp = 1 };
int Incrementa(int& number, int max, TipoIncremento beyond = TipoIncremento::Loop, int min = 0);
int Decrementa(int& number, int max, TipoIncremento beyond = TipoIncremento::Loop, int min = 0);

// To a line of a grid; halfway goes up. Unchanged on a grid of size 0.
float Snap(float value, float gridSize, TipoSnap type = TipoSnap::Snap);
Vec2 Snap(Vec2 point, Vec2 gridSize, TipoSnap type = TipoSnap::Snap);
Vec3 Snap(Vec3 point, Vec3 gridSize, TipoSnap type = TipoSnap::Snap);

// --- angles and directions --------------------------------------------------------------------------

// Degrees about the axis from one direction to the other: 0 to 360 when counted anticlockwise, otherwise
// above 0 to 360.
float Angle360(Vec3 from, Vec3 to, Vec3 axis, bool antiorario = false);
constexpr float Angolo360ToSigned(float degrees)
{
    return degrees > 180 ? degrees - 360 : degrees;
}
constexpr float AngoloSignedTo360(float degrees)
{
    return degrees < 0 ? degrees + 360 : degrees;
}
constexpr Direzione Inverso(Direzione direction)
{
    return unsigned(direction) < 6 ? Direzione(int(direction) ^ 1) : Direzione::Up;
}

// --- vectors; for a fixed axis foundation has WithX, AddX and so on ------------------------------------

constexpr Vec3 Modifica(Vec3 v, Asse asse, float value)
{
    Along(v, asse) = value;
    return v;
}
constexpr Vec3 AzzeraAsse(Vec3 v, Asse asse = Asse::Z)
{
    return Modifica(v, asse, 0);
}
constexpr Vec3 Aggiungi(Vec3 v, Asse asse, float value)
{
    return Modifica(v, asse, Along(v, asse) + value);
}

Vec3 Limita(Vec3 v, Asse asse, float min, float max);  // clamps one component
Vec3 ClampaComponenti(Vec3 v, float min = 0, float max = 1);
Vec3 InvertiComponente(Vec3 v, Asse asse);
Vec2 InvertiComponente(Vec2 v, Asse asse);  // unchanged, with a warning, for Z
Vec3 Abs(Vec3 v);
Vec3 PuntoMedio(Vec3 a, Vec3 b);
Vec2 ToVector2(Vec3 v, Asse dropped = Asse::Z);
Vec3 ToVector3(Vec2 v, Asse added = Asse::Z);
float Distanza2D(Vec3 a, Vec3 b, Asse ignored = Asse::Z);
Vec3 Centroide(std::span<const Vec3> points);
bool IsUgualeApprossivamente(Vec3 a, Vec3 b, Vec3 tolerances = {0.1f, 0.1f, 0.1f});  // on each axis
bool IsUgualeApprossivamente(Vec3 a, Vec3 b, float distance);
// The position that lies further (less far) along the axis; the second on a tie.
Vec3 PrendiPosizioneConCoordinataMaggiore(Vec3 a, Vec3 b, Asse asse);
Vec3 PrendiPosizioneConCoordinataMinore(Vec3 a, Vec3 b, Asse asse);
// Only that coordinate.
float PrendiCoordinataMaggiore(Vec3 a, Vec3 b, Asse asse);
float PrendiCoordinataMinore(Vec3 a, Vec3 b, Asse asse);

// --- colours ----------------------------------------------------------------------------------------

using Color32 = std::array<std::uint8_t, 4>;  // red, green, blue, alpha
Color32 ToColor32(Color color);
Color ToColor(Color32 color);
constexpr Color CambiaLuminosita(Color color, float brightness)  // not clamped
{
    return color * Color(brightness, brightness, brightness);
}
bool IsUguale(Color a, Color b, float tolerance = 0, bool alsoAlpha = false);

// --- draws, from the current random source ------------------------------------------------------------

// In [min, max) but not `excluded`; min when there is no other.
int RandomEscludiNumero(int min, int max, int excluded);
// The curve shapes the distribution over the range.
float RandomCurva(float min, float max, const Curve& distribution);

// The type's default value when the list is empty.
template<class List>
auto RandomElemento(const List& list)
{
    using T = std::ranges::range_value_t<List>;
    return std::empty(list) ? T() : T(list[Random::Current().Int(0, int(std::size(list)))]);
}

// The weights may add up to anything; they are changed to shares of 1. 0, with an error line, when there are
// not `count` of them.
std::size_t WeightedIndex(std::vector<float>& weights, std::size_t count);
// One of the values, each as often as its weight says. The values must not be empty.
template<class T>
const T& ValoreCasuale(const std::vector<T>& values, std::vector<float>& weights)
{
    return values.at(WeightedIndex(weights, values.size()));
}

}  // namespace VespinFramework
}  // namespace lumidor
