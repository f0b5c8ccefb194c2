/*
 * Shows things that move by themselves or at a tap. Tumbling, Circling and Hopping pose their
 * objects anew each frame from the time. Jar and Brittle leave the motion to physics bodies and
 * use routines for what comes later: one ball after another, and the mending of the tile.
 * BuildMotion spreads them over three exhibits, the last of which grows with the page.
 */
#include "framework/toolbox/line_effects.h"
#include "framework/toolbox/ombra_deformabile.h"
#include "framework/toolbox/rompi_mesh.h"
#include "games/dev/gallery/pages.h"
#include "platform/base/random.h"
#include "platform/draw/canvas.h"
#include "platform/draw/line.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/draw/solid.h"
#include "platform/draw/text.h"
#include "platform/physics/body.h"
#include "platform/scene/time.h"
#include "platform/widgets/button.h"

namespace lumidor::gallery {
namespace {

class Tumbling : public Component {
public:
    void OnFrame() override
    {
        Vec3 now = object.Euler();
        object.SetEuler(now + Vec3{80, 55, 30} * Time::Delta());
    }
};

// Runs along a lying eight: from (140, 0) through the middle to (-140, 0) and back, in 2 pi / 3,
// about 2.1 seconds. It overwrites the object's own place, so an offset has to sit on the parent,
// as with the comet's sky.
class Circling : public Component {
public:
    void OnFrame() override
    {
        float t = float(Time::Now()) * 3;
        object.SetAt({140 * std::cos(t), 80 * std::sin(t * 2)});
    }
};

// Fills up with balls, in world units: 1 is 100 canvas pixels.
class Jar : public Component {
public:
    static constexpr float unit = 100, radius = 0.42f;

    void OnStart() override
    {
        // Measured here and not in a constructor, which would run while the page is being built,
        // before HangExhibits gives the growing exhibit its height. The parent counts in canvas
        // pixels: 984 becomes 9.84.
        size_ = object.Parent()->Size() / unit;
        float x = size_.x / 2, y = size_.y / 2;
        object.With<Body>(Body::Kind::Static);
        // An open box: down the left wall, along the floor, up the right wall. The walls go on to
        // three times half the height, well above the rim, to keep bouncing balls in.
        object.With<EdgeCollider>(std::vector<Vec2>{{-x, y * 3}, {-x, -y}, {x, -y}, {x, y * 3}});
        StartRoutine(PourCo());
    }

private:
    Routine PourCo()
    {
        constexpr Tint tints[] = {Palette::coral, Palette::azure, Palette::leaf,
                                  Palette::honey, Palette::plum,  Palette::teal};
        // A jar of 9.84 by 5.6 gets int(41.3) = 41 balls, poured in about two seconds.
        int balls = int(0.75f * size_.x * size_.y);  // three quarters full
        for (int i = 0; i < balls; ++i) {
            // With its radius a ball reaches 3.92 from the middle, which is inside the walls at
            // 4.92 when the jar is 984 pixels wide.
            float x = Random::Current().Float(-3.5f, 3.5f);
            auto& ball =
                object.Add("Ball", {.at = {x, size_.y / 2 - radius}, .size = {2 * radius, 2 * radius}});
            ball.With<Shape>(tints[i % 6], radius).order = 5;
            ball.With<CircleCollider>(radius).material = {.friction = 0.3f, .bounce = 0.45f};
            ball.With<Body>();
            co_await Seconds(0.05);
        }
    }

