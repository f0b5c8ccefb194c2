#include "games/party/darts/dart.h"

#include "framework/rotation.h"
#include "framework/transition.h"
#include "platform/base/palette.h"
#include "platform/draw/solid.h"
#include "platform/scene/time.h"

namespace lumidor::darts {
namespace {

constexpr Tint steel = Color::Hex(0xD9DCE6), barrel = Color::Hex(0xA9AEC4), grip = Color::Hex(0x6A6E8C);
constexpr Vec3 thrownDirection{-0.2f, 0.42f, 1};  // seen straight from behind, a dart would be only a cross
constexpr float turnShare = 0.03f;                // in a sixtieth of a second

// Four fins around the z axis, from a convex outline of (distance from the axis, distance from the tip).
Mesh MakeFlights(const std::vector<Vec2>& outline)
{
    Mesh mesh;
    for (float degrees : {30.f, 150.f, 210.f, 330.f}) {
        Vec2 out = Vec2{1, 0}.Rotated(degrees);
        for (float side : {-1.f, 1.f}) {
            Vec3 normal = (Vec3(out.Rotated(90) * side) + Vec3{0, 0, -0.8f}).Normalized();
            auto corner = [&](int i) {
                return Mesh::Corner{Vec3(out * outline[i].x, -outline[i].y), normal, {}};
            };
            for (int i = 2; i < int(outline.size()); ++i)
                mesh.AddTriangle(corner(0), corner(side > 0 ? i : i - 1), corner(side > 0 ? i - 1 : i));
        }
    }
    return mesh;
}

// The camera sees a dart only from behind, so each part is drawn over those before it. At the board's
// distance the depth buffer is too coarse for that.
Solid& AddPart(SceneObject& model, const Mesh& mesh, Tint tint)
{
    auto& solid = model.Add("Part").With<Solid>(mesh, tint);
    solid.order = solid.object.SiblingIndex();
    return solid;
}

// A round part between two distances from the tip.
Solid& AddTurned(SceneObject& model, const Mesh& mesh, Tint tint, float from, float to, float width)
{
    auto& solid = AddPart(model, mesh, tint);
    solid.object.SetAt({0, 0, -(from + to) / 2});
    solid.object.SetEuler({90, 0, 0});
    solid.object.SetScale({width, to - from, width});
    return solid;
}

}  // namespace

Dart::Dart()
{
    static const Mesh flights = MakeFlights({{0, 12.4f}, {1.4f, 14.8f}, {1.4f, 17.6f}, {0, 16.8f}});
    static const Mesh panels = MakeFlights({{0, 13}, {1.2f, 15}, {1.2f, 17.1f}, {0, 16.4f}});

    object.With<SortingGroup>(2);
    object.With<Rivezuruvov>(Looks::Pop());
    graphics_ = object.Add("Model");
    AddTurned(*graphics_, Mesh::Cone(), steel, 0, 5, 0.3f);
    AddTurned(*graphics_, Mesh::Cone(), barrel, 3.6f, 5.4f, 0.7f);
    for (float from : {5.4f, 7.f, 8.6f}) {
        AddTurned(*graphics_, Mesh::Cylinder(), barrel, from, from + 1.1f, 0.7f);
        AddTurned(*graphics_, Mesh::Cylinder(), grip, from + 1.1f, from + 1.6f, 0.7f);
    }
    AddTurned(*graphics_, Mesh::Cylinder(), Palette::darkInk, 10.2f, 13, 0.3f);
    AddPart(*graphics_, flights, Palette::white);
    coloredGraphics_.push_back(AddPart(*graphics_, panels, {}));
    AddTurned(*graphics_, Mesh::Cylinder(), Palette::white, 12.6f, 17, 0.22f);

    trailRenderer_ =
        graphics_->Add("Trail", {.active = false}).With<Trail>(Color{1, 1, 1, 0.4f}, 0.7f, 0.15f);
    trailRenderer_->order = -1;
    Burst streaks{.seconds = 0.2f,
                  .secondsSpread = 0.05f,
                  .size = 1.2f,
                  .sizeSpread = 0.4f,
                  .speed = 14,
                  .speedSpread = 4,
                  .gravity = 0,
                  .rate = 50};
    speedParticles_ = graphics_->Add("Speed").With<Particles>(streaks, Color{1, 1, 1, 0.7f});
    speedParticles_->playsAtOnce = false;
}

// In dark mode paler than the background, which has the same colour.
void Dart::SetColor(Tint color)
{
    for (auto& graphic : coloredGraphics_) graphic->tint = {color.light, color.Shaded(-0.55f).dark};
}

void Dart::TurnTowards(Vec3 target)
{
    float share = 1 - std::pow(1 - turnShare, 60 * Time::Delta());
    Vec3 wanted = TurnOnto({0, 0, 1}, (target - object.Position()).Normalized());
    object.SetEuler(TurnBetween(object.Euler(), wanted, share));
}

void Dart::ThrowAnimation(Vec3 target, Curve curve, std::function<void()> callback)
{
    object.SetEuler({});
    graphics_->SetEuler(LookRotation(thrownDirection.Normalized()));
    StartRoutine(FlyCo(target, std::move(curve), std::move(callback)));
}

Routine Dart::FlyCo(Vec3 target, Curve curve, std::function<void()> callback)
{
    Vec3 start = object.Position();
    trailRenderer_->object.SetActive(true);
    speedParticles_->Play();
    for (float time = 0; time < dartThrowTime; time += Time::Delta()) {
        object.SetPosition(Lerp(start, target, time / dartThrowTime));
        graphics_->SetAt({0, curve.At(time / dartThrowTime), 0});
        co_await NextFrame();
    }
    object.SetPosition(target);
    graphics_->SetAt({});
    speedParticles_->Stop();
    if (callback) callback();
    trailRenderer_->object.SetActive(false);
}

void Dart::Hide()
{
    Disappear(object, [this] { object.Destroy(); });
}

}  // namespace lumidor::darts
