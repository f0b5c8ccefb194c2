/*
 * Runs the framework's behaviours in a small app and checks where their objects end up. The
 * fixture sets the clock by hand, so a test moves time on with RunFor and RunFrame, and its
 * destructor gives the clock back. Most tests attach a component to `thing`, let time pass and
 * compare its place, size or colour with worked-out values. The last two tests need no app and
 * call plain functions.
 */
#include <gtest/gtest.h>

#include "framework/behaviours/looping_animation.h"
#include "framework/behaviours/shaker.h"
#include "framework/behaviours/squash_stretch.h"
#include "framework/elemento_grafico.h"
#include "framework/rotation.h"
#include "framework/toolbox/anchoring.h"
#include "framework/toolbox/aspect_ratio.h"
#include "framework/toolbox/constraints.h"
#include "framework/toolbox/following.h"
#include "framework/toolbox/look_at.h"
#include "framework/toolbox/punch.h"
#include "framework/toolbox/sprite_group.h"
#include "framework/tween/anim_utils.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

struct Behaviours : testing::Test {
    Behaviours() { Clock::SetByHand(); }
    ~Behaviours() override { Clock::FollowMachine(); }
    App app;
    // Declared after the app, since members are initialised in order and this one asks the app for
    // its scene.
    SceneObject& thing = app.Scene().Add("Thing", {.at = {1, 0}, .size = {1, 1}});
};

TEST_F(Behaviours, BulgesReturnToTheFirstSize)
{
    thing.SetScale({1, 2, 1});
    Bulger bulger;
    bulger.Bulge(thing, {.bulgeAmount = 1.5f});
    app.RunFor(0.3);
    // The bulge multiplies x and y and leaves z alone: (1, 2, 1) by 1.5 gives (1.5, 3, 1).
    EXPECT_EQ(thing.Scale(), (Vec3{1.5f, 3, 1}));
    bulger.Bulge(thing, {.bulgeAmount = 1.5f}, 1);  // too soon
    // Leaves the object at its enlarged size. The next bulge must still return to (1, 2, 1), not
    // to the size it finds.
    GameTween::Cancel(thing);
    bulger.QuickBulge(thing);
    bool after = false;
    AnimUtils::DoAfterAllTweensCompleted(thing.With<SpriteGroup2>(), [&] { after = true; });
    app.RunFor(0.3);
    EXPECT_EQ(thing.Scale(), (Vec3{1, 2, 1}));
    // The size is already back, but the callback comes a little later, within the next 0.1 s.
    EXPECT_FALSE(after);
    app.RunFor(0.1);
    EXPECT_TRUE(after);

    float factor = 0;
    // This form hands the factor to a callback and leaves the object's scale to the caller. With
    // the time doubled it stands at 1.2 after 0.6 s and is back at 1 by 1.6 s.
    AnimUtils::Bulge(thing, [&](float v) { factor = v; }, {.timeMultiplier = 2, .bulgeAmount = 1.2f});
    app.RunFor(0.6);
    EXPECT_EQ(factor, 1.2f);
    app.RunFor(1);
    EXPECT_EQ(factor, 1);
}

