#include "ui/toolbox/touch_markers.h"

#include "foundation/toolbox/vectors.h"
#include "framework/transition.h"
#include "platform/base/palette.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/touch.h"

namespace lumidor {

namespace {

constexpr Vec2 handSize{133, 180}, fingertip{0.5f, 0.97f};
constexpr float discSize = 130;

SceneObject& AddMarker(SceneObject& parent, const char* name, Vec2 size, Vec2 pivot)
{
    auto& marker = parent.Add(name, {.size = size, .pivot = pivot, .active = false});
    marker.With<WTransition>(Looks::Fade(0.1f));
    return marker;
}

}  // namespace

VisualizzatoreTocchi::VisualizzatoreTocchi(int numeroDitaMassime)
{
    auto& hand = AddMarker(object, "Hand", handSize, fingertip);
    hand.With<Image>("finger");
    hand_.object = hand;
    for (int i = 0; i < numeroDitaMassime; ++i) {
        auto& disc = AddMarker(object, "Disc", {discSize, discSize}, {0.5f, 0.5f});
        disc.With<Shape>(Palette::softInk, discSize / 2).alpha = 0.4f;
        discs_.push_back({disc});
    }
}

void VisualizzatoreTocchi::OnFrame()
{
    std::vector<Vec2> fingers;
    for (auto& touch : Input::Touches())
        if (!touch.IsOver()) fingers.push_back(touch.position);

    hand_.Show(fingers.size() == 1);
    if (hand_.isShown) Place(hand_, fingers[0]);
    for (std::size_t i = 0; i < discs_.size(); ++i) {
        discs_[i].Show(fingers.size() > 1 && i < fingers.size());
        if (discs_[i].isShown) Place(discs_[i], fingers[i]);
    }
}

void VisualizzatoreTocchi::Place(Marker& marker, Vec2 screen) const
{
    marker.object->SetAt(object.FindAbove<Canvas>()->FromScreen(screen));
    if (!targetDito || &marker != &hand_) return;
    marker.object->SetTurn(GetRotation((targetDito->Position() - marker.object->Position()).xy()));
}

void VisualizzatoreTocchi::Marker::Show(bool show)
{
    if (std::exchange(isShown, show) == show) return;
    if (show)
        Appear(object);
    else
        Disappear(object);
}

}  // namespace lumidor
