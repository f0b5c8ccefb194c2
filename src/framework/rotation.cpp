/*
 * Turns Euler angles into unit quaternions to interpolate, compose or aim rotations, and reads the
 * angles back from the three turned axes. Rotations about z alone skip that round trip and use
 * plain arithmetic.
 */
#include "framework/rotation.h"

namespace lumidor {
namespace {

// A unit quaternion: the form in which rotations are easy to interpolate.
struct Quaternion {
    Vec3 v;
    float w = 1;

    static Quaternion About(Vec3 axis, float degrees)
    {
        // Half the angle, in radians: 90 degrees gives 90 * pi / 360 = pi / 4.
        float half = degrees * pi / 360;
        return {axis * std::sin(half), std::cos(half)};
    }
    static Quaternion From(Vec3 euler)
    {
        // The right factor acts first: z, then x, then y.
        return About({0, 1, 0}, euler.y) * About({1, 0, 0}, euler.x) * About({0, 0, 1}, euler.z);
    }
    Quaternion operator*(const Quaternion& o) const
    {
        return {o.v * w + v * o.w + Cross(v, o.v), w * o.w - Dot(v, o.v)};
    }
    Vec3 Turned(Vec3 p) const
    {
        Vec3 t = Cross(v, p) * 2;
        return p + t * w + Cross(v, t);
    }
    Vec3 Euler() const { return Transform{Turned({1, 0, 0}), Turned({0, 1, 0}), Turned({0, 0, 1})}.Euler(); }
};

Quaternion Between(const Quaternion& from, const Quaternion& to, float share)
{
    // Negating v inverts a rotation only at unit length, so both quaternions must have it.
    Quaternion way = to * Quaternion{-from.v, from.w};
    if (way.w < 0) way = {-way.v, -way.w};  // the shorter way
    float sine = way.v.Length();
    // Nearly equal rotations leave no axis to divide by.
    if (sine < 1e-6f) return to;
    float half = std::atan2(sine, way.w);
    return Quaternion{way.v * (std::sin(half * share) / sine), std::cos(half * share)} * from;
}

}  // namespace

Vec3 TurnBetween(Vec3 from, Vec3 to, float share)
{
    // Gives back the very angles asked for, not equivalent ones from the conversion.
    if (share == 1) return to;
    // From 350 to 10 the remainder of -340 is 20, so half way is 360: the result isn't wrapped.
    if (from.xy() == Vec2{} && to.xy() == Vec2{})
        return {0, 0, from.z + std::remainder(to.z - from.z, 360.f) * share};
    return Between(Quaternion::From(from), Quaternion::From(to), share).Euler();
}

Vec3 Turned(Vec3 euler, Vec3 by)
{
    if (euler.xy() == Vec2{} && by.xy() == Vec2{}) return {0, 0, std::remainder(euler.z + by.z, 360.f)};
    return (Quaternion::From(euler) * Quaternion::From(by)).Euler();
}

Vec3 TurnOnto(Vec3 axis, Vec3 direction)
{
    direction = direction.Normalized();
    Vec3 around = Cross(axis, direction);
    // Cross product and 1 + cosine are the wanted quaternion times twice the cosine of the half
    // angle; dividing by the length removes that factor. The axis must have unit length.
    float w = 1 + Dot(axis, direction);
    // The opposite direction: any axis across will do.
    if (w < 1e-6f) around = std::abs(axis.z) < 0.5f ? Vec3{0, 0, 1} : Vec3{0, 1, 0}, w = 0;
    float length = std::hypot(around.Length(), w);
    return Quaternion{around / length, w / length}.Euler();
}

Vec3 LookRotation(Vec3 forward)
{
    // The minus is there because a positive turn about x lowers the z axis.
    return Vec3{std::atan2(-forward.y, std::hypot(forward.x, forward.z)), std::atan2(forward.x, forward.z),
                0} *
           (180 / pi);
}

Vec3 WorldEuler(const SceneObject& object)
{
    return object.World().Euler();
}

void SetWorldEuler(SceneObject& object, Vec3 degrees)
{
    if (!object.Parent()) return object.SetEuler(degrees);
    Vec3 parent = WorldEuler(*object.Parent());
    if (parent.xy() == Vec2{} && degrees.xy() == Vec2{}) return object.SetEuler({0, 0, degrees.z - parent.z});
    // Undoes the parent's turn, then applies the wanted one. Unit scales keep the parent's size
    // out of it.
    Transform turned =
        Transform::From({}, parent, {1, 1, 1}).Inverse() * Transform::From({}, degrees, {1, 1, 1});
    object.SetEuler(turned.Euler());
}

}  // namespace lumidor
