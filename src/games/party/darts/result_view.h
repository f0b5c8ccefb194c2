// What is seen and heard where a dart lands: sparks, the name of the ring, and the score.
#pragma once
#include "gameframework/controller/ends_with_round.h"
#include "games/party/darts/round.h"
#include "platform/draw/particles.h"
#include "platform/scene/object.h"

namespace lumidor::darts {

constexpr float secondsOfRingWord = 1;  // before the score takes its place

class ResultView : public Component, public EndsWithRound {
public:
    ResultView();  // its object is in world units

    void PlayLanding(const ThrowResult& result, Vec3 at);
    void ShowRingWord(const ThrowResult& result, Vec3 at, Player thrower);
    void ShowScore(const ThrowResult& result, Vec3 at, Player thrower);
    void PlayWin(Vec3 at);

    void OnRoundEnd() override;

private:
    void PlayScoring(const ThrowResult& result, Vec3 at);

    Ref<Particles> hitParticle1x_, hitParticle2x_, hitParticle3x_, hitParticleBullseye_;
    Ref<Particles> hitParticleMiss_, hitParticleWin_;
    Ref<SceneObject> multiplierText_, scoreText_, strike_;
};

}  // namespace lumidor::darts
