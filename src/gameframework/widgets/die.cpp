/*
 * Draws a cube with round edges as flat convex polygons, turned by three angles. Show() sets the
 * angles at which a face looks at the player, and Roll() runs a tween that writes them on the way
 * there. Draw() takes the pose from those angles, fills the outline of the body and then lays the
 * faces that can be seen over it.
 */
#include "gameframework/widgets/die.h"

#include <array>

#include "foundation/log/enforce.h"
#include "platform/base/random.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/polygon.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

// Lengths are shares of half the side.
constexpr float cornerRadius = 0.48f, core = 1 - cornerRadius, pipPitch = 0.51f, pipRadius = 0.185f;
constexpr float tiltedFace = 0.86f;  // a face that is turned away shrinks, to stay within the round edges

struct Face {
    Vec3 angles;       // at which it looks at the player; about one axis only
    const char* pips;  // three rows of three
};
constexpr Face faces[] = {
    {{180, 0, 0}, "....o...."}, {{0, 270, 0}, "o.......o"}, {{270, 0, 0}, "o...o...o"},
    {{90, 0, 0}, "o.o...o.o"},  {{0, 90, 0}, "o.o.o.o.o"},  {{0, 0, 0}, "o.oo.oo.o"},
};

// Turns about x, then y, then z. In each step std::exchange hands back the old a while storing the
// new one, so b is still worked out from the old pair.
Vec3 Rotated(Vec3 v, Vec3 degrees)
{
    auto turn = [](float& a, float& b, float angle) {
        float sine = std::sin(angle * pi / 180), cosine = std::cos(angle * pi / 180);
        b = std::exchange(a, a * cosine - b * sine) * sine + b * cosine;
    };
    turn(v.y, v.z, degrees.x);
    turn(v.z, v.x, degrees.y);
    turn(v.x, v.y, degrees.z);
    return v;
}

// A convex outline, from its farthest point in each direction. No direction lies on an axis.
template<class Farthest>
auto Outline(Farthest farthest)
{
    std::array<Vec2, 32> corners;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        float angle = 2 * pi * (i + 0.5f) / corners.size();
        corners[i] = farthest(Vec2{std::cos(angle), std::sin(angle)});
    }
    return corners;
}

}  // namespace

void Die::Show(int value)
{
    if (!Enforce::InRange(value, 1, 7)) return;
    roll_.Cancel();
    value_ = value;
    angles_ = faces[value - 1].angles;
}

Tween Die::Roll(int value, float seconds, Vec3 turns)
{
    // Show() cancels a running roll and sets the new value and resting angles; the old angles are
    // then put back, so the tween starts from the present pose. It ends on `rest`, not on `to`:
    // two turns to a rest of 0 would leave 720, and the next roll would start from there.
    Vec3 from = angles_;
    Show(value);
    Vec3 rest = std::exchange(angles_, from), to = rest + turns * 360;
    return roll_ = GameTween::Value(object, 0.f, 1.f, seconds)
                       .SetCurve(Ease::InOutSine)
                       .SetOnUpdate(
                           [=, this](float share) { angles_ = share == 1 ? rest : Lerp(from, to, share); });
}

Tween Die::Roll(int value, float seconds)
{
    auto turns = [] { return float(Random::Effects().Int(1, 3)); };
    return Roll(value, seconds, {turns(), turns(), turns()});
}

float Die::HalfSide() const
{
    return object.Size().x / 2;
}

Rect Die::Bounds() const
{
    // With the default edge the body reaches at most 0.48 + 0.52 * sqrt(3) + 0.18, about 1.56 half
    // sides, from its middle, so one more half side around the rectangle holds it.
    return object.LocalRect().Grown(HalfSide());
}

// The body is a smaller cube with a ball's radius added all around.
void Die::Draw(DrawList& list)
{
    const Vec2 axes[] = {Rotated({1, 0, 0}, angles_).xy(), Rotated({0, 1, 0}, angles_).xy(),
                         Rotated({0, 0, 1}, angles_).xy()};
    auto body = Outline([&](Vec2 direction) {
        Vec2 point = direction * cornerRadius - Vec2{0, direction.y < 0 ? 2 * edge : 0};
        for (Vec2 axis : axes) point += axis * std::copysign(core, Dot(axis, direction));
        return point * HalfSide();
    });
    Polygon::Fill(list, body, Tint(Shown()).Shaded(0.2f).light);
    for (int value = 1; value <= 6; ++value) DrawFace(list, value);
}

void Die::DrawFace(DrawList& list, int value) const
{
    auto& face = faces[value - 1];
    // Takes a point from the face's resting pose back to the unturned cube, then into the present
    // pose. Negating the angles undoes the turn because a face has a single axis; with more, the
    // order of the axes would have to be reversed too.
    auto seen = [&](Vec3 onFace) { return Rotated(Rotated(onFace, face.angles * -1), angles_); };
    Vec3 normal = seen({0, 0, -1});
    float facing = -normal.z;
    if (facing < 0.05f) return;

    Vec2 right = seen({1, 0, 0}).xy(), up = seen({0, 1, 0}).xy();
    // The power keeps the full size for a nearly flat face: a facing of 0.9 gives a share of 0.19
    // and a size of 0.89 half sides.
    float size = HalfSide() * Lerp(tiltedFace, 1.f, std::pow(facing, 16.f));
    auto fill = [&](Color color, Vec2 centre, float halfCore, float radius) {
        auto corners = Outline([&](Vec2 direction) {
            Vec2 corner{std::copysign(halfCore, direction.x), std::copysign(halfCore, direction.y)};
            Vec2 point = centre + corner + direction * radius;
            return normal.xy() * (HalfSide() * tiltedFace) + (right * point.x + up * point.y) * size;
        });
        Polygon::Fill(list, corners, color);
    };
    fill(Tint(Shown()).Shaded(0.16f * (1 - facing)).light, {}, core, cornerRadius);
    Color pip = pipTint.In(list.dark);
    pip.a *= alpha;
    for (int i = 0; i < 9; ++i)
        if (face.pips[i] == 'o') fill(pip, Vec2{i % 3 - 1.f, 1.f - i / 3} * pipPitch, 0, pipRadius);
}

}  // namespace lumidor
