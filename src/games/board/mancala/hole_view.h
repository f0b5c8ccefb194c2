// A pit or a store on the screen: its bowl, its count, and how it lights up.
#pragma once
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::mancala {

class Hole : public Component {
public:
    explicit Hole(int index);

    bool ShowCount(int count);  // whether it has risen
    void Offer(bool canBePlayed);
    void CatchBall();                          // the border flashes
    void CollectEffect() { sparks_->Play(); }  // of a store, for an extra turn
    void CaptureEffect() { sparks_->Play(); }  // of a pit that is captured
    SceneObject& Label() const { return badge_->object; }
    void TurnLabel();  // towards the player opposite; a line tells 6 from 9 then

private:
    int index_, ballsInsideCount_ = 0;
    Ref<Shape> offer_, flash_, badge_, underline_;
    Ref<Text> countText_;
    Ref<Particles> sparks_;
};

}  // namespace lumidor::mancala
