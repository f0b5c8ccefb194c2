/*
 * Draws the sequencer's points and converts places between screen, world and the line's own space.
 * The points stay in the world and are made local only in Draw, so a line whose object has moved
 * needs another Draw.
 */
#include "ui/touch/line_sequencer.h"

#include "platform/draw/canvas.h"
#include "platform/draw/line.h"
#include "platform/scene/object.h"

namespace lumidor {

SequencerLine::SequencerLine(Tint tint, float thickness) : line_(object.With<Line>(tint, thickness)) {}

void SequencerLine::SetLineThickness(float thickness)
{
    line_.width = thickness;
}

void SequencerLine::SetLineColour(Tint colour)
{
    line_.tint = colour;
}

Vec2 SequencerLine::AdjustPoint(Vec2 world) const
{
    return object.ToLocal(Vec3(world, object.Position().z)).xy();
}

void SequencerLine::Draw(std::size_t pointCount)
{
    line_.points.clear();
    // Taking more points than exist would be undefined, so a count of 5 with 3 points draws 3.
    for (auto& point : std::span(points).first(std::min(pointCount, points.size())))
        line_.points.push_back(AdjustPoint(point));
}

Vec2 SequencerLine::GetWorldPos(Vec2 screen) const
{
    auto* canvas = object.FindAbove<Canvas>();
    auto* camera = canvas ? canvas->View() : Camera::Main();
    return camera->ScreenToWorld(screen, object.Position().z).xy();
}

float SequencerLine::CanvasScale() const
{
    auto* canvas = object.FindAbove<Canvas>();
    return canvas ? canvas->UnitsPerPixel() : 1;
}

}  // namespace lumidor
