// A tutorial page's picture: a tap, and the ball hops through a hoop.
#pragma once
#include "gameframework/tutorial/tutorial_builder.h"
#include "games/arcade/shared/hoops/ring.h"
#include "games/arcade/shared/hoops/winged_ball.h"

namespace lumidor::hoops {

class Demonstration : public Component {
public:
    static Demonstration& AddTo(SceneObject& area, Tint sky, Tint skin, Tint seams);
    Demonstration(Tint skin, Tint seams);

    // Fills the tutorial's last page. The hoop is tilted by so many degrees.
    void PlayOn(TutorialBuilder& tutorial, float tilt = 0);

private:
    void Start(float tilt);
    void Fly();

    Ring& ring_;
    WingedBall& ball_;
};

}  // namespace lumidor::hoops
