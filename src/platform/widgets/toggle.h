// A switch that is on or off. What it looks like follows in onChanged, which also runs once at the start.
#pragma once
#include "platform/base/event.h"
#include "platform/input/pointer.h"

namespace lumidor {

class Toggle : public Component, public PressHandler {
public:
    bool interactable = true;
    Event<bool> onChanged;

    explicit Toggle(bool on = false) : on_(on) {}
    bool IsOn() const { return on_; }
    void Set(bool on, bool tells = true);
    bool TakesPresses() const override { return interactable; }
    void OnStart() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    bool on_;
};

}  // namespace lumidor