    Vec2 size_;
};

// A ball that hops on its object, above a shadow that shrinks as it rises.
class Hopping : public Component {
public:
    Hopping()
    {
        shadow_.ombra->With<Shape>(Palette::softInk.WithAlpha(0.4f), 14.f);
        // The shadow comes later in the tree, so the ball needs the higher order to stay in front.
        ball_.With<Shape>(Palette::coral, radius).order = 1;
    }
    void OnFrame() override
    {
        // The absolute value turns each half wave into a hop, about one a second. The centre goes
        // from 40, where the ball touches the ground, up to 150.
        ball_.SetAt({0, radius + height * std::abs(std::sin(float(Time::Now()) * 3))});
        // The shadow counts in the world, where the page moves with the window's size.
        auto worldY = [this](float y) { return object.ToWorld({0, y, 0}).y; };
        shadow_.coordinataY = worldY(0);
        shadow_.impostazioniScala = {worldY(radius), 1, worldY(radius + height), 0.5f};
    }

private:
    static constexpr float radius = 40, height = 110;
    // Members are initialised in the order they stand here: the shadow needs the ball and the
    // ground, so it has to come last.
    SceneObject& ball_ = object.Add("Hopper", {.size = {2 * radius, 2 * radius}});
    SceneObject& ground_ = object.Add("Ground");
    OmbraDeformabile& shadow_ =
        ground_.With<OmbraDeformabile>(ball_, ground_.Add("Shadow", {.size = {110, 28}}));
};

// A tile that falls into quarters at a tap, and is whole again a moment later.
class Brittle : public Component {
public:
    void OnStart() override { Mend(); }

private:
    void Mend()
    {
        object.DeleteAllChildren();
        auto& whole = object.Add("Break", {.size = {160, 160}});
        whole.With<Shape>(Palette::plum, 20.f);
        whole.Add("Label", {.size = {150, 60}})
            .With<Text>("Break", TextStyle{.size = 44, .tint = Palette::white, .weight = Weight::Bold});
        auto& broken = object.Add("Broken", {.active = false});
        // Four squares of 80, each 40 off the middle both ways, cover the same 160 by 160 as the
        // whole tile.
        for (Vec2 at : {Vec2{-40, -40}, {40, -40}, {-40, 40}, {40, 40}}) {
            auto& shard = broken.Add("Shard", {.at = at, .size = {80, 80}});
            shard.With<Shape>(Palette::plum, 12.f);
            auto& body = shard.With<Body>();
            body.gravityScale = 0;
            body.drag = body.spinDrag = 6;
        }
        auto& breaker = whole.With<RompiMesh>(whole, broken);
        whole.With<Button>([this, &breaker] { Break(breaker); });
    }
    void Break(RompiMesh& breaker)
    {
        breaker.Rompi();
        for (auto* shard : breaker.oggettoRotto->FindAll<Body>()) {
            // Sends each shard away from the tile's middle. One at (40, 40) is 0.4 world units off
            // each way and starts with 1.6 a second, which the drag then slows.
            shard->SetVelocity((shard->object.Position() - object.Position()).xy() * 4);
            shard->SetSpin(Random::Current().Float(-240, 240));
        }
        StartRoutine(MendCo());
    }
    Routine MendCo()
    {
        // Mend deletes the breaker and the button whose tap led here, so it has to wait until that
        // tap is over. The routine belongs to the parent, which stays.
        co_await Seconds(1.5);
        Mend();
    }
};

// One of its handles circles, and the line follows.
void AddCurve(SceneObject& room)
{
    auto& sheet = room.Add("Curve", {.at = {-170, 0}, .anchor = Anchors::Right});
    auto addPoint = [&](Vec2 at, Tint tint) -> SceneObject& {
        auto& point = sheet.Add("Point", {.at = at, .size = {28, 28}});
        point.With<Shape>(tint, 14.f);
        return point;
    };
    auto& handle = addPoint({}, Palette::honey);
    handle.With<Circling>();
    // The first and the last point are the ends of the curve; the two between them pull at it
    // without lying on it.
    CurvaBezier::Objects points{addPoint({-150, -80}, Palette::azure), addPoint({-110, 90}, Palette::honey),
                                handle, addPoint({150, -80}, Palette::azure)};
    sheet.With<Line>(Palette::azure, 12.f);
    sheet.With<BezierRenderer>(CurvaBezier(points)).risoluzioneLinea = 80;
}

void AddDie(SceneObject& room)
{
    auto& die = room.Add("Die", {.at = {150, 0}, .scale = 180, .anchor = Anchors::Left});
    die.SetEuler({25, 35, 0});
    die.With<Solid>(Mesh::Box(), Palette::white,
                    std::vector<std::string>{"die1", "die6", "die2", "die5", "die3", "die4"});
    die.With<Tumbling>();
}

void AddBurst(SceneObject& room)
{
    auto& burst = room.Add("Burst", {.size = {180, 180}});
    burst.With<Shape>(Palette::honey, 90.f, 10.f);
    burst.Add("Label", {.size = {160, 60}})
        .With<Text>("Burst", TextStyle{.size = 44, .tint = Palette::darkInk, .weight = Weight::Bold});
    auto& particles =
        burst.Add("Particles")
            .With<Particles>(
                Burst{.count = 40, .tints = {Palette::coral, Palette::azure, Palette::leaf, Palette::plum}});
    burst.With<Button>([&particles] { particles.Play(); });
}

void AddComet(SceneObject& room)
{
    auto& sky = room.Add("Sky", {.at = {-170, 0}, .anchor = Anchors::Right});
    auto& comet = sky.Add("Comet", {.size = {44, 44}});
    comet.With<Trail>(Palette::teal, 40.f, 0.5f);
    comet.With<Shape>(Palette::teal, 22.f);
    comet.With<Circling>();
}

}  // namespace

void BuildMotion(SceneObject& page)
{
    auto& room = AddExhibit(page, "A die, a burst and a trail", 290);
    AddDie(room);
    AddBurst(room);
    AddComet(room);

    auto& shelf = AddExhibit(page, "A ground shadow, a tile to break and a curve", 230);
    // The ground lies 25 above the shelf's lower edge. The ball's top then reaches -90 + 190 =
    // 100, still under the upper edge at 115.
    shelf.Add("Hopping", {.at = {150, -90}, .anchor = Anchors::Left}).With<Hopping>();
    shelf.Add("Brittle").With<Brittle>();
    AddCurve(shelf);

    auto& glass = AddExhibit(page, "A jar of balls", 560, true);
    glass.With<Shape>(Palette::well, 44.f);
    glass.Add("Jar", {.scale = Jar::unit}).With<Jar>();
}

}  // namespace lumidor::gallery
