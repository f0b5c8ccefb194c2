#include "framework/effect_pool.h"

namespace lumidor {

Particles& ParticleSystemPool::PlayEffect(const PoolPlace& place, std::optional<Tint> color)
{
    Particles& effect = pool_.Instantiate(place);
    if (color) effect.tint = *color;
    effect.Stop(true);
    effect.Play();
    return effect;
}

}  // namespace lumidor
