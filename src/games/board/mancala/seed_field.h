// How the seeds move: each is pulled by the hole that it belongs to, and collides with the others there.
//
// This is only animation; the rules are in `Board`. Lengths are canvas pixels from the middle of the board.
#pragma once
#include <optional>

#include "games/board/mancala/board.h"
#include "platform/base/math.h"

namespace lumidor::mancala {

Vec2 PlaceOf(int hole);

struct Ball {
    Vec2 position;
    std::optional<int> currentHole;  // none while it waits to be sown
    bool isInside = true;            // has arrived there
    float speed = 0;                 // as measured in the last step
    float bonusSpeed = 0;            // a share on top of the usual speed
};

class SeedField {
public:
    void Deal(const Board& board);  // each seed lies in its hole at once
    void Step(float seconds);

    const std::vector<Ball>& Balls() const { return balls_; }
    int CountInside(int hole) const;
    float FastestSpeed() const;  // infinite while a seed is on its way
    bool IsAsleep() const;

    // Takes the seeds out of a pit and tells how many. They slide to the middle line in
    // `moveToCenterDuration`.
    static constexpr float moveToCenterDuration = 0.3f;
    int Gather(int pit);
    void Sow(int hole);                 // the nearest of the gathered seeds goes there
    void Transfer(int pit, int store);  // all seeds of the pit

private:
    struct Slide {
        int ball;
        Vec2 begin, end;
        float duration;
    };

    void SetCurrentHole(Ball& ball, int hole);
    void SlideOn(float seconds);
    void StepHole(int hole, float seconds);

    std::vector<Ball> balls_;
    std::vector<Slide> gathered_;
    float gatheringTime_ = 0;
    std::array<float, numHoles> awakeFor_{};  // seconds until the seeds of a hole lie still
};

}  // namespace lumidor::mancala
