#include "games/party/table_tennis/finger_track.h"

namespace lumidor::table_tennis {
namespace {

// A swing is measured over two sixtieths of a second: a mouse may report less often than frames are drawn.
constexpr double swingSeconds = 2 / 60.;

}  // namespace

void FingerTrack::Note(double time, std::optional<Vec3> position)
{
    if (!position) return samples_.clear();
    // Keeps a little more than the next steps will look back.
    while (samples_.size() > 1 && samples_[1].time < samples_.back().time - 2 * swingSeconds)
        samples_.erase(samples_.begin());
    samples_.push_back({time, *position});
}

std::optional<Grip> FingerTrack::GripAt(double time) const
{
    if (samples_.empty()) return {};
    Vec3 position = PositionAt(time);
    return Grip{position, (position - PositionAt(time - swingSeconds)) / 2};
}

Vec3 FingerTrack::PositionAt(double time) const
{
    auto next = std::ranges::upper_bound(samples_, time, {}, &Sample::time);
    if (next == samples_.begin()) return next->position;
    auto& last = next[-1];
    if (next == samples_.end()) return last.position;
    return Lerp(last.position, next->position, float((time - last.time) / (next->time - last.time)));
}

}  // namespace lumidor::table_tennis
