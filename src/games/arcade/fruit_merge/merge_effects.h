// The drops of juice where a fruit is made or swept away; stars for a merge that follows another.
#pragma once
#include <deque>

#include "framework/pool.h"
#include "platform/draw/particles.h"

namespace lumidor::fruit_merge {

class MergeEffects : public Component {
public:
    MergeEffects();
    void Play(int kind, Vec2 at, float radius, bool isSequence = false);

private:
    std::deque<Pool<Particles>> mergeEffectPools_, mergeSequenceEffectPools_;  // by kind
};

}  // namespace lumidor::fruit_merge
