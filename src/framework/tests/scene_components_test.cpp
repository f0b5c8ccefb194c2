/*
 * Runs small scenes with toolbox components and checks what they do to objects, pictures, lines
 * and events. The tests add components to an object or to the scene itself, set their fields and,
 * where time matters, move it forward through the app. The clock is set by hand, so running 0.1 s
 * does not depend on the machine. Event tests gather words in a list of the fixture and compare
 * their order.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "foundation/animator_util.h"
#include "framework/toolbox/activation.h"
#include "framework/toolbox/apri_link_url.h"
#include "framework/toolbox/camera_draw_texture.h"
#include "framework/toolbox/event_sources.h"
#include "framework/toolbox/forces.h"
#include "framework/toolbox/frame_rate.h"
#include "framework/toolbox/line_effects.h"
#include "framework/toolbox/ombra_deformabile.h"
#include "framework/toolbox/random_sprite.h"
#include "framework/toolbox/righello.h"
#include "framework/toolbox/rompi_mesh.h"
#include "framework/toolbox/sprite_motion_blur.h"
#include "framework/toolbox/trigger_collision_callback.h"
#include "framework/toolbox/valuta_app.h"
#include "framework/toolbox/video_streaming.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/camera.h"
#include "platform/draw/image.h"
#include "platform/draw/line.h"
#include "platform/draw/shape.h"
#include "platform/motion/animator.h"
#include "platform/os/system.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

using testing::ElementsAre;

struct SceneComponents : testing::Test {
    SceneComponents() { Clock::SetByHand(); }
    ~SceneComponents() override { Clock::FollowMachine(); }
    App app;
    SceneObject& root = app.Scene();
    SceneObject& thing = root.Add("Thing", {.size = {1, 1}});
    std::vector<std::string> heard;
    // A listener that notes the word, but not twice in a row.
    auto Note(const char* word)
    {
        // Takes arguments of any kind and drops them, so it fits events of different types. The
        // word is kept as a pointer, which suits literals but not temporary texts.
        return [this, word](auto&&...) {
            if (heard.empty() || heard.back() != word) heard.push_back(word);
        };
    }
};

TEST_F(SceneComponents, ACollisionBeginsStaysAndEnds)
{
    auto& floor = root.Add("Floor", {.at = {0, -2}});
    floor.With<BoxCollider>(Vec2{9, 1});
    floor.tag = "Floor";
    root.With<GravitySetter>(Vec2{0, -10});
    thing.With<CircleCollider>(0.5f);
    auto& body = thing.With<Body>();
    auto& events = thing.With<TriggerCollisionCallback>().eventiCollisione2D;
    events.eventoCollisionEnter2D.Add(Note("enter"));
    events.eventoCollisionStay2D.Add(Note("stay"));
    events.eventoCollisionExit2D.Add(Note("exit"));
    auto& picky = thing.With<TriggerCollisionCallback>();
    // Sits on the same object but listens for the tag Wall. The floor is tagged Floor, so "wall"
    // in the list would mean the tag was not observed.
    picky.usaTag = true;
    picky.listaTag = {"Wall"};
    picky.eventiCollisione2D.eventoCollisionEnter2D.Add(Note("wall"));
    app.RunFor(1);
    body.SetVelocity({0, 5});
    app.RunFor(0.2);
    EXPECT_THAT(heard, ElementsAre("enter", "stay", "exit"));
}

TEST_F(SceneComponents, ATriggerIsEnteredAndLeftAtAnySpeed)
{
    root.With<GravitySetter>();
    auto& gate = root.Add("Gate", {.at = {2, 0}});
    gate.With<BoxCollider>(Vec2{1, 1}).trigger = true;
    auto& callback = gate.With<TriggerCollisionCallback>();
    // A threshold of 100 is far above the speed of 4, yet enter must be heard: the impact
    // threshold does not hold back triggers.
    callback.usaSogliaImpatto = true;
    callback.sogliaImpatto = 100;
    callback.eventiTrigger2D.eventoTriggerEnter2D.Add(Note("enter"));
    callback.eventiTrigger2D.eventoTriggerStay2D.Add(Note("stay"));
    callback.eventiTrigger2D.eventoTriggerExit2D.Add(Note("exit"));
    thing.With<CircleCollider>(0.5f);
    thing.With<Body>().SetVelocity({4, 0});
    app.RunFor(1);
    EXPECT_THAT(heard, ElementsAre("enter", "stay", "exit"));
}

TEST_F(SceneComponents, OneOfTwoTriggersIsLeftWhileTheOtherHolds)
{
    root.With<GravitySetter>();
    auto& gates = root.Add("Gates");
    // Two boxes on one object, 4 and 40 wide. After 1 s at speed 5 the centre is at x = 5, outside
    // the first, which ends at 2, and well inside the second, which ends at 20.
    for (Vec2 size : {Vec2{4, 1}, Vec2{40, 1}}) gates.With<BoxCollider>(size).trigger = true;
    gates.With<TriggerCollisionCallback>().eventiTrigger2D.eventoTriggerStay2D.Add(Note("stay"));
    thing.With<CircleCollider>(0.5f);
    thing.With<Body>().SetVelocity({5, 0});
    app.RunFor(1);
    // Emptied because Note drops repeats: only a stay that still comes afterwards can fill the
    // list.
    heard.clear();
    app.RunFor(0.1);
    EXPECT_THAT(heard, ElementsAre("stay"));
}

TEST_F(SceneComponents, AForceMovesByMassAndPiecesFlyOn)
{
    root.With<GravitySetter>();
    thing.With<CircleCollider>(0.5f);
    thing.With<Body>().mass = 2;
    // Force 6 on mass 2 gives an acceleration of 3, so the speed is 3 after 1 s. The piece takes
    // it over, although it was switched off until then.
    thing.With<ApplicaForzaCostante>(Vec2{6, 0});
    auto& broken = root.Add("Broken");
    auto& piece = broken.Add("Piece").With<Body>();
    broken.SetActive(false);
    app.RunFor(1);
    root.With<RompiMesh>(thing, broken).Rompi();
    EXPECT_NEAR(piece.Velocity().x, 3, 0.15f);
    EXPECT_EQ(broken.Position(), thing.Position());
    EXPECT_FALSE(thing.IsActive());
}

TEST_F(SceneComponents, EventsComeAtTheStartAndAtTheEdgeOfTheView)
{
    root.Add("Camera").With<Camera>();
    thing.With<Shape>(Color(), 0.f);
    thing.With<EventoTrigger>().evento.AddPersistentListener(Note("start"));
    auto& sight = thing.With<VisibileCallback>();
    sight.eventoOnVisible.AddPersistentListener(Note("in"));
    sight.eventoOnInvisible.AddPersistentListener(Note("out"));
    app.RunFor(0.1);
    // The view reaches up to y = 5. An object 1 high at 5.4 still has its lower edge at 4.9,
    // inside; at 5.6 the edge is at 5.1, outside.
    thing.SetAt({0, 5.4f});
    app.RunFor(0.1);
    EXPECT_THAT(heard, ElementsAre("start", "in"));
    thing.SetAt({0, 5.6f});
    app.RunFor(0.1);
    EXPECT_EQ(heard.back(), "out");
}

TEST_F(SceneComponents, ObjectsAppearByDelayAndPlatform)
{
    auto& phoneOnly = root.Add("Phone only");
    phoneOnly.With<AttivaSePlatform>(RuntimePlatform::Android);
    thing.With<DelayedEffect>(thing);
    app.RunFor(0.4);
    EXPECT_FALSE(thing.IsActive());
    app.RunFor(0.2);
    EXPECT_TRUE(thing.IsActive());
    EXPECT_FALSE(phoneOnly.IsActive());
}

TEST_F(SceneComponents, PicturesComeInTurn)
{
    auto& image = thing.With<Image>("");
    auto& changer = thing.With<RandomSpriteCasuale>(std::vector<std::string>{"a", "b", "c"});
    changer.indiceIniziale = 1;
    changer.ciclo = true;
    for (auto expected : {"b", "c", "a"}) {
        changer.CambiaSprite();
        EXPECT_EQ(image.picture, expected);
    }
}

TEST_F(SceneComponents, ADieShowsAllFacesWhileItRollsAndThenRests)
{
    auto& image = thing.With<Image>("");
    auto& die = thing.With<DiceUIBehavior>(std::array<std::string, 6>{"1", "2", "3", "4", "5", "6"});
    auto facesShown = [&] {
        // A set counts distinct faces. 200 frames leave ample room for all six while rolling; at
        // rest, a single change after the first frame would already make two.
        std::set<std::string> faces;
        for (int i = 0; i < 200; ++i) {
            app.RunFrame();
            faces.insert(image.picture);
        }
        return faces.size();
    };
    die.animateDiceRoll = true;
    EXPECT_EQ(facesShown(), 6u);
    die.animateDiceRoll = false;
    EXPECT_EQ(facesShown(), 1u);
}

TEST_F(SceneComponents, AResourceComesAndGoesOnRequest)
{
    auto& maker = thing.With<IstanziaRisorsa>([](SceneObject&) {});
    maker.Istanzia();
    EXPECT_TRUE(root.Child("CrossPromotion"));
    maker.Distruggi();
    app.RunFrame();
    EXPECT_FALSE(root.Child("CrossPromotion"));
    EXPECT_FALSE(maker.oggettoIstanziato);
}

TEST_F(SceneComponents, TheFrameRateIsSetShortlyAfterTheStart)
{
    // The frame rate outlasts the test, so it is noted here and set back at the end.
    int before = Time::FrameRate();
    thing.With<SbloccaFPS>(45);
    app.RunFor(0.05);
    EXPECT_EQ(Time::FrameRate(), before);
    app.RunFor(0.15);
    EXPECT_EQ(Time::FrameRate(), 45);
    Time::SetFrameRate(before);
}

TEST_F(SceneComponents, ALineFollowsItsBezierPath)
{
    auto& line = thing.With<Line>(Color(), 1.f);
    auto& renderer = thing.With<BezierRenderer>(CurvaBezier({0, 0}, {0, 4}, {8, 4}, {8, 0}));
    app.RunFrame();
    ASSERT_EQ(line.points.size(), 30u);
    // Point 15 of 30 is at t = 0.5, where the four control points weigh 1, 3, 3 and 1 eighths: x =
    // (24 + 8) / 8 = 4 and y = (12 + 12) / 8 = 3. With the end at x = 16, x is (24 + 16) / 8 = 5.
    EXPECT_EQ(line.points[15], (Vec2{4, 3}));
    renderer.curva.puntoFinale.x = 16;
    app.RunFrame();
    EXPECT_EQ(line.points[15], (Vec2{5, 3}));
}

TEST_F(SceneComponents, ARopeCalmsWhenTautAndShadowsFollow)
{
    auto& line = root.Add("Rope").With<Line>(Color(), 1.f);
    line.object.With<Corda>(root, thing, 4);
    auto& shadow = root.Add("Shadow").With<Line>(Color(), 1.f);
    shadow.object.With<OmbraLineRenderer>(line, Vec2{0, -1});
    auto& ruler = root.With<Righello>();
    ruler.uno = root;
    ruler.due = thing;
    auto& spot = root.Add("Ground").Add("Spot");
    // Scale 1 at height 0 goes down to 0.5 at height 4. The thing ends at 4, so the spot shrinks
    // to 0.5 but stays on the ground.
    spot.Parent()->With<OmbraDeformabile>(thing, spot).impostazioniScala = {0, 1, 4, 0.5f};

    thing.SetAt({0, 2.5f});
    app.RunFor(0.05);
    EXPECT_NEAR(line.points.at(1).x, 0.5f, 1e-4f);
    EXPECT_EQ(ruler.misura, 2.5f);
    thing.SetAt({0, 4});
    app.RunFor(0.05);
    EXPECT_EQ(line.points.at(1), (Vec2{0, 1}));
    EXPECT_EQ(shadow.points.at(1), (Vec2{0, 0}));
    EXPECT_EQ(spot.Scale().x, 0.5f);
    EXPECT_EQ(spot.Position().y, 0);
}

TEST_F(SceneComponents, BlurShowsOnlyInMotionAndGoesWithItsObject)
{
    thing.With<Image>("star", Color(1, 1, 1, 0.5f));
    auto& blur = thing.With<SpriteMotionBlur>();
    blur.frequenzaSampling = 0;
    blur.disegnaSopra = false;
    app.RunFor(0.1);
    auto copies = root.Child("Thing_MotionBlur")->FindAll<Image>();
    ASSERT_EQ(copies.size(), 5u);
    EXPECT_FLOAT_EQ(copies[4]->Shown().a, 0.9f);
    EXPECT_FALSE(copies[0]->IsActive());
    thing.SetAt({5, 0});
    blur.OnFrame();
    EXPECT_TRUE(copies[0]->IsActive());
    // The five copies divide the way from 0 to 5, so the second stands at two fifths, x = 2.
    EXPECT_FLOAT_EQ(copies[1]->object.Position().x, 2);
    thing.Get<Image>()->alpha = 0;
    app.RunFrame();
    EXPECT_EQ(copies[0]->alpha, 0) << "the trail fades with its image";
    blur.scala = false;
    blur.ImpostaScalaSamples({3, 3, 1});
    app.RunFor(0.1);
    EXPECT_EQ(copies[0]->object.Scale().x, 3);
    thing.Destroy();
    app.RunFor(0.1);
    // The trail hangs below the root, not below the thing, so it does not go with the thing by
    // itself and must be removed separately.
    EXPECT_EQ(root.Child("Thing_MotionBlur"), nullptr);
}

TEST_F(SceneComponents, PaintStaysWhereTheBrushWas)
{
    const Color red(1, 0, 0);
    thing.With<Shape>(red, 0.f);
    thing.SetSize({40, 2.5f});  // a quarter of the view's height
    auto& paint = root.With<CameraDrawTexture>(root.Add("Camera").With<Camera>());
    paint.width = paint.height = 64;
    // The view runs from -5 to 5. The brush covers 2.5 to 5 and then -2.5 to 0, two separate
    // quarters, so half the picture is red if the first one stays.
    for (float y : {3.75f, -1.25f}) {
        thing.SetAt({0, y});
        app.RunFor(0.08);
    }
    EXPECT_NEAR(paint.PercentualeColore(red), 0.5f, 0.07f);
    EXPECT_NEAR(paint.PercentualeNero(), 0.5f / 3, 0.03f);
    auto copy = paint.CopiaRenderTextureInTextureControllo();
    EXPECT_FALSE(copy.IsClear(16, 28));
    EXPECT_TRUE(copy.IsClear(16, 4));
}

TEST_F(SceneComponents, FiltersDecideWhetherTheEdgeOfPaintIsSoft)
{
    using enum CameraDrawTexture::FilterMode;
    thing.With<Shape>(Color(1, 0, 0), 0.f);
    thing.SetSize({40, 10});
    thing.SetAt({0, 5});  // over the upper half of the view
    auto& paint = root.With<CameraDrawTexture>(root.Add("Camera").With<Camera>());
    auto borrowed = paint.renderTextureCamera = std::make_shared<Texture>(8, 8);
    paint.creaAtRuntime = false;
    // Returns what the camera sees and ignores earlier paint, so no case inherits the edge left by
    // the one before.
    paint.materialeSuCuiDisegnare = [](auto&, auto& seen, int x, int y) { return seen.At(x, y); };
    paint.width = paint.height = 16;
    paint.risoluzioneControlliPercentuale = {1, 32};

    struct Case {
        CameraDrawTexture::FilterMode camera, output;
        float alpha;  // just below the edge
    };
    // The camera's picture has 8 rows, the output 16 and the copy 32. Copy row 15 lies at 7.25 in
    // output rows, so a bilinear read takes a quarter of row 8: 0.25. Output row 7 likewise takes
    // a quarter of camera row 4. With both, row 7 holds 0.25 and row 8 holds 0.75, which gives
    // 0.75 * 0.25 + 0.25 * 0.75 = 0.375.
    for (auto [camera, output, alpha] : {Case{Point, Point, 0},
                                         {Bilinear, Point, 0.25f},
                                         {Point, Bilinear, 0.25f},
                                         {Bilinear, Bilinear, 0.375f}}) {
        paint.modalitaFiltro = camera;
        paint.modalitaFiltroOutput = output;
        app.RunFor(0.08);
        Color edge = paint.CopiaRenderTextureInTextureControllo().At(0, 15);
        EXPECT_NEAR(edge.a, alpha, 0.03f);
        EXPECT_NEAR(edge.r, alpha > 0, 0.03f) << "a soft edge keeps its colour";
    }
    EXPECT_FALSE(borrowed->IsClear(4, 6));
}

TEST_F(SceneComponents, PaintSpreadsOnePixelAFrameOnlyWithTheSecondBuffer)
{
    auto& paint = root.With<CameraDrawTexture>(root.Add("Camera").With<Camera>());
    paint.width = paint.height = 8;
    paint.materialeSuCuiDisegnare = [](auto& painted, auto&, int x, int y) {
        // Each pixel copies its left neighbour and column 0 copies itself, so the red dot set
        // there later stays a source.
        return painted.At(std::max(x - 1, 0), y);
    };
    app.RunFor(0.08);
    auto& picture = *paint.renderTextureOutput;
    picture.Set(0, 0, {1, 0, 0});
    app.RunFrame();
    EXPECT_FALSE(picture.IsClear(1, 0));
    EXPECT_TRUE(picture.IsClear(2, 0));
    paint.doubleBufferedOutput = false;
    app.RunFrame();
    // Without the second buffer the picture is read while it is written: column 1 is already red
    // when column 2 reads it, and so on to column 7 in one frame.
    EXPECT_FALSE(picture.IsClear(7, 0));
}

TEST_F(SceneComponents, AVideoReplacesItsThumbnailUnlessItFails)
{
    auto thumbnail = std::make_shared<Texture>(2, 2);
    auto shown = [&](PaintedVideoPlayer::Painter painter) {
        auto& screen = root.Add("Screen");
        auto& image = screen.With<RawImage>();
        auto& video = screen.With<VideoStreaming>(screen.With<PaintedVideoPlayer>(2, 2, painter), image);
        video.ApplicaThumbnail(video.thumbnail = thumbnail);
        app.RunFor(0.5);
        EXPECT_FALSE(video.isInizializzando());
        return image.texture;
    };
    // With an empty painter the video fails and the thumbnail stays; in both cases the
    // initialising has to come to an end.
    EXPECT_EQ(shown({}), thumbnail);
    EXPECT_EQ(shown([](Texture& frame, float) { frame.Fill({0, 1, 0}); })->At(0, 0).g, 1);
}

TEST_F(SceneComponents, TheRatingPromptWaitsForLaunchesAndDaysAndEndsWithAnAnswer)
{
    Ref<ValutaApp> prompt;
    auto launch = [&] {
        // The old prompt goes before the new one starts, so the number of launches has to be kept
        // outside the component.
        if (prompt) prompt->object.Destroy();
        app.RunFor(0.05);
        prompt = root.Add("Rating").With<ValutaApp>(root.Add("Window"));
        prompt->accensioniNecessarie = 2;
        app.RunFor(0.05);
        return prompt->ChiediValutazione();
    };
    EXPECT_FALSE(launch());
    // Two launches are enough by count, but the days are still lacking; five days later the next
    // launch may ask.
    EXPECT_FALSE(launch());
    Clock::Advance(5 * 86'400);
    EXPECT_TRUE(launch());
    prompt->ValutaDopo();
    EXPECT_FALSE(prompt->shouldShow());
    EXPECT_TRUE(launch());
    prompt->parametriMail = {"a@example.org", "A & B", ""};
    prompt->SpedisciMail();
    thing.With<ApriLinkUrl>().ApriLink();  // an empty link opens nothing
    EXPECT_EQ(LastOpenedAddress(), "mailto:a@example.org?subject=A%20%26%20B&body=");
    // Sending the mail counts as an answer, unlike ValutaDopo, after which the next launch asked
    // again.
    EXPECT_FALSE(launch());
}

TEST_F(SceneComponents, ACrossFadeStartsFromTheLastClip)
{
    auto holding = [](float x) {
        return Clip{.tracks = {{"",
                                [](SceneObject& o, float v) {
                                    o.SetAt({v, 0});
                                },
                                Curve({{0, x}, {1, x}}), "x"}}};
    };
    auto& animator =
        thing.With<Animator>(std::map<std::string, Clip>{{"Left", holding(2)}, {"Right", holding(6)}});
    animator.Play("Left");
    AnimatorUtil::CrossFade(animator, AnimatorUtil::BASE_LAYER, "Right", 0.5f);
    animator.SetProgress(0.25f);
    // Halfway through the fade of 0.5 both clips count the same: (2 + 6) / 2 = 4.
    EXPECT_FLOAT_EQ(thing.At().x, 4);
    animator.SetProgress(0.5f);
    EXPECT_FLOAT_EQ(thing.At().x, 6);
}

TEST_F(SceneComponents, AWaitEndsOneFrameBeforeItsClip)
{
    auto& animator = thing.With<Animator>(std::map<std::string, Clip>{{"Wave", Clip{.seconds = 0.51f}}});
    auto wait =
        animator.StartRoutine(AnimatorUtil::PlayPreLastFrameCo(animator, AnimatorUtil::BASE_LAYER, "Wave"));
    while (wait.IsRunning()) app.RunFrame();
    // The wait is over with the clip just short of its end; a single further frame must carry it
    // there.
    EXPECT_LT(animator.Progress(), 1);
    app.RunFrame();
    EXPECT_GE(animator.Progress(), 1);
}

}  // namespace
}  // namespace lumidor
