// A stand-in for a person with a mouse, for tests and benchmarks: sees the ball a fifth of a second late, has
// an unsteady hand, and swings towards one side.
#pragma once
#include <deque>
#include <stdexcept>

#include "games/party/table_tennis/match.h"

namespace lumidor::table_tennis {

class CasualPlayer {
public:
    // Where the hand is a fiftieth of a second later.
    Vec3 Move(const Pallina& ball)
    {
        seen_.push_back(ball.position);
        if (seen_.size() > 10) seen_.pop_front();
        Vec3 late = seen_[0], way = seen_.size() > 1 ? seen_[1] - late : Vec3{};
        bool isServing = ball.isServing && ball.giocatoreCheServe == Player::RED;
        bool isComing = way.z < 0 && way.z > -2;
        if (!isComing && !isServing) {
            side_ = random_.Float(0.5f, 1) * (random_.Value() < 0.5f ? -1.f : 1.f);
            error_ = random_.Float(-1.5f, 1.5f) - 0.7f * side_;  // leaves room for the swing
        }

        float x = isServing ? 0 : isComing ? late.x + way.x / way.z * (-9 - late.z) + error_ : hand_.x;
        bool isNear = isServing ? std::abs(hand_.x) < 2 : isComing && ball.position.z < -7;
        if (isNear && hand_.z < -9) return hand_ += Vec3{(isServing ? 0.15f : 0.35f) * side_, 0, 0.4f};
        Vec3 toGo = Vec3{std::clamp(x, -9.f, 9.f), 0, -15} - hand_;
        return hand_ += toGo * std::min(0.2f, 0.6f / std::max(toGo.Length(), 0.01f));
    }

private:
    Random random_{7};
    std::deque<Vec3> seen_;
    Vec3 hand_{0, 0, -15};
    float side_ = 1, error_ = 0;
};

// The share of so many points that it wins against the computer.
inline float ShareWonAgainst(float difficulty, int points)
{
    Match match;
    match.racchettaBlu.CPU = true;
    match.pallina.Servizio(Player::RED);
    CasualPlayer person;
    Random random(1);
    Vec3 hand = match.racchettaRossa.position;
    int won = 0;
    for (int played = 0, steps = 0; played < points; ++steps) {
        if (steps > 5000 * points) throw std::runtime_error("The rallies don't end");
        Vec3 before = std::exchange(hand, person.Move(match.pallina));
        auto point =
            match.Step(Grip{hand, (hand - before) * Vec3{5 / 6.f, 0, 5 / 6.f}}, {}, difficulty, random).point;
        if (!point) continue;
        won += point == Player::RED;
        match.pallina.Punto(++played);
    }
    return float(won) / float(points);
}

}  // namespace lumidor::table_tennis
