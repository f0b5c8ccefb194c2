// Where a finger has just been. It is noted frame by frame and read at the times of the physics steps, so
// that a swing is the same shot at any frame rate.
#pragma once
#include <optional>
#include <vector>

#include "games/party/table_tennis/paddle.h"

namespace lumidor::table_tennis {

class FingerTrack {
public:
    void Note(double time, std::optional<Vec3> position);  // nothing: the finger is off
    std::optional<Grip> GripAt(double time) const;

private:
    struct Sample {
        double time;
        Vec3 position;
    };

    Vec3 PositionAt(double time) const;

    std::vector<Sample> samples_;  // oldest first
};

}  // namespace lumidor::table_tennis
