// What shows a shot before it is made: the pull of the finger, the way of the white ball, and where it sends
// the ball that it meets.
#pragma once
#include "games/arcade/pool/cue.h"
#include "platform/scene/component.h"

namespace lumidor {
class Line;
}  // namespace lumidor

namespace lumidor::pool {

class DottedLine;

class AimView : public Component {
public:
    AimView();  // built below its object, in table units

    // The disc behind the white ball says that it waits for the player.
    void PutInputFeedbackAt(Vec2 white);
    void AnimateInputFeedback(bool invites = true);  // pale while the computer plays
    void HideInputFeedback();

    void AimInputLine(Vec2 from, Vec2 to);
    void AimTrajectorytLine(Vec2 from, Vec2 to, bool animated);  // with the ghost at its end
    void ShowGuide(const Guide& guide);
    void DisableFirstHitPrediction() { ShowGuide({}); }
    void ClearDraggingVisuals();

private:
    void Pulse();
    void ShowTrajectory(Vec2 white, Vec2 ghost);

    Ref<SceneObject> inputFeedback_, finger_, whiteBallPredictionGhost_;
    Ref<Line> inputLine_, firstHitTargetPredictionLine_, firstHitWhitePredictionLineBall8_;
    Ref<DottedLine> trajectoryLine_;
};

}  // namespace lumidor::pool
