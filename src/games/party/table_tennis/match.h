// Two paddles and the ball, moved one physics step at a time.
#pragma once
#include "games/party/table_tennis/ball.h"

namespace lumidor::table_tennis {

struct Match {
    Racchetta racchettaRossa{Player::RED}, racchettaBlu{Player::BLUE};
    Pallina pallina{racchettaRossa, racchettaBlu};

    Match() = default;
    Match(const Match&) = delete;  // the ball refers to the paddles

    // With the fingers that hold the paddles, if any. `difficulty`: the computer's strength, 0 to 1.
    BallEvents Step(const std::optional<Grip>& red, const std::optional<Grip>& blue, float difficulty,
                    Random& random);
};

}  // namespace lumidor::table_tennis
