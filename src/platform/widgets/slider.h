// A knob on a track, from 0 to 1.
#pragma once
#include "platform/base/event.h"
#include "platform/base/ref.h"
#include "platform/input/pointer.h"

namespace lumidor {

class Slider : public Component, public PressHandler, public DragHandler {
public:
    bool interactable = true;
    int steps = 0;               // above 1: only so many places
    Ref<SceneObject> knob, bar;  // children, moved and stretched within this object's width
    Event<float> onChanged;
    Event<> onPressed, onReleased;  // after the value has followed the finger

    float Value() const { return value_; }
    void SetValue(float value, bool tells = true);
    void OnStart() override;
    const char* Kind() const override { return "slider"; }
    bool TakesPresses() const override { return interactable; }
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;

private:
    void Follow(const PointerEvent&);
    void Show();
    float value_ = 0;
};

}  // namespace lumidor
