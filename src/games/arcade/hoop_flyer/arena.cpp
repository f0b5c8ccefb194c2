/*
 * Builds the space that the ball flies in, and drives its camera, colours and moving walls. The
 * constructor nests the camera in a rig under both shakers, so either shake reaches it. The walls
 * go through a cycle: StartShrinkWalls slides them in after a delay, StayShrink holds them,
 * MoveWallsBack opens them and StopShrink tells the course. Each stage replaces wallStep_, so
 * ResetWalls can break off whichever is pending.
 */
#include "games/arcade/hoop_flyer/arena.h"

#include "platform/draw/shape.h"

namespace lumidor::hoop_flyer {
namespace {

constexpr float wallHeight = 5.6f;  // of the open roof; the floor lies as far below
constexpr float wallDefaultOffsetY = 0;
constexpr float cameraSize = 7.1f, cameraHeight = 0.55f, cameraTargetOffset = 1.9f;
constexpr float backgroundColorTime = 1, wallShade = 0.28f;

struct HoopFlyerBackgroundColor {
    int Score;
    Tint Color;
};
// Scores must rise from row to row, because UpdateBackground searches from the end.
constexpr HoopFlyerBackgroundColor backgroundColors[] = {
    {0, firstSky},
    {30, Palette::Pair(0x3F7FE0, 0x1C3964)},
    {70, Palette::Pair(0x35A385, 0x1D5145)},
    {120, Palette::Pair(0x8B5FD3, 0x3F2D66)},
    {200, Palette::Pair(0xA8508F, 0x552A4B)},
    {300, Palette::Pair(0x4B55A8, 0x262B57)},
    {500, Palette::Pair(0x454A68, 0x22253A)},
};

}  // namespace

Arena::Arena(Camera& camera, SceneObject& ball, WTouchable& sky)
    : camera_(camera),
      swishShaker_(object.Add("SwishShaker").With<Shaker>(Vec3{0.15f, 0.15f})),
      wallShrinkingShaker_(swishShaker_.object.Add("WallShaker").With<Shaker>(Vec3{0.03f, 0.03f})),
      wallFloor_(AddWall("Floor", 0, ball)),
      wallRoof_(AddWall("Roof", 180, ball))
{
    auto& rig = wallShrinkingShaker_.object.Add("Rig", {.at = {0, cameraHeight}});
    cameraController = rig.With<hoops::CameraController>(sky);
    cameraController->SetTarget(0, ball, cameraTargetOffset);
    camera.object.SetParent(rig, Keep::Local);
    camera.size = cameraSize;
    camera.fillsWindow = true;
    // The rig is raised by cameraHeight, so -5.6 - 0.55 = -6.15 in the rig is the floor's -5.6 in
    // the arena.
    landscape_ = rig.With<hoops::Countryside>(firstSky, -wallHeight - cameraHeight, 3.f);
    MoveWalls(wallDefaultOffsetY);
}

// Built as a floor, with the band below the teeth; a turn of 180 makes a roof of the same parts.
SceneObject& Arena::AddWall(const char* name, float turn, SceneObject& ball)
{
    using hoops::Boundary;
    constexpr Tint tint = firstSky.Shaded(wallShade);
    constexpr float toothHeight = 0.38f;
    auto& wall = object.Add(name, {.turn = turn});
    wall.With<Boundary>(ball);
    wall.Add("Band", {.at = {0, -toothHeight}, .size = Boundary::size, .pivot = {0.5f, 1}})
        .With<Shape>(tint, 0.f)
        .order = hoops::Walls;
    for (int i = -Boundary::stepsAside; i <= Boundary::stepsAside; ++i)
        AddPicture(wall, "teeth", hoops::Walls, tint, {float(i) * Boundary::step, -toothHeight / 2});
    return wall;
}

// Takes the last row whose Score has been reached: 75 stops at row 2 (70). Row 0 catches whatever
// is lower.
void Arena::UpdateBackground(std::int64_t score)
{
    int id = int(std::size(backgroundColors)) - 1;
    while (id > 0 && backgroundColors[id].Score > score) --id;
    // Without this, each call would start the fades again.
    if (id == backgroundId_) return;
    backgroundId_ = id;
    Tint sky = backgroundColors[id].Color;
    GameTween::Value(camera_, camera_.background, sky, backgroundColorTime)
        .SetOnUpdate([this](const TweenValue& now) { camera_.background = now; });
    landscape_->FadeTo(sky, backgroundColorTime);
    for (auto* wall : {&wallFloor_, &wallRoof_})
        GameTween::Color(*wall, sky.Shaded(wallShade), backgroundColorTime);
}

// The walls move by the same amount in opposite directions: offset 1 puts the floor at -4.6 and
// the roof at 4.6.
void Arena::MoveWalls(float offset)
{
    wallOffset_ = offset;
    wallFloor_.SetAt({wallFloor_.At().x, offset - wallHeight});
    wallRoof_.SetAt({wallRoof_.At().x, wallHeight - offset});
}

Tween Arena::SlideWalls(float to, float seconds)
{
    // Two tweens must not move the walls at once. The new one starts from the present offset, even
    // in mid-slide.
    wallStep_.Cancel();
    wallStep_ = GameTween::Value(*this, wallOffset_, to, seconds).SetRunOnPhysicsStep();
    return wallStep_.SetOnUpdate([this](float offset) { MoveWalls(offset); });
}

// The shaking starts at once, before the delay is over, and lasts until the walls are in. The
// callbacks hold course by reference, so it must outlive the cycle.
void Arena::StartShrinkWalls(Course& course)
{
    auto& configs = course.configs;
    wallShrinkingShaker_.intensitaCostante = 1;
    SlideWalls(course.Now(configs.ShrinkingWallsAmount), course.Now(configs.ShrinkingWallsTime))
        .SetDelay(course.Now(configs.ShrinkingWallsStartDelay))
        .SetOnComplete([this, &course] { StayShrink(course); });
}

void Arena::StayShrink(Course& course)
{
    StopShaking();
    wallStep_ = GameTween::DelayedCall(
        *this, [this, &course] { MoveWallsBack(course); }, course.Now(course.configs.ShrinkingWallsStayTime));
    wallStep_.SetRunOnPhysicsStep();
}

void Arena::MoveWallsBack(Course& course)
{
    course.OnWallsOpening();
    SlideWalls(wallDefaultOffsetY, course.Now(course.configs.ShrinkingWallsTime))
        .SetOnComplete([this, &course] { StopShrink(course); });
}

// During the delay the offset is still 0, so the cycle ends without a call to the course. With the
// walls out of place they slide back, and the course hears of the opening and of its end.
void Arena::ResetWalls(Course& course)
{
    wallStep_.Cancel();
    StopShaking();
    if (wallOffset_ != wallDefaultOffsetY) MoveWallsBack(course);
}

}  // namespace lumidor::hoop_flyer
