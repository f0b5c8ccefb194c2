// A side's cannon: it stands between the boards during that side's turn, aims and fires.
#pragma once
#include "framework/behaviours/squash_stretch.h"
#include "framework/transition.h"
#include "gameframework/player.h"
#include "platform/draw/particles.h"

namespace lumidor::naval_battle {

class BattleshipCanon : public Component {
public:
    float lookAtAnimationTime = 0.5f;

    explicit BattleshipCanon(Player player);

    void Show() { transition_->Appear(); }
    void Hide() { transition_->Disappear(); }
    // Targets are in the world.
    void LookAt(Vec3 target, Tween::Action callback);
    void Shoot(Vec3 target, Tween::Action callback, float animationTimeMultiplier);

private:
    Ref<SceneObject> carriage_, mouthRenderer_, canonball_;
    Ref<WTransition> transition_;
    Ref<SquashStretch> squash_;
    Ref<Particles> shootParticle_;
};

}  // namespace lumidor::naval_battle
