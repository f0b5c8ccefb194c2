// The board and what a dart scores on it. Points are in aim units: 1 is the outer edge of the doubles.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/math.h"

namespace lumidor::darts {

struct DartsTargetSlice {
    static constexpr float degrees = 18;

    int score = 0;
    int index = 0;  // clockwise from the top

    Vec2 Direction() const { return Vec2{0, 1}.Rotated(-degrees * float(index)); }  // of its middle
};

// One scoring area: a ring, or the part of it that lies in a slice.
struct DartsTargetCollider {
    int scoreMultiplier = 1;
    float inner = 0, outer = 1;
    std::optional<DartsTargetSlice> slice;  // the bulls have none

    bool Contains(Vec2 point) const;
    int GetScore() const { return slice ? slice->score * scoreMultiplier : scoreMultiplier; }
    int GetMultiplier() const { return scoreMultiplier; }
    std::string GetScoreText() const;  // with markup
};

class DartsTarget {
public:
    // Slice by slice the single, the triple and the double; then the bulls. A single is the whole wedge.
    static const std::vector<DartsTargetCollider>& Colliders();

    // Of overlapping areas the one that scores most; null beside the board.
    static const DartsTargetCollider* GetTargetColliding(Vec2 point);
    static int GetScore(Vec2 point);              // beside the board 0,
    static int GetColliderScore(Vec2 point);      // -1,
    static int GetScoreMultiplier(Vec2 point);    // -1
    static std::string GetScoreText(Vec2 point);  // and "0"
};

}  // namespace lumidor::darts
