/*
 * Draws a face from a disc, two eyes, two brows and a mouth. The constructor makes the parts once,
 * and SetMood then only changes the lines. Lengths are written for a radius of 76 and scaled by
 * unit_.
 */
#include "shell/menu/difficulty_face.h"

#include <algorithm>

#include "platform/base/palette.h"
#include "platform/draw/line.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

constexpr float eyeX = 28, eyeY = 18, eyeRadius = 10;

// Through a bend at the control point.
std::vector<Vec2> Arc(Vec2 from, Vec2 control, Vec2 to)
{
    constexpr int steps = 12;
    std::vector<Vec2> points;
    for (int i = 0; i <= steps; ++i) {
        float t = float(i) / steps;
        // The curve goes only halfway to the control point: its middle lies midway between that
        // and the middle of the ends. Twelve steps give 13 points.
        points.push_back(Lerp(Lerp(from, control, t), Lerp(control, to, t), t));
    }
    return points;
}

}  // namespace

DifficultyFace::DifficultyFace(float radius) : unit_(radius / 76)
{
    disc_ = object.With<Shape>(Palette::honey, radius);
    for (int side : {-1, 1}) {
        Vec2 eye = Vec2{float(side) * eyeX, eyeY} * unit_;
        object.Add("Eye", {.at = eye, .size = Vec2{2, 2} * eyeRadius * unit_})
            .With<Shape>(Palette::white, eyeRadius * unit_);
        brows_[side > 0] = object.Add("Brow").With<Line>(Palette::white, 9 * unit_);
    }
    mouth_ = object.Add("Mouth").With<Line>(Palette::white, 11 * unit_);
    SetMood(1);
}

void DifficultyFace::SetMood(float mood)
{
    // Mood 0 smiles, 1 is straight and 2 frowns; anger starts above 2 and is full at 3.
    float smile = std::clamp(1 - mood, -1.f, 1.f), anger = std::clamp(mood - 2, 0.f, 1.f);
    float corners = -24 + 8 * smile;
    // At mood 0 the corners are at -16 and the control at -46, so the middle sags to -31.
    mouth_->points =
        Arc(Vec2{-32, corners} * unit_, Vec2{0, corners - 30 * smile} * unit_, Vec2{32, corners} * unit_);
    for (int side : {-1, 1}) {
        auto& brow = *brows_[side > 0];
        float x = float(side);
        // Full anger lifts the outer end to 46 and lowers the inner one to 30.
        brow.points = {Vec2{x * 44, 34 + 12 * anger} * unit_, Vec2{x * 14, 34 - 4 * anger} * unit_};
        brow.alpha = anger;
    }
}

}  // namespace lumidor