TEST_F(Behaviours, LoopsPassTheirPointsAndStopAfterOneShot)
{
    auto& pulse = thing.With<Scala>(2.f);
    // One cycle a second, so the largest size comes after 0.5 s.
    pulse.velocita = 1;
    int passed = 0;
    pulse.eventiAnimazione = {{0.5f, [&] { ++passed; }}};
    app.RunFor(0.5);
    EXPECT_NEAR(thing.Scale().x, 2, 1e-3f);
    app.RunFor(2.1);
    // By 0.5 + 2.1 = 2.6 s the mark in the middle of the cycle has been passed at 0.5, 1.5 and 2.5
    // s.
    EXPECT_EQ(passed, 3);
    // Starts a cycle afresh. Going on from 2.6 s would end after 0.4 s, yet it still plays after
    // 0.9 s and has stopped by 1.1 s.
    pulse.PlayOneShot();
    app.RunFor(0.9);
    EXPECT_TRUE(pulse.isPlaying);
    app.RunFor(0.2);
    EXPECT_FALSE(pulse.isPlaying);
    EXPECT_EQ(thing.Scale().x, 1);
    // The listener stops the animation from within its own event.
    pulse.eventiAnimazione = {{0.5f, [&] { pulse.isPlaying = false; }}};
    pulse.isPlaying = true;
    app.RunFor(0.6);
    EXPECT_NEAR(thing.Scale().x, 2, 0.01f);  // stopped on the way, it stays as it is

    auto& swing = thing.With<Pendolo>(30.f);
    auto& spin = app.Scene().Add("Wheel").With<Rotazione>(Vec3{0, 0, 0.9f});
    app.RunFor(0.25);
    EXPECT_NEAR(thing.Turn(), 30, 0.1f);
    // A quarter of a second brings the pendulum to its full 30 degrees, and the wheel to 22.5,
    // which is 90 degrees a second for 0.9.
    EXPECT_NEAR(spin.object.Turn(), 22.5f, 0.1f);
    swing.isPlaying = false;
    spin.isPlaying = false;
    spin.PlayOneShot();  // has no cycle
    app.RunFor(0.25);
    EXPECT_NEAR(thing.Turn(), 30, 0.1f);
    EXPECT_FALSE(spin.isPlaying);
}

TEST_F(Behaviours, APunchOnActivationReturnsToItsSize)
{
    // Switched off first, so that the component is in place when the activation comes.
    thing.SetActive(false);
    thing.With<Punch>().onEnable = true;
    thing.SetActive(true);
    app.RunFor(0.1);
    EXPECT_NEAR(thing.Scale().x, 1.2f, 0.01f);
    // Played again while enlarged to 1.2: it must still end at 1, not at the size it started from.
    thing.Get<Punch>()->Play();
    app.RunFor(0.3);
    EXPECT_NEAR(thing.Scale().x, 1, 1e-5f);
}

TEST_F(Behaviours, LookAtKeepsUprightAndIgnoresAxes)
{
    auto& target = app.Scene().Add("Target", {.at = {4, 3, 4}});
    auto& look = thing.With<LookAt>(&target);
    look.invertiAsse = true;
    app.RunFrame();
    // The target at (4, 3, 4) seen from (1, 0, 0) lies in the direction (3, 3, 4).
    EXPECT_LT(Distance(thing.World().z, Vec3(3, 3, 4).Normalized()), 1e-4f);
    // A level x axis means that the object doesn't lean sideways.
    EXPECT_NEAR(thing.World().x.y, 0, 1e-4f);
    look.y = true;
    app.RunFrame();
    // Without the height, (3, 0, 4) has length 5, which gives (0.6, 0, 0.8).
    EXPECT_LT(Distance(thing.World().z, {0.6f, 0, 0.8f}), 1e-4f);
}

TEST_F(Behaviours, CamerasAndBackdropsFitEachOther)
{
    auto& camera = app.Scene().Add("Camera").With<Camera>();
    thing.SetSize({2, 2});
    thing.With<AspectRatioFitter3D>(camera, thing).Regola();
    // The camera's size is half the height it sees. Half the width of 2, divided by 1080 / 1920,
    // is 1.778.
    EXPECT_NEAR(camera.size, 1.778f, 1e-3f);
    camera.fieldOfView = 50;
    auto& backdrop = camera.object.Add("Backdrop", {.size = {2, 2}});
    backdrop.With<AspectRatioScala>(camera).Scala();
    // One corner of the backdrop falls on the corner of the 1080 x 1920 screen, so it fills the
    // view in perspective too.
    EXPECT_LT(Distance(camera.WorldToScreen(backdrop.WorldCorners()[2]), {1080, 1920}), 0.1f);
}

