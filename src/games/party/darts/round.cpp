/*
 * Takes a throw's score off the thrower's rest, unless it is larger: from 32, a 40 changes nothing
 * and a 32 wins.
 */
#include "games/party/darts/round.h"

#include "games/party/darts/target.h"

namespace lumidor::darts {

ThrowResult Round::Throw(Player player, Vec2 point)
{
    int& rest = player == Player::RED ? redRest : blueRest;
    int score = DartsTarget::GetScore(point);
    bool counts = score <= rest;
    if (counts) rest -= score;
    lastThrower = player;
    return {point, score, DartsTarget::GetScoreMultiplier(point), counts, rest == 0};
}

}  // namespace lumidor::darts
