/*
 * Both kinds fill the list's shared stroke buffer with points, half widths and packed colours,
 * then pass it to DrawStroke. A line takes its points as given; a trail gathers the object's
 * positions after each frame and drops the old ones.
 */
#include "platform/draw/line.h"

#include "platform/draw/draw_list.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {

Rect Line::Bounds() const
{
    if (points.empty()) return {};
    Rect all{points[0], points[0]};
    for (Vec2 p : points) {
        all.min = {std::min(all.min.x, p.x), std::min(all.min.y, p.y)};
        all.max = {std::max(all.max.x, p.x), std::max(all.max.y, p.y)};
    }
    // Half the greater width on each side.
    return all.Grown(std::max(width, endWidth) / 2);
}

void Line::Draw(DrawList& list)
{
    float whole = 0, done = 0;
    for (std::size_t i = 1; i < points.size(); ++i) whole += Distance(points[i - 1], points[i]);
    float last = endWidth > 0 ? endWidth : width;
    Color from = Shown(), to = fades ? endTint.In(list.dark) : from;
    if (fades) to.a *= alpha;
    list.stroke.clear();
    for (std::size_t i = 0; i < points.size(); ++i) {
        if (i > 0) done += Distance(points[i - 1], points[i]);
        // By distance, not by index: for points at 0, 10 and 40 the second gets 0.25. It stays 0
        // when all points coincide.
        float share = whole > 0 ? done / whole : 0;
        list.stroke.push_back({points[i], Lerp(width, last, share) / 2, list.Pack(from.Mixed(to, share))});
    }
    DrawStroke(list, list.stroke, closed, round ? StrokeEnds::Round : StrokeEnds::Flat);
}

void Trail::OnActivated()
{
    // Else a trail would lead from where the object was last active.
    Clear();
}

void Trail::OnLateFrame()
{
    double now = Time::Now();
    std::erase_if(points_, [&](auto& point) { return now - point.time > seconds; });
    if (!emitting) return;
    Vec2 here = object.Position().xy();
    if (points_.empty() || points_.back().world != here)
        points_.push_back({here, now});
    else
        points_.back().time = now;
}

void Trail::Draw(DrawList& list)
{
    if (points_.size() < 2) return;
    // Read before the transform is replaced below, which would lose the object's scale.
    float scale = list.world.x.Length();
    std::uint32_t color = list.Pack(Shown());
    list.stroke.clear();
    for (auto& point : points_) {
        // Halfway through its time a point has half the width.
        float left = 1 - float(Time::Now() - point.time) / seconds;
        list.stroke.push_back({point.world, std::max(0.01f, left) * width * scale / 2, color});
    }
    Transform still;  // the points lie in the world, wherever the object has gone
    still.origin.z = list.world.origin.z;
    list.world = still;
    DrawStroke(list, list.stroke, false, StrokeEnds::Round);
}

}  // namespace lumidor