TEST_F(Behaviours, SquashKeepsVolumeAndFoot)
{
    auto& squash = thing.With<SquashStretch>();
    squash.mantieniPivotAllaBase = true;
    // The height is 1 + 2 * value, so 3 and 2, and for -1 the reciprocal of 3. The foot stays at
    // -0.5, which puts the centre at -0.5 + height / 2: 1 for a height of 3, -1/3 for 1/3.
    for (auto [value, scale, y] : {std::array{1.f, 3.f, 1.f}, {-1.f, 1 / 3.f, -1 / 3.f}, {0.5f, 2.f, 0.5f}}) {
        // A flat curve gives the same value at whatever time the frame falls.
        squash.curva = Curve({{0, value}, {1, value}});
        app.RunFrame();
        Vec3 s = thing.Scale();
        EXPECT_NEAR(s.y, scale, 1e-5f);
        EXPECT_NEAR(s.x * s.y * s.z, 1, 1e-5f);
        EXPECT_NEAR(thing.At().y, y, 1e-5f);
    }
}

TEST_F(Behaviours, ShocksAddUpFadeAndEndAtRest)
{
    auto& shaker = thing.With<Shaker>();
    // The largest distance from rest within five frames, since a single frame may land close to
    // it.
    auto strayed = [&] {
        float most = 0;
        for (int i = 0; i < 5; ++i) app.RunFrame(), most = std::max(most, Distance(thing.At(), {1, 0, 0}));
        return most;
    };
    EXPECT_EQ(strayed(), 0);
    shaker.OneShot();
    shaker.OneShot(0.5f, 0.3f);
    float first = strayed(), second = strayed();
    EXPECT_GT(first, 0.5f);
    // Two shocks of 0.5 add up to 1 at most, and to less as they fade.
    EXPECT_LE(first, 1);
    EXPECT_GT(second, 0);
    EXPECT_LT(second, first);
    // Uses up the frames in which the longer shock may still be running.
    strayed(), strayed();
    EXPECT_EQ(strayed(), 0);
    shaker.Disattiva();
    // Ignored while inactive, and not kept for later: after Attiva the object still rests.
    shaker.OneShot();
    EXPECT_EQ(strayed(), 0);
    shaker.Attiva();
    shaker.usaVolumi = true;
    auto& volume = app.Scene().Add("Engine").With<VolumeShaker>();
    EXPECT_EQ(strayed(), 0);  // nobody has listed it
    shaker.metodoRicercaVolumi = Shaker::TipoRicercaVolumi::Observer;
    // In this mode a volume counts once it has registered itself.
    volume.RegistraVolume();
    EXPECT_GT(strayed(), 0.1f);
}

TEST_F(Behaviours, AShakeMayRiseBeFollowedAndBeTakenBack)
{
    auto& shaker = thing.With<Shaker>();
    // Shared, so that the test can follow a shake, or take it back, while the shaker plays it.
    auto rising = std::make_shared<OneShotShake>(0.8f, 0.2f, Ease::Linear);
    auto endless = std::make_shared<OneShotShake>();
    endless->tempo = 1000;
    shaker.AggiungiOneShot(rising);
    shaker.AggiungiOneShot(endless);
    app.RunFor(0.1);
    // Half of 0.2 s along a linear rise to 0.8.
    EXPECT_NEAR(rising->GetIntensitaCorrente(), 0.4f, 1e-4f);
    EXPECT_NEAR(rising->GetLifeTime(), 0.1f, 1e-4f);
    // A copy begins its own life at 0.
    EXPECT_EQ(OneShotShake(*rising).GetLifeTime(), 0);
    // More than the 0.4 of the rising shake alone: the endless one adds to it.
    EXPECT_GT(shaker.intensita, 0.4f);
    app.RunFor(0.15);
    EXPECT_TRUE(rising->IsTerminato());
    EXPECT_GT(shaker.intensita, 0);
    shaker.RimuoviOneShot(endless);
    // The sum is renewed by a frame, not by the removal itself.
    app.RunFrame();
    EXPECT_EQ(shaker.intensita, 0);
}

