/*
 * Plays short particle bursts from a pool. Play looks up the numbers for an effect, takes a pooled
 * object at the wanted place, fits its scale, and restarts it with the new burst and tint. The
 * pool takes the object back by itself once the burst's time is over, so callers shouldn't hold on
 * to the returned reference beyond that.
 */
#include "games/sorting/shared/effects.h"

namespace lumidor::sorting {
namespace {

constexpr int aboveTheBoard = 20;

// Fields left out keep the defaults of Burst. Designated initialisers must follow the order in
// which Burst declares its fields, so a new one has to go in at its place.
Burst BurstOf(Effect effect)
{
    switch (effect) {
        case Effect::Landing:
            return {.count = 7,
                    .picture = "shell/dot",
                    .seconds = 0.3f,
                    .secondsSpread = 0.08f,
                    .size = 20,
                    .speed = 420,
                    .speedSpread = 120,
                    .spread = 200,
                    .gravity = -1200,
                    .area = {120, 0}};
        case Effect::Splash:
            return {.count = 5,
                    .picture = "shell/dot",
                    .seconds = 0.25f,
                    .secondsSpread = 0.05f,
                    .size = 16,
                    .sizeSpread = 5,
                    .speed = 300,
                    .speedSpread = 80,
                    .spread = 50,
                    .gravity = -1600};
        case Effect::Reveal:
            return {.count = 8,
                    .picture = "shell/spark",
                    .seconds = 0.45f,
                    .size = 34,
                    .speed = 450,
                    .speedSpread = 80,
                    .gravity = 0,
                    .area = {60, 30}};
        case Effect::Filled:
            return {.count = 16,
                    .picture = "shell/star",
                    .seconds = 0.7f,
                    .size = 32,
                    .sizeSpread = 10,
                    .speed = 620,
                    .spread = 110,
                    .gravity = -1400};
        case Effect::Unlock:
            return {.count = 14,
                    .picture = "shell/spark",
                    .seconds = 0.6f,
                    .size = 40,
                    .speed = 380,
                    .gravity = -200};
        case Effect::Solved:
            return {.count = 22,
                    .picture = "shell/confetti/strip",
                    .seconds = 1.3f,
                    .secondsSpread = 0.3f,
                    .size = 30,
                    .speed = 950,
                    .speedSpread = 350,
                    .spread = 45,
                    .gravity = -1300,
                    .spin = 500};
    }
    // Reached only with a value outside the enum, as each case returns.
    return {};
}

}  // namespace

void SortEffects::BuildParticles(SceneObject& object)
{
    auto& particles = object.With<Particles>(Burst());
    // The object is built with an empty burst; Play gives it the real one and starts it.
    particles.playsAtOnce = false;
    particles.order = aboveTheBoard;
}

Particles& SortEffects::Play(Effect effect, const SceneObject& place, Vec2 at, Tint color,
                             float lifetimeFactor)
{
    Burst burst = BurstOf(effect);
    // Stretches the main duration but not its spread: Landing with a factor of 2 lasts 0.6 s, and
    // its object goes back after 0.68 s.
    burst.seconds *= lifetimeFactor;
    Particles& particles =
        pool_.Instantiate({.at = place.ToWorld(at), .autoDestroyAfter = burst.seconds + burst.secondsSpread});
    // Dividing by this component's own world scale cancels what the pooled object gets from it: a
    // place at 0.5 under effects at 2 gives 0.25. Only x is read, so both are taken to be scaled
    // evenly.
    particles.object.SetScale(place.World().Scale().x / object.World().Scale().x);
    particles.burst = burst;
    particles.tint = color;
    // A pooled object may have played before, so it is stopped before it starts anew.
    particles.Stop(true);
    particles.Play();
    return particles;
}

}  // namespace lumidor::sorting
