/*
 * Turns a finger's place on the track into a value from 0 to 1 and shows it with the knob and the
 * bar. Presses and drags both go through Follow to SetValue, which limits and rounds the value,
 * redraws, and tells the listeners of a change.
 */
#include "platform/widgets/slider.h"

#include "platform/scene/object.h"
#include "platform/widgets/local_point.h"

namespace lumidor {

void Slider::SetValue(float value, bool tells)
{
    value = value > 0 ? std::min(value, 1.f) : 0;
    // With 5 steps, 0.6 becomes round(2.4) / 4 = 0.5.
    if (steps > 1) value = std::round(value * float(steps - 1)) / float(steps - 1);
    if (value == value_) return;
    value_ = value;
    Show();
    if (tells) onChanged(value);
}

// Tied to the track by their anchors, so that they follow when its size changes.
void Slider::Show()
{
    if (knob) {
        Anchors anchor = knob->Anchor();
        knob->SetAnchor({{value_, anchor.min.y}, {value_, anchor.max.y}});
        knob->SetAt({0, knob->At().y, knob->At().z});
    }
    if (bar) {
        Anchors anchor = bar->Anchor();
        float height = bar->Size().y;
        bar->SetAnchor({{0, anchor.min.y}, {value_, anchor.max.y}});
        bar->SetSize({object.Size().x * value_, height});
        bar->SetAt({0, bar->At().y, bar->At().z});
    }
}

void Slider::OnStart()
{
    Show();
}

void Slider::OnPointerDown(const PointerEvent& event)
{
    if (!interactable) return;
    Follow(event);
    onPressed();
}

void Slider::OnDrag(const PointerEvent& event)
{
    if (interactable) Follow(event);
}

void Slider::OnPointerUp(const PointerEvent&)
{
    if (interactable) onReleased();
}

void Slider::Follow(const PointerEvent& event)
{
    Rect track = object.LocalRect();
    // On a track from -50 to 50, a finger at -25 gives 25 / 100 = 0.25. The lower bound keeps a
    // track without width from dividing by zero.
    SetValue((LocalPoint(object, event).x - track.min.x) / std::max(track.Width(), 1e-6f));
}

}  // namespace lumidor
