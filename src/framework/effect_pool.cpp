/*
 * Takes an effect from the pool, colours it and stops it before it is started, so that a reused
 * one begins anew.
 */
#include "framework/effect_pool.h"

namespace lumidor {

void ParticleSystemWithColor::SetColor(Tint color, float alpha)
{
    for (auto& particles : particleSystemsToSetStartColorFor)
        if (particles) particles->tint = alpha == 0 ? color : color.WithAlpha(alpha);
}

Particles& ParticleSystemPool::PlayEffect(const PoolPlace& place, std::optional<Tint> color,
                                          const std::function<void(Particles&)>& playFn)
{
    Particles& effect = pool_.Instantiate(place);
    auto* tinted = effect.object.Get<ParticleSystemWithColor>();
    if (color && tinted) tinted->SetColor(*color);
    // Without the component only the main particles are tinted; with it, they must be in its list.
    if (color && !tinted) effect.tint = *color;
    effect.Stop(true);
    if (playFn)
        playFn(effect);
    else
        effect.Play();
    return effect;
}

}  // namespace lumidor
