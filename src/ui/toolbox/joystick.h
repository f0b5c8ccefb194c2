// An on-screen joystick: a finger held on its area gives a direction.
//
//     auto& stick = AddJoystick(canvas, {.at = {0, -600}, .size = {500, 500}});
//     stick.eventoOnKeep->Add([this](Vec2 direction) { ship.Steer(direction); });
#pragma once
#include <memory>

#include "platform/base/event.h"
#include "platform/input/pointer.h"
#include "platform/motion/curve.h"
#include "platform/scene/place.h"

namespace lumidor {

class JoystickMobile : public Component, public PressHandler {
public:
    enum class TipoJoystick { Statico, Dinamico };  // Dinamico: shown only while pressed, under the finger

    float distanzaMassima = 50;  // that the knob travels, in canvas pixels
    float velocitaLerp = 35;     // of the knob after the finger: share of its way in a second
    float velocitaRitorno = 10;  // and back
    float deadzone = 0.05f;      // share of the travel in which the direction stays 0
    Curve curvaSensibilita{{{0, 0, 3, 3}, {1, 1, 0, 0}}, Curve::Beyond::PingPong};  // from travel to length

    Vec2 direzione;     // of length 0 to 1; shown by the knob when code sets it
    Vec2 direzioneRaw;  // where the knob is, without dead zone and curve
    bool isPremuto = false, isInDeadzone = true;
    float tempoPressione = 0;    // seconds of game time since the press
    bool onPhysicsStep = false;  // steps with the physics instead of in every frame

    // Two sticks may share them: copy the pointers.
    std::shared_ptr<Event<>> eventoOnPress = std::make_shared<Event<>>();
    std::shared_ptr<Event<>> eventoOnRelease = std::make_shared<Event<>>();
    std::shared_ptr<Event<Vec2>> eventoOnBeginDrag = std::make_shared<Event<Vec2>>();  // left the dead zone
    std::shared_ptr<Event<Vec2>> eventoOnKeep = std::make_shared<Event<Vec2>>();  // each frame while pressed

    // The base with the knob in it, and what is shown instead while the stick is not in use.
    JoystickMobile(TipoJoystick type, SceneObject& graficaJoystick, SceneObject& manopola,
                   SceneObject* inactiveJoystick);

    void SetInteractable(bool interactable);
    bool IsInteractable() const { return interactable_; }
    void SetJoystickActive(bool isActive);
    void CancellaTocco();  // ends a press without an event
    void AttivaInterazione() { SetInteractable(true); }
    void DisattivaInterazione() { SetInteractable(false); }
    // Show and hide the base; the last two also switch the input on and off.
    void Appari(std::function<void()> callback = {});
    void Scompari(std::function<void()> callback = {});
    void AttivaCompletamente();
    void DisattivaCompletamente();
    // Both are limited to length 1.
    void SetDirezione(Vec2 direction);
    void SetDirezioneRaw(Vec2 direction);

    bool TakesPresses() const override { return interactable_ && isActive_; }
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnStart() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDeactivated() override;

private:
    void Step(float seconds);
    void MoveKnob(Vec2 to, float speed);
    void FollowFinger();

    TipoJoystick type_;
    Ref<SceneObject> base_, knob_, placeholder_;
    PointerEvent press_;
    bool interactable_ = true, isActive_ = true, hasDragged_ = false;
};

// The place is that of the area which can be touched.
JoystickMobile& AddJoystick(SceneObject& parent, const Place& place,
                            JoystickMobile::TipoJoystick type = JoystickMobile::TipoJoystick::Statico);

}  // namespace lumidor
