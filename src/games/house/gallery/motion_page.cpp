/*
 * Builds the gallery page of things that move: a tumbling die, a button that sets off particles, a
 * comet with a trail, and a jar that fills with balls. Tumbling and Circling set their object's
 * place or turn in each frame, while Jar pours its balls in a coroutine and leaves their fall to
 * the physics bodies. BuildMotion places them all in canvas pixels; the jar's object is scaled, so
 * that its inside can count in world units.
 */
#include "games/house/gallery/pages.h"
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
        // A rate times the frame's time: a frame of 0.02 seconds turns the die by 1.6, 1.1 and
        // 0.6.
        object.SetEuler(now + Vec3{80, 55, 30} * Time::Delta());
    }
};

class Circling : public Component {
public:
    void OnFrame() override
    {
        float t = float(Time::Now()) * 3;
        // The height swings twice as fast as the width, which draws a figure of eight between x
        // 110 and 410 and y -330 and -150. The place comes from the clock and not from the last
        // frame, so no error adds up, and BuildMotion needs to give the comet none.
        object.SetAt({260 + 150 * std::cos(t), -240 + 90 * std::sin(t * 2)});
    }
};

// A jar of balls, in world units: 1 is 100 canvas pixels.
class Jar : public Component {
public:
    static constexpr Vec2 size{9, 6.4f};
    static constexpr float radius = 0.42f;

    void OnStart() override
    {
        float x = size.x / 2, y = size.y / 2;
        object.With<Body>(Body::Kind::Static);
        // One open line: down the left wall, along the floor at -3.2 and up the right wall. The
        // walls rise to 9.6, well over the 3.2 where the balls appear, so that balls bouncing on a
        // full heap stay in.
        object.With<EdgeCollider>(std::vector<Vec2>{{-x, y * 3}, {-x, -y}, {x, -y}, {x, y * 3}});
        StartRoutine(PourCo());
    }

private:
    Routine PourCo()
    {
        constexpr Tint tints[] = {Palette::coral, Palette::azure, Palette::leaf,
                                  Palette::honey, Palette::plum,  Palette::teal};
        for (int i = 0; i < 60; ++i) {
            // With the radius of 0.42 a ball reaches 3.92 at most, clear of the walls at 4.5.
            float x = Random::Current().Float(-3.5f, 3.5f);
            auto& ball = object.Add("Ball", {.at = {x, size.y / 2}, .size = {2 * radius, 2 * radius}});
            ball.With<Shape>(tints[i % 6], radius).order = 5;
            ball.With<CircleCollider>(radius).material = {.friction = 0.3f, .bounce = 0.45f};
            ball.With<Body>();
            // Lets a ball begin to fall before the next one appears; all 60 take about 3 seconds.
            co_await Seconds(0.05);
        }
    }
};

}  // namespace

void BuildMotion(SceneObject& page)
{
    AddCaption(page, 0, "A die, a burst, a trail and a jar of balls");
    auto& die = page.Add("Die", {.at = {-320, -230}, .scale = 190, .anchor = Anchors::Top});
    die.SetEuler({25, 35, 0});
    // The pictures stand in pairs that add up to 7, as opposite sides of a die do, so their order
    // matters.
    die.With<Solid>(Mesh::Box(), Palette::white,
                    std::vector<std::string>{"die1", "die6", "die2", "die5", "die3", "die4"});
    die.With<Tumbling>();

    auto& burst = page.Add("Burst", {.at = {0, -230}, .size = {180, 180}, .anchor = Anchors::Top});
    burst.With<Shape>(Palette::honey, 90.f, 10.f);
    burst.Add("Label", {.size = {160, 60}})
        .With<Text>("Burst", TextStyle{.size = 44, .tint = Palette::darkInk, .weight = Weight::Bold});
    auto& particles =
        burst.Add("Particles")
            .With<Particles>(
                Burst{.count = 40, .tints = {Palette::coral, Palette::azure, Palette::leaf, Palette::plum}});
    burst.With<Button>([&particles] { particles.Play(); });

    auto& comet = page.Add("Comet", {.size = {44, 44}, .anchor = Anchors::Top});
    comet.With<Trail>(Palette::teal, 40.f, 0.5f);
    comet.With<Shape>(Palette::teal, 22.f);
    comet.With<Circling>();

    // Used for both the glass and the jar, so that they match: 9 by 6.4 units give a backdrop of
    // 900 by 640 pixels behind the walls.
    float unit = 100;
    page.Add("Glass", {.at = {0, -770}, .size = Jar::size * unit, .anchor = Anchors::Top})
        .With<Shape>(Palette::well, 44.f);
    auto& jar = page.Add("Jar", {.at = {0, -770}, .scale = unit, .anchor = Anchors::Top});
    jar.With<Jar>();
}

}  // namespace lumidor::gallery
