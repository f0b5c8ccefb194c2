// The computer plays the top side. It shoots straight at the goal if it can, else off a wall, else it pushes
// the ball forward; when nothing lines up it moves a disc. Only its aim depends on the difficulty.
#pragma once
#include <functional>
#include <optional>

#include "foundation/difficulty.h"
#include "games/arcade/disc_soccer/pitch.h"

namespace lumidor::disc_soccer {

struct Kick {
    int player;  // of the computer's discs
    Vec2 direction;
    float score = 0;  // the cosine between the disc's run and the ball's way
    float power = 1;  // share of the greatest force
};

class SoccerBot {
public:
    Vec2 ball;
    std::vector<Vec2> players;
    std::function<bool(Vec2 from, Vec2 direction, float length)> rayHits;  // a disc or a wall
    float minimumScore = 0.5f;
    float easyAngleRange = 22, mediumAngleRange = 6, hardAngleRange = 1;  // degrees by which it may miss

    Kick Play(Difficulty difficulty, Random& random) const;

    // The best first.
    std::vector<Kick> GetDirectKickList() const;
    std::vector<Kick> GetWallKickList() const;
    std::vector<Kick> GetForwardKickList() const;

private:
    Kick Choose(Random& random) const;
    Kick Fallback(Random& random) const;
    Kick BotKick(Kick planned, Difficulty difficulty, Random& random) const;

    std::optional<Kick> GetPlayerDirectKick(int player, Vec2 goalPosition) const;
    std::optional<Kick> GetPlayerForwardKick(int player) const;
    std::optional<Kick> GetPlayerWallKick(int player, Vec2 goalPosition, Vec2 hitPoint) const;
    std::vector<Kick> GetPlayerWallKicks(int player) const;
    Vec2 GetLeftWallKickHitpoint(Vec2 goalPosition) const { return WallKickHitpoint(-1, goalPosition); }
    Vec2 GetRightWallKickHitpoint(Vec2 goalPosition) const { return WallKickHitpoint(1, goalPosition); }
    Vec2 WallKickHitpoint(float side, Vec2 goalPosition) const;
    bool CheckPlayerPathEmpty(Vec2 from, Vec2 to) const;
    bool CheckBallPathEmpty(Vec2 from, Vec2 to) const;
};

}  // namespace lumidor::disc_soccer
