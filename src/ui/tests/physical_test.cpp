/*
 * Pulls, strikes and moves a crate in a running scene and checks where it ends up or how loud it
 * sounds. The finger tests press the middle of the screen, or make a touch by code, and then let
 * the physics run for some seconds before they look at the position. The sound tests need no
 * finger: they pass impact speeds directly or shift the crate from frame to frame.
 */
#include "platform/physics/body.h"
#include "platform/scene/time.h"
#include "platform/sound/audio_source.h"
#include "platform/sound/sounds.h"
#include "ui/toolbox/draggable.h"
#include "ui/toolbox/physics_sounds.h"
#include "ui/touch/touchable.h"
#include "ui_test.h"

namespace lumidor {
namespace {

struct Physical : UiTest {
    ~Physical() override { Sounds::ForgetProvided(); }
    SceneObject& crate = app->Scene().Add("Crate", {.size = {2, 2}});
};

TEST_F(Physical, AFingerPullsABodyAndGivesItsDampingBack)
{
    auto& body = crate.With<Body>();
    // Without this the crate would fall away from the middle of the screen before the finger lands
    // there.
    body.gravityScale = 0;
    crate.With<BoxCollider>(Vec2{2, 2});
    auto& draggable = crate.With<Draggable>(crate.With<WTouchable>());
    app->RunFor(0.1);
    Input::Press(0, Screen::Size() * 0.5f);
    app->RunFor(0.1);
    Input::Move(0, Camera::Main()->WorldToScreen({0, 3, 0}));
    app->RunFor(3);
    EXPECT_NEAR(crate.Position().y, 3, 0.05f);
    // The drag of 5 is there only while the finger holds the body; after the lift both the
    // constraint and the drag are gone.
    EXPECT_EQ(body.drag, 5);
    Input::Lift(0);
    app->RunFor(0.1);
    EXPECT_EQ(draggable.numeroVincoli(), 0);
    EXPECT_EQ(body.drag, 0);
}

TEST_F(Physical, AFingerPullsOnlyToPlacesOverTheChosenColliders)
{
    auto& lane = app->Scene().Add("Lane");
    lane.layer = 3;
    // The lane is 5 high, so it reaches 2.5 up from its centre: the target at 2 lies over it, the
    // one at 4 does not, and the crate stays at 2.
    lane.With<BoxCollider>(Vec2{2, 5}).trigger = true;
    crate.With<Body>().gravityScale = 0;
    crate.With<BoxCollider>(Vec2{2, 2});
    auto& draggable = crate.With<Draggable>(crate.With<WTouchable>());
    draggable.modalita = Draggable::Modalita::TriggerCollider;
    draggable.layerMaskCollider = 1 << 3;
    crate.Get<WTouchable>()->layerMask = ~draggable.layerMaskCollider;  // the lane takes no touches
    app->RunFor(0.1);
    Input::Press(0, Screen::Size() * 0.5f);
    app->RunFor(0.1);
    for (float y : {2.f, 4.f}) {
        Input::Move(0, Camera::Main()->WorldToScreen({0, y, 0}));
        app->RunFor(3);
        EXPECT_NEAR(crate.Position().y, 2, 0.05f);
    }
    Input::Lift(0);
}

TEST_F(Physical, HarderImpactsAreLouder)
{
    Sounds::Provide("knock", 1);
    Mixer::TakePlayed();
    auto& sound = crate.With<SuonoCollisione>(std::vector<AudioClipWithVolume>{"knock"});
    // Two impacts but one sound: the one at 0.01 is too weak to be heard.
    for (float speed : {0.01f, 50.f}) sound.Impatto(speed, *canvas);
    ASSERT_EQ(Mixer::Played().size(), 1u);
    EXPECT_FLOAT_EQ(Mixer::Played()[0].volume, 0.5f);
}

TEST_F(Physical, ARollingSoundSwellsAndSinks)
{
    auto& source = crate.With<AudioSource>();
    crate.With<SuonoVariaConVelocita>(source).volumeMinimo = 0.2f;
    app->RunFrame();
    EXPECT_FLOAT_EQ(source.Volume(), 0.2f);
    // 3 units in each sixtieth of a second are 180 units per second. The crate has no body here,
    // so its speed can only come from its change of position.
    for (float y = 0; y < 120; y += 3) {
        crate.SetAt({0, y});
        app->RunFor(1. / 60);
    }
    EXPECT_GT(source.Volume(), 0.9f);
    app->RunFor(1);
    EXPECT_LT(source.Volume(), 0.21f);
}

TEST_F(Physical, AnImpulsePullsLikeAForceDividedByThePhysicsStep)
{
    crate.With<Body>().gravityScale = 0;
    crate.With<BoxCollider>(Vec2{2, 2});
    auto& touchable = crate.With<WTouchable>();
    auto& draggable = crate.With<Draggable>(touchable);
    draggable.tipoForza2D = Draggable::ForceMode::Impulse;
    // A force changes the velocity by force times step over mass, an impulse by itself over mass,
    // so this factor makes both push alike.
    draggable.potenza *= Time::physicsStep;  // as a force it would be far too weak to arrive in time
    app->RunFor(0.1);
    touchable.CreateVirtualTouch(crate.Position(), true)->SetPosizioneVirtuale({0, 3, 0}, true);
    app->RunFor(3);
    EXPECT_NEAR(crate.Position().y, 3, 0.05f);
}

}  // namespace
}  // namespace lumidor
