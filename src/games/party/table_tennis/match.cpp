/*
 * Moves both paddles and then the ball, which so meets them where this very step has put them.
 */
#include "games/party/table_tennis/match.h"

namespace lumidor::table_tennis {

BallEvents Match::Step(const std::optional<Grip>& red, const std::optional<Grip>& blue, float difficulty,
                       Random& random)
{
    for (auto [paddle, grip] : {std::pair(&racchettaRossa, red), std::pair(&racchettaBlu, blue)}) {
        if (paddle->CPU)
            paddle->FollowBall(pallina.position, pallina.isServing, difficulty);
        else if (grip)
            paddle->OnKeep(*grip);
        else
            paddle->OnRelease();
        // Needed after a release too: the paddle stands still then, and its velocita has to become
        // zero.
        paddle->EndStep();
    }
    return pallina.Step(difficulty, random);
}

}  // namespace lumidor::table_tennis
