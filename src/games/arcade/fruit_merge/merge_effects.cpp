/*
 * Keeps one pool of plain drops and one of stars for each kind, and fits a pooled burst to the
 * radius of the fruit before playing it.
 */
#include "games/arcade/fruit_merge/merge_effects.h"

#include "games/arcade/fruit_merge/kinds.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float secondsOutOfPool = 3.5f;

// The builder captures by value, since the pool calls it after this function has returned. The
// burst doesn't play at once, because Play has yet to set its size and speed.
SceneObject::Builder Splash(int kind, const char* picture = nullptr)
{
    Burst burst{
        .count = 10 + 2 * kind, .seconds = 0.45f, .sizeSpread = 0.15f, .speedSpread = 2, .gravity = -14};
    if (picture) burst.picture = picture;
    return
        [=](SceneObject& effect) { effect.With<Particles>(burst, kinds[kind].dotColor).playsAtOnce = false; };
}

}  // namespace

MergeEffects::MergeEffects()
{
    for (int kind = 0; kind < numKinds; ++kind) {
        mergeEffectPools_.emplace_back(*this, Splash(kind));
        mergeSequenceEffectPools_.emplace_back(*this, Splash(kind, "star"));
    }
}

void MergeEffects::Play(int kind, Vec2 at, float radius, bool isSequence)
{
    auto& pool = (isSequence ? mergeSequenceEffectPools_ : mergeEffectPools_)[kind];
    // A reused effect is stopped first. The 3.5 seconds until its return are far longer than the
    // 0.45 of a burst.
    auto& effect = pool.Instantiate({.at = at, .useLocalPos = true, .autoDestroyAfter = secondsOutOfPool},
                                    [](Particles& reused) { reused.Stop(true); });
    effect.burst.size = (0.35f + 0.12f * radius) * (isSequence ? 1.6f : 1);
    effect.burst.speed = 5 + 3 * radius;
    effect.Play();
}

}  // namespace lumidor::fruit_merge
