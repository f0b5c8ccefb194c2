// The game's particle effects, in canvas pixels.
#pragma once
#include "platform/draw/particles.h"
#include "platform/scene/place.h"

namespace lumidor::naval_battle {

enum class Effect { Shoot, Miss, Hit, Fire, Smoke, Sink, Uncover, Win };

// Switched off; it plays whenever it is switched on.
Particles& AddEffect(SceneObject& parent, Effect effect, Place place = {});
// Plays once and goes.
void PlayEffect(SceneObject& parent, Effect effect, const Place& place);

}  // namespace lumidor::naval_battle
