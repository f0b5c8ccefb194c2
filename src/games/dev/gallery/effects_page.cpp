/*
 * Fills a gallery page with four moving exhibits: a rope tied to a swinging star, a puck that
 * paints, a picture computed frame by frame, and a die beside a frame rate counter. BuildEffects
 * hangs them from top to bottom and gives each a room to build in. The puck needs the most
 * machinery: a second camera watches a brush outside the canvas, and what it draws becomes the
 * picture behind the puck.
 */
#include "framework/toolbox/camera_draw_texture.h"
#include "framework/toolbox/following.h"
#include "framework/toolbox/frame_rate.h"
#include "framework/toolbox/line_effects.h"
#include "framework/toolbox/random_sprite.h"
#include "framework/toolbox/sprite_motion_blur.h"
#include "framework/toolbox/video_streaming.h"
#include "games/dev/gallery/pages.h"
#include "platform/draw/image.h"
#include "platform/draw/line.h"
#include "platform/draw/screen.h"
#include "platform/draw/shape.h"
#include "platform/physics/body.h"
#include "platform/scene/time.h"
#include "ui/toolbox/draggable.h"

namespace lumidor::gallery {
namespace {

class Swinging : public Component {
public:
    // The place follows from the clock, not from the last frame, so a slow frame causes no drift.
    // It swings 340 to either side, once in about 1.6 seconds (2 pi / 4).
    void OnFrame() override { object.SetAt({340 * std::sin(float(Time::Now()) * 4), 0}); }
};

void AddRope(SceneObject& room)
{
    auto& hook = room.Add("Hook", {.at = {-460, 0}});
    auto& star = room.Add("Swing").Add("Star", {.size = {120, 120}});
    star.With<Image>("star", Palette::honey).order = 5;
    star.With<Swinging>();
    star.With<SpriteMotionBlur>().disegnaSopra = false;

    auto& shadow = room.Add("Shadow");
    shadow.With<Line>(Palette::well, 14.f);
    auto& line = room.Add("Rope").With<Line>(Palette::coral, 14.f);
    // The shadow copies the rope's line, so it can be tied on only once that line exists.
    shadow.With<OmbraLineRenderer>(line, Vec2{0, -0.1f});
    auto& rope = line.object.With<Corda>(hook, star, 60);
    rope.telecamera = room;  // the wave lies in the plane of the page
    rope.frequenzaCreste = 2;
    rope.ampiezzaMassima = 0.5f;
    rope.estensioneMassima = 5;
}

void PaintWaves(Texture& frame, float seconds)
{
    for (int y = 0; y < frame.Height(); ++y) {
        for (int x = 0; x < frame.Width(); ++x) {
            // The surface moves between 0.25 and 0.55 of the height: rows 10 to 22 in a frame 40
            // high. A wave is about 50 pixels long (2 pi * 8).
            float surface = float(frame.Height()) * (0.4f + 0.15f * std::sin(float(x) / 8 + seconds * 3));
            // The clamp softens the edge over one row. With the surface at 16.4, row 15 is all
            // water, row 16 is 0.4 water and row 17 has none.
            float depth = std::clamp(surface - float(y), 0.f, 1.f);
            frame.Set(x, y, Color(1, 0.87f, 0.6f).Mixed(Color(0.15f, 0.5f, 0.8f), depth));
        }
    }
}

// Turns the tracks of a puck into a picture. A camera of its own sees only a brush that follows the puck.
class Easel : public Component {
public:
    explicit Easel(SceneObject& puck) : puck_(puck) {}

    void OnStart() override
    {
        // An exhibit gets its size when the wall is arranged, not when it is added, so measuring
        // waits for OnStart.
        Rect area = object.WorldRect();
        studio_ = object.Root().Add("Studio");
        auto& brush = studio_->Add("Brush", {.at = puck_->Position(), .size = {0.4f, 0.4f}});
        brush.layer = brushLayer;
        brush.With<Shape>(Palette::honey, 0.2f);
        brush.With<Segui>(*puck_);

        auto& camera =
            studio_->Add("Camera", {.at = Vec3(area.Centre(), -50)}).With<Camera>(area.Size().y / 2);
        camera.overlay = true;
        // One bit for each layer: the brush's is 1 << 7 = 128, and the camera draws nothing else.
        camera.layers = 1u << brushLayer;
        // The picture's size as a share of the screen. At 500 canvas pixels, a canvas scale of 2
        // and a screen of 2000, the share is 0.5.
        camera.viewport.max = object.Size() * Screen::CanvasScale() / Screen::Size();
        auto& paint = studio_->With<CameraDrawTexture>(camera);
        // Starting is left to the call below, so that the handler is in place and the size is set
        // by then.
        paint.onStart = false;
        paint.eventoInizializzato.Add(*this,
                                      [this](auto picture) { object.With<RawImage>().texture = picture; });
        // A third of the size each way, so a ninth of the pixels; the picture is stretched to fill
        // its area.
        paint.Inizializza(int(object.Size().x / 3), int(object.Size().y / 3));
    }
    void OnTeardown() override
    {
        // The studio hangs from the root and would outlive this object. The reference is empty if
        // OnStart never ran.
        if (studio_) studio_->Destroy();
    }

private:
    static constexpr int brushLayer = 7;
    Ref<SceneObject> puck_, studio_;  // the studio lies outside the canvas
};

void AddPaintingPuck(SceneObject& room)
{
    room.With<Shape>(Palette::card, 24.f);
    auto& picture = room.Add("Picture", {.anchor = Anchors::Fill});
    auto& puck = room.Add("Puck", {.size = {110, 110}});
    puck.With<Shape>(Palette::coral, 55.f);
    // The radius is half the puck's size of 110, so the collider matches the shape.
    puck.With<CircleCollider>(55.f);
    auto& body = puck.With<Body>();
    // Without gravity the puck stays where it is left, and the drag slows it after a throw.
    body.gravityScale = 0;
    body.drag = 4;
    puck.With<Draggable>(puck.With<WTouchable>());
    picture.With<Easel>(puck);
}

}  // namespace

void BuildEffects(SceneObject& page)
{
    AddRope(AddExhibit(page, "A rope and motion blur", 260));
    AddPaintingPuck(AddExhibit(page, "Drag the puck to paint", 330));

    auto& screen = AddExhibit(page, "A painted video", 330);
    auto& image = screen.With<RawImage>();
    screen.With<VideoStreaming>(screen.With<PaintedVideoPlayer>(120, 40, PaintWaves), image);

    auto& table = AddExhibit(page, "The frame rate and a rolling die", 200);
    table.With<Shape>(Palette::teal, 24.f);
    // Anchored to fill, with 48 less each way: a margin of 24 on every side.
    table.Add("Frame rate", {.size = {-48, -48}, .anchor = Anchors::Fill}).With<FpsCounter>();
    auto& die = table.Add("Die", {.size = {150, 150}});
    die.With<Image>("die1");
    auto& roll =
        die.With<DiceUIBehavior>(std::array<std::string, 6>{"die1", "die2", "die3", "die4", "die5", "die6"});
    roll.animateDiceRoll = true;
    roll.rollDiceSpeed = 0.3f;
}

}  // namespace lumidor::gallery