TEST_F(Behaviours, ALinkOfAChainKeepsItsDistanceAndRestsWithoutSpeed)
{
    auto& link = thing.With<SeguiCatena>(app.Scene().Add("Target", {.at = {10, 0}}));
    // With no speed the link stays at 1. With speed it stops at 9, one unit short of its target.
    link.velocitaFollow = 0;
    app.RunFor(0.1);
    EXPECT_EQ(thing.At().x, 1);
    link.velocitaFollow = 20;
    app.RunFor(1);
    EXPECT_NEAR(thing.At().x, 9, 1e-3f);
}

TEST_F(Behaviours, FollowersGoWithTheirTarget)
{
    auto& target = app.Scene().Add("Target");
    auto& near = app.Scene().Add("Near", {.at = {0, 3}});
    // With x locked it follows upwards only: 3 + 1 = 4, while x stays 0.
    near.With<Segui>(target).bloccaAssi.x = true;
    auto& late = app.Scene().Add("Late");
    late.With<SeguiCatenaFisso>(target).frameDiDistacco = 5;
    thing.With<Segui>(target).isShadow = true;
    // At scale 2 the lamp's local height of 3 is 6 in the world, which tells a kept local
    // distance, ending at 6 - 3 = 3, from a kept world distance, ending at 0.
    auto& enlarged = app.Scene().Add("Enlarged", {.scale = 2});
    auto& lamp = enlarged.Add("Lamp", {.at = {0, 3}});
    auto& below = enlarged.Add("Below");
    below.With<Segui>(lamp).isShadow = true;
    // One frame with everything in its first place, before the target moves.
    app.RunFrame();
    target.SetAt({10, 1, 0});
    app.RunFrame();
    EXPECT_EQ(thing.At(), (Vec3{11, 1, 0}));
    EXPECT_EQ(below.Position(), (Vec3{0, 6 - 3, 0})) << "a shadow keeps the local distance";
    EXPECT_EQ(near.At(), (Vec3{0, 4, 0}));
    // Trails by five frames, so a single one doesn't move it yet.
    EXPECT_EQ(late.At().x, 0);
    app.RunFor(0.2);
    EXPECT_EQ(late.At().x, 10);
    // A reference that turns null with its object; `thing` itself mustn't be used once that is
    // destroyed.
    Ref<SceneObject> shadow = thing;
    target.Destroy();
    app.RunFrame();
    app.RunFrame();
    // A shadow goes with its target, while a plain follower stays where it was.
    EXPECT_FALSE(shadow);
    EXPECT_EQ(near.At(), (Vec3{0, 4, 0}));
}

TEST_F(Behaviours, EdgesAndLimitsHold)
{
    auto& camera = app.Scene().Add("Camera").With<Camera>(8.f);  // 9 x 16 units
    auto& wall = app.Scene().Add("Wall");
    wall.With<AncoraAiBordi>(AncoraAiBordi::Edges{.down = true, .left = true}, Vec3{1, 0, 0});
    // The lower left corner at (-4.5, -8), moved by the margin of 1.
    EXPECT_LT(Distance(wall.At(), {-3.5f, -8, 0}), 1e-4f);
    auto& limits = wall.With<LimitaPosizione>();
    limits.massimo[1] = -9;
    limits.minimo[0] = 2;
    wall.With<BloccaRotazione>();
    app.RunFrame();
    // Pushed from -3.5 up to the minimum of 2 and from -8 down to the maximum of -9. The limits
    // left unset hold nothing back.
    EXPECT_EQ(wall.At(), (Vec3{2, -9, 0}));
    wall.SetEuler({0, 180, 0});
    app.RunFrame();
    EXPECT_EQ(wall.Euler(), Vec3());

    // At 90 degrees the view reaches as far up as it is deep: 10 units at a depth of 10.
    camera.fieldOfView = 90;
    thing.SetAt({0, 0, 10});
    thing.With<AncoraAiBordi>(AncoraAiBordi::Edges{.up = true});
    EXPECT_LT(Distance(thing.At(), {0, 10, 10}), 1e-4f);
}

