/*
 * Throws out small shapes, moves them each frame and draws them as quads. Play either emits a
 * whole burst at once or starts a steady flow, which OnFrame feeds. OnFrame then ages and moves
 * the live particles and removes the dead, so Draw meets only those with life left. The components
 * share one random source.
 */
#include "platform/draw/particles.h"

#include "platform/base/random.h"
#include "platform/draw/draw_list.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

// Not the game's random source: an effect more or less must not change what is dealt next.
Random& Chance()
{
    static Random chance = Random::Named("particles");
    return chance;
}

float Somewhere(float middle, float spread)
{
    return Chance().Float(middle - spread, middle + spread);
}

}  // namespace

void Particles::Play()
{
    emitting_ = burst.rate > 0;
    due_ = 0;
    if (!emitting_)
        for (int i = 0; i < burst.count; ++i) Emit();
}

void Particles::Emit()
{
    auto& chance = Chance();
    Particle p;
    p.at = {chance.Float(-0.5f, 0.5f) * burst.area.x, chance.Float(-0.5f, 0.5f) * burst.area.y};
    // The spread is the whole angle: a direction of 90 with a spread of 360 gives -90 to 270
    // degrees.
    p.speed = Vec2{Somewhere(burst.speed, burst.speedSpread), 0}.Rotated(
        Somewhere(burst.direction, burst.spread / 2));
    p.turn = chance.Float(0, 360);
    p.spin = chance.Float(-burst.spin, burst.spin);
    p.size = std::max(0.f, Somewhere(burst.size, burst.sizeSpread));
    p.age = 0;
    // Stays above 0 because Draw divides by it.
    p.life = std::max(0.05f, Somewhere(burst.seconds, burst.secondsSpread));
    auto& tints = burst.tints;
    p.tint = tints.empty() ? -1 : chance.Int(0, int(tints.size()));
    particles_.push_back(p);
}

void Particles::Stop(bool clear)
{
    emitting_ = false;
    if (clear) particles_.clear();
}

bool Particles::IsPlaying() const
{
    return emitting_ || !particles_.empty();
}

void Particles::OnActivated()
{
    if (playsAtOnce) Play();
}

void Particles::OnFrame()
{
    float delta = Time::Delta();
    if (!IsPlaying()) return;
    // Fractions are carried over: at 30 a second and frames of 1/60, a new one comes every second
    // frame.
    if (emitting_) due_ += burst.rate * delta;
    for (; due_ >= 1; --due_) Emit();
    for (auto& p : particles_) {
        p.age += delta;
        // Without the lower limit, a long frame with strong drag would turn the speed round.
        p.speed = p.speed * std::max(0.f, 1 - burst.drag * delta) + Vec2{0, burst.gravity * delta};
        p.at += p.speed * delta;
        p.turn += p.spin * delta;
    }
    std::erase_if(particles_, [](auto& p) { return p.age >= p.life; });
    // Reached only when something was playing earlier in this frame, so an object whose particles
    // never ran is kept.
    if (endsObject && !IsPlaying()) object.Destroy();
}

void Particles::Draw(DrawList& list)
{
    const Picture* picture = burst.picture.empty() ? nullptr : &picture_.Find(burst.picture);
    for (auto& p : particles_) {
        // The burst can be changed while particles live, so the index is checked again here.
        Color color = p.tint >= 0 && p.tint < int(burst.tints.size()) ? burst.tints[p.tint].In(list.dark)
                                                                      : tint.In(list.dark);
        constexpr float fadesFrom = 0.6f;  // of its life
        // Full until 60% of its life, then down towards 0: at 80% it is 0.2 / 0.4 = 0.5.
        color.a *= alpha * std::min(1.f, (1 - p.age / p.life) / (1 - fadesFrom));
        Vec2 right = Vec2{p.size / 2, 0}.Rotated(p.turn), up{-right.y, right.x};
        Rect uv{{-1, -1}, {1, 1}};
        DrawList::Paint paint{DrawList::Shaded, list.Pack(color), 0.5f, 0.5f, 0.5f, 0.5f};  // a soft disc
        if (picture) {
            auto pictured = list.PaintOf(*picture, color, p.size);
            paint = pictured;
            uv = pictured.area;
            up = up * (picture->size.y / picture->size.x);
        }
        list.Quad({list.CornerAt(p.at - right - up, uv.min, paint),
                   list.CornerAt(p.at - right + up, {uv.min.x, uv.max.y}, paint),
                   list.CornerAt(p.at + right + up, uv.max, paint),
                   list.CornerAt(p.at + right - up, {uv.max.x, uv.min.y}, paint)});
    }
}

}  // namespace lumidor
