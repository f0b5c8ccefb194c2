#include "framework/behaviours/frame_rate.h"
#include "framework/behaviours/line_effects.h"
#include "framework/behaviours/random_sprite.h"
#include "framework/behaviours/sprite_motion_blur.h"
#include "framework/behaviours/video_streaming.h"
#include "games/dev/gallery/pages.h"
#include "platform/draw/image.h"
#include "platform/draw/line.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor::gallery {
namespace {

class Swinging : public Component {
public:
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
            float surface = float(frame.Height()) * (0.4f + 0.15f * std::sin(float(x) / 8 + seconds * 3));
            float depth = std::clamp(surface - float(y), 0.f, 1.f);
            frame.Set(x, y, Color(1, 0.87f, 0.6f).Mixed(Color(0.15f, 0.5f, 0.8f), depth));
        }
    }
}

}  // namespace

void BuildEffects(SceneObject& page)
{
    AddRope(AddExhibit(page, "A rope and motion blur", 260));

    auto& screen = AddExhibit(page, "A painted video", 330);
    auto& image = screen.With<RawImage>();
    screen.With<VideoStreaming>(screen.With<PaintedVideoPlayer>(120, 40, PaintWaves), image);

    auto& table = AddExhibit(page, "The frame rate and a rolling die", 200);
    table.With<Shape>(Palette::teal, 24.f);
    table.Add("Frame rate", {.size = {-48, -48}, .anchor = Anchors::Fill}).With<FpsCounter>();
    auto& die = table.Add("Die", {.size = {150, 150}});
    die.With<Image>("die1");
    auto& roll =
        die.With<DiceUIBehavior>(std::array<std::string, 6>{"die1", "die2", "die3", "die4", "die5", "die6"});
    roll.animateDiceRoll = true;
    roll.rollDiceSpeed = 0.3f;
}

}  // namespace lumidor::gallery