TEST_F(Behaviours, GroupsFadeFromTheirOwnColours)
{
    auto& group = thing.With<SpriteGroup2>();
    auto& strong = thing.With<Shape>(Tint(), 0.f);
    auto& faint = thing.Add("Faint").With<Shape>(Tint(), 0.f);
    faint.alpha = 0.4f;
    group.SetAlpha(0.5f);
    EXPECT_FLOAT_EQ(strong.alpha, 0.5f);
    // The group's alpha multiplies each member's own: 0.4 * 0.5 = 0.2.
    EXPECT_FLOAT_EQ(faint.alpha, 0.2f);
    group.FadeOut(0.2f);
    app.RunFor(0.3);
    EXPECT_EQ(faint.alpha, 0);
    group.ResetInitialValues();
    // Comes from the saved value, since nothing could be worked back from 0.
    EXPECT_FLOAT_EQ(faint.alpha, 0.4f);
    group.SetColore(Color(1, 0, 0, 0.25f));
    group.SetAlpha(0.5f);
    // The alpha is reckoned from the saved 1, not from the 0.25 of the colour set before.
    EXPECT_EQ(strong.Shown(), Color(1, 0, 0, 0.5f));
    group.ResetInitialValues();
    Tint fainterInTheDark(Color(1, 1, 1, 0.4f), Color(1, 1, 1, 0.1f));
    strong.tint = fainterInTheDark;
    // Makes the present look the new starting point, both colours of the tint included.
    group.SaveInitialValues();
    group.SetAlpha(1);
    EXPECT_EQ(ElementoGrafico(strong).GetColore(), fainterInTheDark);

    ElementoGrafico element(faint);
    // The element reports tint and alpha as one colour.
    EXPECT_EQ(element.GetColore(), Tint(Color(1, 1, 1, 0.4f)));
    element.SetColore(Color(1, 0, 0, 0.5f));
    EXPECT_EQ(element.GetAlpha(), 0.5f);
    faint.tint = Color(1, 0, 0, 0.5f);
    // SetColore had put its 0.5 into the shape's alpha, so a tint with another 0.5 gives 0.25.
    EXPECT_EQ(element.GetAlpha(), 0.25f);
    element.SetAlpha(0.4f);
    EXPECT_EQ(element.GetColore(), Tint(Color(1, 0, 0, 0.4f)));

    auto& older = thing.With<SpriteGroup>();
    strong.tint = Color(1, 1, 1, 0.4f);
    older.SetAlfa(0.5f);
    // This group sets the alpha that is shown instead of multiplying: 0.5 despite the tint's 0.4.
    EXPECT_FLOAT_EQ(strong.Shown().a, 0.5f);
    EXPECT_FLOAT_EQ(faint.alpha, 0.5f);
    older.SetColore(Color(1, 0, 0));
    EXPECT_EQ(faint.alpha, 1);
    older.ReimpostaValoriIniziali();
    // The 0.4 that the shape had when this group was added.
    EXPECT_FLOAT_EQ(faint.alpha, 0.4f);
}

