// An aiming slider: its knob sweeps to and fro between -1 and 1 until it is stopped.
#pragma once
#include "framework/behaviours/looping_animation.h"
#include "platform/draw/graphic.h"
#include "platform/scene/object.h"

namespace lumidor::darts {

class DartsSlider : public Component {
public:
    DartsSlider();  // along the x axis of its object, whose size is the track's

    void StartMoving() { isPlaying_ = true; }
    void StopMoving() { isPlaying_ = false; }
    bool IsPlaying() const { return isPlaying_; }

    float Value() const { return value_; }
    int Direction() const { return direction_; }
    void SetValue(float value);
    void SetDirection(int direction) { direction_ = direction; }
    void SetSpeed(float speed) { speed_ = speed; }
    void ResetSlider() { SetValue(0); }

    void SetEnabled(bool on);  // only the look; hides Component's
    void Show();
    void Hide();
    void PlayPressEffect();

    void OnPhysicsStep() override;

private:
    void Tick();

    Ref<Graphic> background_;
    Ref<SceneObject> knob_, hitPlace_, pressEffect_;
    Ref<Scala> knobScaleAnimation_;
    bool isPlaying_ = false;
    float value_ = 0;
    float speed_ = 1;  // aim units a second
    int direction_ = 1;
    float soundTimer_ = 0;
};

}  // namespace lumidor::darts
