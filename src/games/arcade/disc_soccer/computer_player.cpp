/*
 * Chooses a kick by geometry and then blurs its direction. Choose goes through three lists of
 * candidates, and their runs come from GetPlayerDirectKick, which sends a disc behind the ball on
 * the line to a target: a point of the goal, a spot on a wall, or a point just below the ball.
 * rayHits tells whether a way is blocked. The goal under attack is at negative y, and players
 * needs at least one disc.
 */
#include "games/arcade/disc_soccer/computer_player.h"

namespace lumidor::disc_soccer {
namespace {

constexpr Vec2 up{0, 1};
constexpr Vec2 goalLeft{-1.4f, -halfPitch.y}, goalMiddle{0, -halfPitch.y}, goalRight{1.4f, -halfPitch.y};
constexpr Vec2 aimPoints[] = {goalLeft, goalMiddle, goalRight};
constexpr float wallKickUpCorrection = 0.4f;  // the ball leaves a wall flatter than it came

std::vector<Kick> BestFirst(std::vector<Kick> kicks)
{
    std::stable_sort(kicks.begin(), kicks.end(), [](auto& a, auto& b) { return a.score > b.score; });
    return kicks;
}

}  // namespace

Kick SoccerBot::Play(Difficulty difficulty, Random& random) const
{
    return BotKick(Choose(random), difficulty, random);
}

Kick SoccerBot::BotKick(Kick planned, Difficulty difficulty, Random& random) const
{
    float range = difficulty == Difficulty::Easy     ? easyAngleRange
                  : difficulty == Difficulty::Medium ? mediumAngleRange
                  : difficulty == Difficulty::Hard   ? hardAngleRange
                                                     : 0;
    // Easy may turn the direction by up to 22 degrees either way; an unlisted difficulty leaves it
    // as planned.
    planned.direction = planned.direction.Rotated(random.Float(-range, range));
    return planned;
}

Kick SoccerBot::Choose(Random& random) const
{
    // The order of the lists counts before the score: a direct kick of 0.6 is taken although a
    // wall kick might reach 0.9. The lists are sorted, so looking at the first kick is enough.
    for (auto list :
         {&SoccerBot::GetDirectKickList, &SoccerBot::GetWallKickList, &SoccerBot::GetForwardKickList})
        if (auto kicks = (this->*list)(); !kicks.empty() && kicks[0].score > minimumScore) return kicks[0];
    return Fallback(random);
}

// Mostly the disc that is farthest to the side heads for a spot behind the ball.
Kick SoccerBot::Fallback(Random& random) const
{
    Kick kick{};
    if (random.Value() < 0.75f) {
        auto farthest = std::max_element(players.begin(), players.end(), [&](Vec2 a, Vec2 b) {
            return std::abs(a.x - ball.x) < std::abs(b.x - ball.x);
        });
        // The spot leaves a gap of one disc radius to the ball, as touching it would need
        // ballRadius + discRadius.
        kick = {int(farthest - players.begin()),
                (ball + up * (ballRadius + 2 * discRadius) - *farthest).Normalized()};
    } else {
        kick = {random.Int(0, int(players.size())),
                Vec2{random.Float(-1, 1), random.Float(-1, 1)}.Normalized()};
    }
    kick.power = random.Float(0.3f, 1);
    return kick;
}

// --- candidates -------------------------------------------------------------------------------------

std::vector<Kick> SoccerBot::GetDirectKickList() const
{
    std::vector<Kick> kicks;
    for (Vec2 goal : aimPoints) {
        if (!CheckBallPathEmpty(ball, goal)) continue;
        for (int player = 0; player < std::ssize(players); ++player)
            if (auto kick = GetPlayerDirectKick(player, goal)) kicks.push_back(*kick);
    }
    return BestFirst(std::move(kicks));
}

// Only the first disc plays off the walls.
std::vector<Kick> SoccerBot::GetWallKickList() const
{
    return BestFirst(GetPlayerWallKicks(0));
}

std::vector<Kick> SoccerBot::GetForwardKickList() const
{
    std::vector<Kick> kicks;
    for (int player = 0; player < std::ssize(players); ++player)
        if (auto kick = GetPlayerForwardKick(player)) kicks.push_back(*kick);
    return BestFirst(std::move(kicks));
}

std::vector<Kick> SoccerBot::GetPlayerWallKicks(int player) const
{
    std::vector<Kick> kicks;
    for (auto hitPoint : {&SoccerBot::GetLeftWallKickHitpoint, &SoccerBot::GetRightWallKickHitpoint})
        for (Vec2 goal : aimPoints)
            if (auto kick = GetPlayerWallKick(player, goal, (this->*hitPoint)(goal))) kicks.push_back(*kick);
    return kicks;
}

std::optional<Kick> SoccerBot::GetPlayerWallKick(int player, Vec2 goalPosition, Vec2 hitPoint) const
{
    if (!CheckBallPathEmpty(ball, hitPoint) || !CheckBallPathEmpty(hitPoint, goalPosition)) return {};
    return GetPlayerDirectKick(player, hitPoint);
}

std::optional<Kick> SoccerBot::GetPlayerForwardKick(int player) const
{
    // The ball's own way is not checked here, so this push remains possible when the way to the
    // goal is blocked.
    return GetPlayerDirectKick(player, ball - up);
}

std::optional<Kick> SoccerBot::GetPlayerDirectKick(int player, Vec2 goalPosition) const
{
    // spot is the centre of a disc that touches the ball from behind. With the target straight
    // below, a disc straight above the ball scores 1, while one level with spot scores 0 and is
    // dropped; a minimum of 0.5 allows 60 degrees.
    Vec2 way = (goalPosition - ball).Normalized(), spot = ball - way * (ballRadius + discRadius);
    Vec2 direction = (spot - players[player]).Normalized();
    float score = Dot(direction, way);
    if (direction == Vec2{} || score < minimumScore || !CheckPlayerPathEmpty(players[player], spot))
        return {};
    return Kick{player, direction, score};
}

// Where the line to the goal's mirror image meets the wall.
Vec2 SoccerBot::WallKickHitpoint(float side, Vec2 goal) const
{
    float x = side * (halfPitch.x - ballRadius);
    // With the ball and the goal both at x = 0 the fraction is -x / -2x, so the ball meets the
    // wall halfway down to the goal.
    Vec2 point{x, goal.y + (goal.x - x) * (ball.y - goal.y) / (goal.x + ball.x - 2 * x)};
    // side times the run's x is positive towards the wall, so the point moves up, away from the
    // goal: by 0.4 at most, and by less for a glancing hit.
    return point + up * (wallKickUpCorrection * side * (point - ball).Normalized().x);
}

// --- paths ------------------------------------------------------------------------------------------

// A ray along each flank of the disc, ending short of the ball.
bool SoccerBot::CheckPlayerPathEmpty(Vec2 from, Vec2 to) const
{
    Vec2 direction = (to - from).Normalized(), ahead = direction * discRadius;
    // The rays start one disc radius ahead and end one radius and 0.1 before the target; a disc
    // that is already close gets length 0 instead of a negative one.
    float length = std::max(0.f, Distance(from, to) - 2 * discRadius - 0.1f);
    return !rayHits(from + ahead + ahead.Rotated(90), direction, length) &&
           !rayHits(from + ahead + ahead.Rotated(-90), direction, length);
}

bool SoccerBot::CheckBallPathEmpty(Vec2 from, Vec2 to) const
{
    return !rayHits(from, (to - from).Normalized(), Distance(from, to));
}

}  // namespace lumidor::disc_soccer
