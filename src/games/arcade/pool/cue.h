// The cue: how a pull of the finger aims and shoots, and the lines that show where the balls will go.
//
// A pull goes from the finger to the white ball.
#pragma once
#include <optional>

#include "games/arcade/pool/round.h"

namespace lumidor::pool {

constexpr float minimumDragDistance = 1;  // a shorter pull shoots nothing
constexpr float potenzaMassima = 12;      // a longer one is no stronger
constexpr float potenzaLancio = 5;        // speed of the white ball for each unit of the pull
Vec2 ShotVelocity(Vec2 pull);

// How far the white ball rolls in this direction until it meets something.
std::optional<float> FreeDistance(const Table& table, Vec2 direction);

// The direct aim stays opposite the finger. The new aim begins there and then follows the finger's turn
// around the ball, more slowly where it rests on a ball that is not of the shooter's colour.
struct Aim {
    int newAimModeStrength = 8;  // from 4 to 8: the higher, the finer. Below 4 the aim is direct

    int NewAimModeAbValue() const { return newAimModeStrength; }
    bool NewAimMode() const { return NewAimModeAbValue() > 3; }

    void Start(Vec2 pull);
    float Follow(const Round& round, Vec2 pull);  // in every frame; returns the length of the trajectory
    void UpdateAimDirection(Vec2 pull, bool hittingABall);
    Vec2 Direction(Vec2 pull) const { return NewAimMode() ? newAimShotDirection_ : pull.Normalized(); }

private:
    float TurnSpeed(bool hittingABall) const;

    Vec2 newInitialAimDirection_, newAimShotDirection_;
    float newAimAngleAdjust_ = 0, newAimPreviusAngleAdjust_ = 0;  // degrees of the aim, and of the finger
};

LUMIDOR_ENUM(GuideType, None, Ball8, TargetLine);

struct Guide {
    struct Way {
        Vec2 from, to;
    };
    std::optional<Way> target, white;  // of the ball that the white one meets, and its own from there on
};
Guide FirstHitPrediction(const Table& table, Vec2 direction, GuideType type);

}  // namespace lumidor::pool