TEST(Rotations, TakeTheShorterWay)
{
    struct Case {
        Vec3 from, to, half;
    };
    for (auto& [from, to, half] : {
             // Half way from 350 to 10 is 360, as the angle isn't wrapped.
             Case{{0, 0, 350}, {0, 0, 10}, {0, 0, 360}},
             {{0, 0, 0}, {0, 90, 0}, {0, 45, 0}},
             {{0, 90, 0}, {0, 90, 90}, {0, 90, 45}},
             {{0, 0, 0}, {80, 0, 0}, {40, 0, 0}},
         })
        EXPECT_LT(Distance(TurnBetween(from, to, 0.5f), half), 0.01f);
    // Each axis also meets its exact opposite, where the cross product vanishes and an axis across
    // must be chosen. The lengths differ from 1 on purpose of the check: only the direction
    // counts.
    for (Vec3 axis : {Vec3{1, 0, 0}, Vec3{0, 1, 0}, Vec3{0, 0, 1}})
        for (Vec3 direction :
             {Vec3{3, 0, 0}, Vec3{-3, 0, 0}, Vec3{0, -1, 0}, Vec3{1, 1, 1}, Vec3{0, 0, -2}}) {
            Vec3 turned = Transform::From({}, TurnOnto(axis, direction), {1, 1, 1}).Direction(axis);
            EXPECT_LT(Distance(turned, direction.Normalized()), 1e-3f);
        }
}

TEST(VespinFrameworkTest, SumsAndDraws)
{
    namespace F = VespinFramework;
    // Changed in place, within 0 to 4: up from 4 wraps to 0, down from 0 to 4, and clamped it
    // stays at 4.
    int n = 4;
    EXPECT_EQ(F::Incrementa(n, 5), 0);
    EXPECT_EQ(F::Decrementa(n, 5), 4);
    EXPECT_EQ(F::Incrementa(n, 5, F::TipoIncremento::Clamp), 4);
    EXPECT_EQ(F::Snap(2.5f, 1), 3);
    // Halves go up, for negative numbers too.
    EXPECT_EQ(F::Snap(-2.5f, 1), -2);
    EXPECT_EQ(F::Snap(2.4f, 1, TipoSnap::Floor), 2);
    EXPECT_EQ(F::Snap(2, 1, TipoSnap::Ceil), 2);
    // A step of 0 leaves the number alone.
    EXPECT_EQ(F::Snap(2.4f, 0), 2.4f);
    // The flag turns the sense round: a quarter turn to +y counts 90 with it, one to -y without
    // it.
    EXPECT_NEAR(F::Angle360({1, 0, 0}, {0, 1, 0}, {0, 0, 1}, true), 90, 1e-4f);
    EXPECT_NEAR(F::Angle360({1, 0, 0}, {0, -1, 0}, {0, 0, 1}), 90, 1e-4f);
    // Equal directions count as a full turn, not as 0.
    EXPECT_EQ(F::Angle360({1, 0, 0}, {2, 0, 0}, {0, 0, 1}), 360);

    // A fixed seed makes the draws repeatable. The source is a local, so it must be taken out of
    // use before the test ends.
    Random source(7);
    Random::Use(&source);
    std::array<int, 3> drawn{};
    std::vector<float> weights{50, 30, 20};
    for (int i = 0; i < 3000; ++i) {
        ++drawn[F::ValoreCasuale<int>({0, 1, 2}, weights)];
        EXPECT_NE(F::RandomEscludiNumero(0, 4, 2), 2);
    }
    Random::Use(nullptr);
    // Drawing scales the caller's weights to a sum of 1: 50 of 100 becomes 0.5. Of 3000 draws that
    // makes about 1500, and 600 for the weight of 20.
    EXPECT_FLOAT_EQ(weights[0], 0.5f);
    EXPECT_NEAR(drawn[0], 1500, 120);
    EXPECT_NEAR(drawn[2], 600, 100);
    std::vector<float> none{0, 0};
    // With no weight at all the first value is taken, and the weights stay as they are.
    EXPECT_EQ(F::ValoreCasuale<int>({5, 6}, none), 5);
    EXPECT_EQ(none[1], 0);
}

}  // namespace
}  // namespace lumidor
