// A pool of particle effects.
//
//     ParticleSystemPool stars{*this, BuildStars};
//     stars.PlayEffect({.at = tile.Position(), .autoDestroyAfter = 2}, Palette::honey);
#pragma once
#include "framework/pool.h"
#include "platform/draw/particles.h"

namespace lumidor {

// Put it beside an effect's main Particles when more than these are to take the effect's colour.
class ParticleSystemWithColor : public Component {
public:
    std::vector<Ref<Particles>> particleSystemsToSetStartColorFor;

    explicit ParticleSystemWithColor(std::vector<Ref<Particles>> tinted)
        : particleSystemsToSetStartColorFor(std::move(tinted))
    {}
    void SetColor(Tint color, float alpha = 0);  // with 0 the colour keeps its own alpha
};

// The effect's main Particles are on its root object.
class ParticleSystemPool {
public:
    template<class Template>
    ParticleSystemPool(Component& owner, Template&& original, SceneObject* parent = nullptr)
        : pool_(owner, std::forward<Template>(original), parent)
    {}

    // With `playFn` the effect is handed to it stopped, and it starts the effect itself.
    Particles& PlayEffect(const PoolPlace& place, std::optional<Tint> color = {},
                          const std::function<void(Particles&)>& playFn = {});
    void StopAllActive() { pool_.DestroyAllActive(); }
    std::vector<Particles*> AllActive() const { return pool_.AllActive(); }
    void TrulyDestroyAll() { pool_.TrulyDestroyAll(); }

private:
    Pool<Particles> pool_;
};
using ParticleSystemWithColorPool = ParticleSystemPool;

}  // namespace lumidor
