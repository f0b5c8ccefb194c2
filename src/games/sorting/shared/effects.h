// The bursts of particles of the sorting games.
#pragma once
#include "framework/pool.h"
#include "platform/draw/particles.h"

namespace lumidor::sorting {

enum class Effect { Landing, Splash, Reveal, Filled, Unlock, Solved };

class SortEffects : public Component {
public:
    // At a point of `place`, and at its scale.
    Particles& Play(Effect effect, const SceneObject& place, Vec2 at, Tint color, float lifetimeFactor = 1);
    void StopAllEffects() { pool_.DestroyAllActive(); }

private:
    static void BuildParticles(SceneObject& object);

    Pool<Particles> pool_{*this, BuildParticles};
};

}  // namespace lumidor::sorting
