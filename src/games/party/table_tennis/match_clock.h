// Turns frames of any length into physics steps, each with the fingers as they were at its time. Unlike the
// app's own steps these can run after the frame's touches, so that a paddle doesn't lag behind its finger.
#pragma once
#include "games/party/table_tennis/finger_track.h"
#include "platform/scene/time.h"

namespace lumidor::table_tennis {

class MatchClock {
public:
    // Calls `step(redGrip, blueGrip)` for each step that is due.
    void Advance(float seconds, std::optional<Vec3> redFinger, std::optional<Vec3> blueFinger, auto step)
    {
        time_ += seconds;
        red_.Note(time_, redFinger);
        blue_.Note(time_, blueFinger);
        while (stepTime_ + Time::physicsStep <= time_) {
            stepTime_ += Time::physicsStep;
            step(red_.GripAt(stepTime_), blue_.GripAt(stepTime_));
        }
    }

    float ShareOfNextStep() const { return float(time_ - stepTime_) / Time::physicsStep; }

private:
    FingerTrack red_, blue_;
    double time_ = 0, stepTime_ = 0;
};

}  // namespace lumidor::table_tennis
