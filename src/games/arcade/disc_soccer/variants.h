// The game's A/B values: how the pieces move and how hard they are flicked.
#pragma once
#include "models/experiment.h"

namespace lumidor::disc_soccer {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, PlayerDrag, PlayerMass, BallDrag, BallMass, PlayerBounce, BallBounce, WallBounce,
             OldPower, GoalOffset, FormationChange, Zoom, DisabledFormation, Power);

struct Variants {
    static const ExperimentSet experiments;

    float playerDrag, playerAngularDrag = 0.1f, playerMass;
    float ballDrag, ballMass;
    float playerBounce, ballBounce, wallBounce;
    float maxThrowForce;
    float goalOffset;  // by which both goal lines move towards the centre
    float zoomMax;
    bool changesFormation;  // after each goal
    int disabledFormation;  // -1: none

    explicit Variants(std::span<const int> values = {});  // none: all unset
};

}  // namespace lumidor::disc_soccer
