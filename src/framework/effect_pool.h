// Bursts of particles that are played again and again.
//
//     ParticleSystemPool stars{*this, BuildStars};
//     stars.PlayEffect({.at = tile.Position(), .autoDestroyAfter = 2}, Palette::honey);
#pragma once
#include "framework/pool.h"
#include "platform/draw/particles.h"

namespace lumidor {

class ParticleSystemPool {
public:
    template<class Template>
    ParticleSystemPool(Component& owner, Template&& original, SceneObject* parent = nullptr)
        : pool_(owner, std::forward<Template>(original), parent)
    {}

    Particles& PlayEffect(const PoolPlace& place, std::optional<Tint> color = {});
    void StopAllActive() { pool_.DestroyAllActive(); }
    std::vector<Particles*> AllActive() const { return pool_.AllActive(); }
    void TrulyDestroyAll() { pool_.TrulyDestroyAll(); }

private:
    Pool<Particles> pool_;
};
using ParticleSystemWithColorPool = ParticleSystemPool;

}  // namespace lumidor
