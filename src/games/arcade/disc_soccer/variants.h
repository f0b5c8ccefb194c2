// How the pieces move and how hard they are flicked, as the game's A/B values say.
#pragma once
#include "models/experiment.h"

namespace lumidor::disc_soccer {

LUMIDOR_ENUM(AbIndexes, PlayerDrag, PlayerMass, BallDrag, BallMass, PlayerBounce, BallBounce, WallBounce,
             OldPower, GoalOffset, FormationChange, Zoom, DisabledFormation, Power);

struct Tuning {
    float playerDrag, playerAngularDrag = 0.1f, playerMass;
    float ballDrag, ballMass;
    float playerBounce, ballBounce, wallBounce;
    float maxThrowForce;
    float goalOffset;  // by which both goal lines move towards the centre
    float zoomMax;
    bool changesFormation;  // after each goal
    int disabledFormation;  // -1: none

    static const ExperimentSet experiments;
    static Tuning From(const std::vector<int>& abValues);
};

}  // namespace lumidor::disc_soccer
