// The cue: how a pull of the finger aims and shoots, and the lines that show where the balls will go.
//
// A pull goes from the finger to the white ball.
#pragma once
#include <optional>

#include "games/arcade/pool/table.h"

namespace lumidor::pool {

constexpr float minimumDragDistance = 1;  // a shorter pull shoots nothing
constexpr float potenzaMassima = 12;      // a longer one is no stronger
constexpr float potenzaLancio = 5;        // speed of the white ball for each unit of the pull
Vec2 ShotVelocity(Vec2 pull);

// The aim begins opposite the finger and then follows the finger's turn around the ball, more slowly where it
// rests on a ball, so that the player can choose exactly where to hit that.
struct Aim {
    // From 4 to 8: the higher, the finer on a ball. Below 4 the aim always stays opposite the finger.
    int newAimModeStrength = 8;
    Vec2 newAimShotDirection;

    void Start(Vec2 pull) { newAimShotDirection = pull.Normalized(); }
    void Turn(Vec2 pullBefore, Vec2 pull, bool hittingABall);

private:
    float TurnPerDegree(bool hittingABall) const;
};

LUMIDOR_ENUM(GuideType, None, Ball8, TargetLine);

struct Guide {
    struct Way {
        Vec2 from, to;
    };
    Vec2 ghost;  // where the white ball is when it meets something
    bool hitsABall = false;
    std::optional<Way> target, white;  // of the ball that it meets, and its own from there on
};
Guide FirstHitPrediction(const Table& table, Vec2 direction, GuideType type);

}  // namespace lumidor::pool
