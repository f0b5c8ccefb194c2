// A plain button: tells when it was clicked.
#pragma once
#include "platform/base/event.h"
#include "platform/input/pointer.h"

namespace lumidor {

class Button : public Component, public PressHandler {
public:
    bool interactable = true;
    Event<> onClick;

    explicit Button(std::function<void()> onClick = {});
    bool TakesPresses() const override { return interactable; }
    void OnPointerClick(const PointerEvent&) override;
};

}  // namespace lumidor
