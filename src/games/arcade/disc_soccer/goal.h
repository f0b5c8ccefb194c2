// A goal: it notices the ball, celebrates, and knows where discs go that have ended up in it.
#pragma once
#include <functional>

#include "games/arcade/disc_soccer/pieces.h"
#include "platform/draw/particles.h"

namespace lumidor::disc_soccer {

class SoccerGoal : public Component {
public:
    const bool isBottom;
    std::function<void()> onBall;

    explicit SoccerGoal(bool isBottom);
    void SetOffset(float towardsCentre);  // of the line that the ball has to reach
    std::vector<SoccerPlayer*> GetPlayersBehindEdge(std::vector<SoccerPlayer*> players) const;
    Vec2 GetFreePosition(const std::vector<SoccerPiece*>& pieces, Random& random) const;  // in its area
    Rect Area() const;                                                                    // in front of it
    void ChangeColor(Tint color, float seconds);
    void Celebrate(Player scorer);
    void OnTriggerEnter(Collider& other) override;

private:
    float Outwards() const { return isBottom ? -1 : 1; }

    Ref<Shape> net_;
    Ref<Collider> trigger_;
    Ref<Particles> particles_;
};

}  // namespace lumidor::disc_soccer
