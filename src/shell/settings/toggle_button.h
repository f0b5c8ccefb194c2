// A switch for something that is kept elsewhere. Its whole row can be tapped.
//
//     row.With<ToggleButton>([] { return user.haptics; }, [](bool on) { user.haptics = on; }, 48);
#pragma once
#include <functional>

#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"

namespace lumidor {

class ToggleButton : public Component, public PressHandler {
public:
    std::function<bool()> getValue;
    std::function<void(bool)> setValue;
    bool playHapticOnValueChange = true;

    // The switch stands at the right end of the object, so far from its edge.
    ToggleButton(std::function<bool()> getValue, std::function<void(bool)> setValue, float margin);

    void Pressed();
    void AnimateTo(bool isOn, float duration);
    void OnActivated() override { AnimateTo(getValue(), 0); }
    const char* Kind() const override { return "switch"; }
    void OnPointerClick(const PointerEvent&) override { Pressed(); }

private:
    Ref<Shape> background_;
    Ref<SceneObject> knob_;
    Ref<Image> checkIcon_;
};

}  // namespace lumidor
