#include "ui/toolbox/joystick.h"

#include <algorithm>
#include <utility>

#include "framework/toolbox/vespin_framework.h"
#include "framework/transition.h"
#include "platform/base/palette.h"
#include "platform/draw/shape.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"
#include "platform/widgets/local_point.h"

namespace lumidor {

namespace {

constexpr float baseSize = 300, knobSize = 130;

Vec2 Shortened(Vec2 v, float longest)
{
    return v.Length() > longest ? v.Normalized() * longest : v;
}

// Holds the event while it runs: a listener may give the stick another one.
template<class... Args>
void Raise(std::shared_ptr<Event<Args...>> event, Args... args)
{
    if (event) (*event)(args...);
}

}  // namespace

JoystickMobile::JoystickMobile(TipoJoystick type, SceneObject& graficaJoystick, SceneObject& manopola,
                               SceneObject* inactiveJoystick)
    : type_(type), base_(graficaJoystick), knob_(manopola), placeholder_(inactiveJoystick)
{}

void JoystickMobile::OnStart()
{
    if (type_ == TipoJoystick::Dinamico) base_->SetActive(false);
}

void JoystickMobile::SetInteractable(bool interactable)
{
    interactable_ = interactable;
    if (!interactable) CancellaTocco();
}

void JoystickMobile::SetJoystickActive(bool isActive)
{
    isActive_ = isActive;
    CancellaTocco();
    base_->SetActive(isActive && type_ == TipoJoystick::Statico);
    if (placeholder_) placeholder_->SetActive(!isActive);
}

void JoystickMobile::Appari(std::function<void()> callback)
{
    Appear(base_, std::move(callback));
}

void JoystickMobile::Scompari(std::function<void()> callback)
{
    Disappear(base_, std::move(callback));
}

void JoystickMobile::AttivaCompletamente()
{
    SetInteractable(true);
    if (type_ == TipoJoystick::Statico) Appari();
}

void JoystickMobile::DisattivaCompletamente()
{
    SetInteractable(false);
    Scompari();
}

void JoystickMobile::SetDirezione(Vec2 direction)
{
    direzione = Shortened(direction, 1);
}

void JoystickMobile::SetDirezioneRaw(Vec2 direction)
{
    direzioneRaw = Shortened(direction, 1);
}

void JoystickMobile::OnPointerDown(const PointerEvent& event)
{
    if (!TakesPresses()) return;
    press_ = event;
    isPremuto = true;
    hasDragged_ = false;
    if (type_ == TipoJoystick::Dinamico) {
        base_->SetLocalPosition(LocalPoint(object, event));
        knob_->SetAt({});
        Appear(base_);
    }
    FollowFinger();
    Raise(eventoOnPress);
}

void JoystickMobile::OnPointerUp(const PointerEvent&)
{
    if (!isPremuto) return;
    Raise(eventoOnRelease);
    CancellaTocco();
}

void JoystickMobile::CancellaTocco()
{
    direzione = {};
    tempoPressione = 0;
    if (std::exchange(isPremuto, false) && type_ == TipoJoystick::Dinamico) Disappear(base_);
}

void JoystickMobile::OnDeactivated()
{
    CancellaTocco();
    // At once: its transition ends with the object, and would leave the base standing.
    if (type_ == TipoJoystick::Dinamico && base_) base_->SetActive(false);
}

void JoystickMobile::OnFrame()
{
    if (!onPhysicsStep) Step(Time::Delta());
}

void JoystickMobile::OnPhysicsStep()
{
    if (onPhysicsStep) Step(Time::physicsStep);
}

void JoystickMobile::Step(float seconds)
{
    if (!isPremuto) return MoveKnob(direzione * distanzaMassima, velocitaRitorno);
    tempoPressione += seconds;
    direzioneRaw = distanzaMassima > 0 ? knob_->At().xy() / distanzaMassima : Vec2{};
    FollowFinger();

    float travel = direzioneRaw.Length();
    isInDeadzone = travel < deadzone;
    direzione = isInDeadzone ? Vec2{}
                             : direzioneRaw.Normalized() *
                                   curvaSensibilita.At(VespinFramework::Remap(travel, deadzone, 1, 0, 1));
    if (!isInDeadzone && !std::exchange(hasDragged_, true)) Raise(eventoOnBeginDrag, direzione);
    if (isPremuto) Raise(eventoOnKeep, direzione);
}

void JoystickMobile::FollowFinger()
{
    if (auto* finger = Input::Find(press_.finger)) press_.position = finger->position;
    MoveKnob(LocalPoint(*base_, press_), velocitaLerp);
}

void JoystickMobile::MoveKnob(Vec2 to, float speed)
{
    float share = std::min(speed * Time::UnscaledDelta(), 1.f);
    knob_->SetAt(Lerp(knob_->At().xy(), Shortened(to, distanzaMassima), share));
}

JoystickMobile& AddJoystick(SceneObject& parent, const Place& place, JoystickMobile::TipoJoystick type)
{
    auto& area = parent.Add("Joystick", place);
    auto& placeholder = area.Add("Inactive", {.size = {baseSize, baseSize}, .active = false});
    placeholder.With<Shape>(Palette::quiet, baseSize / 2);
    auto& base = area.Add("Base", {.size = {baseSize, baseSize}});
    base.With<Shape>(Palette::quiet, baseSize / 2);
    base.With<WTransition>(Looks::Fade());
    auto& knob = base.Add("Knob", {.size = {knobSize, knobSize}});
    knob.With<Shape>(Palette::card, knobSize / 2, 8);
    auto& stick = area.With<JoystickMobile>(type, base, knob, &placeholder);
    stick.distanzaMassima = (baseSize - knobSize) / 2;
    return stick;
}

}  // namespace lumidor
