/*
 * Draws the pitch, the goals, the discs and the ball out of simple shapes. Sizes are given in
 * canvas pixels under parents scaled by pixel, so the measures from pitch.h are divided by it
 * first. The pitch and goals are built once, and DrawGoal returns the net for later colouring.
 * DiscView and BallView work on after that: in each late frame they turn their upright part
 * against the body's rotation, so that shadows and edges stay below the piece.
 */
#include "games/arcade/disc_soccer/pitch_view.h"

#include <algorithm>
#include <cmath>

#include "framework/tween/tween.h"
#include "games/arcade/shared/rolling.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/line.h"
#include "platform/draw/particles.h"
#include "platform/draw/solid.h"
#include "platform/scene/time.h"

namespace lumidor::disc_soccer {
namespace {

constexpr Tint grass = Palette::Pair(0x6FC4A3, 0x2C5F54), mownGrass = Palette::Pair(0x63BA98, 0x28574D);
constexpr Tint chalk = Palette::Pair(0xF1F9F6, 0x75958E), posts = Palette::Pair(0xFFFFFF, 0xD9DCE6);
constexpr Tint shadow = Color{0, 0, 0, 0.16f};

// Everything is drawn in canvas pixels.
constexpr Vec2 half = halfPitch / pixel;
constexpr float corner = cornerRadius / pixel, chalkWidth = 8;
constexpr double secondsOfPulse = 4;

Shape& AddBox(SceneObject& parent, const char* name, Vec2 at, Vec2 size, Tint tint, float radius = 0)
{
    return parent.Add(name, {.at = at, .size = size}).With<Shape>(tint, radius);
}

void DrawStripes(SceneObject& pitch)
{
    constexpr int stripes = 9;  // odd, so that no mown one lies in the round corners
    // A stripe is 1440 / 9 = 160 high. The first mown one spans 400 to 560 above the centre, well
    // short of the corners, which begin at 664.
    constexpr float height = 2 * half.y / stripes;
    for (int i = 1; i < stripes; i += 2)
        AddBox(pitch, "Stripe", {0, half.y - (float(i) + 0.5f) * height}, {2 * half.x, height}, mownGrass);
}

void DrawPenaltyArea(SceneObject& pitch, float side)
{
    constexpr float halfWidth = 250, depth = 206, radius = 40;
    auto& line = pitch.Add("Penalty area").With<Line>(chalk, chalkWidth);
    line.round = false;
    line.points.push_back({-halfWidth, side * half.y});
    for (float end : {-1.f, 1.f})
        for (float degrees = 0; degrees <= 90; degrees += 15) {
            // The shape is worked out for the upper end and mirrored by side. The left arc runs
            // from (-250, 554) to (-210, 514), the right one from (210, 514) to (250, 554), so the
            // points join into one line from goal line to goal line.
            Vec2 centre{end * (halfWidth - radius), half.y - depth + radius};
            Vec2 point = centre + Vec2{radius, 0}.Rotated(degrees + (end < 0 ? 180 : 270));
            line.points.push_back(point * Vec2{1, side});
        }
    line.points.push_back({halfWidth, side * half.y});
}

}  // namespace

Shape& AddCircle(SceneObject& parent, const char* name, float radius, Tint tint)
{
    // A box whose corner radius is half its side is a circle.
    return AddBox(parent, name, {}, {2 * radius, 2 * radius}, tint, radius);
}

void DrawPitch(SceneObject& world)
{
    auto& pitch = world.Add("Pitch", {.scale = pixel});
    // The shadow stays outside the field's SortingGroup, since its order has to place it below the
    // goals and not just below the grass.
    AddBox(pitch, "Shadow", {0, -12}, half * 2, shadow, corner).order = GoalOrder - 1;
    auto& field = pitch.Add("Field");
    field.With<SortingGroup>(PitchOrder);
    AddBox(field, "Grass", {}, half * 2, grass, corner);
    DrawStripes(field);
    AddBox(field, "Halfway line", {}, {2 * half.x, chalkWidth}, chalk);
    AddCircle(field, "Centre circle", 154, chalk).outline = chalkWidth;
    for (float side : {-1.f, 1.f}) DrawPenaltyArea(field, side);
}

// The pitch covers its inner half.
Shape& DrawGoal(SceneObject& world, bool isBottom)
{
    // Twice the half width and twice the depth give 328 by 176 pixels, centred on the goal line.
    constexpr Vec2 size = Vec2{halfGoalWidth, goalDepth} * (2 / pixel);
    constexpr float post = 16, mesh = size.x / 9;
    constexpr Tint cord = Color{1, 1, 1, 0.6f};
    auto& goal = world.Add("Goal", {.at = {0, isBottom ? -halfPitch.y : halfPitch.y}, .scale = pixel});
    goal.With<SortingGroup>(GoalOrder);
    auto& frame = AddBox(goal, "Frame", {}, size + Vec2{2, 2} * post, posts, 30);
    frame.edge = 12;
    frame.edgeTint = shadow;
    auto& net = AddBox(goal, "Net", {}, size, posts, 18);
    // The cords stand 328 / 9 = 36.4 apart, which makes eight between the posts. The 1 taken off
    // the limit keeps rounding from adding a ninth on the frame.
    for (float x = mesh - size.x / 2; x < size.x / 2 - 1; x += mesh)
        AddBox(goal, "Cord", {x, 0}, {4, size.y}, cord);
    for (float y : {-60.f, -28.f, 28.f, 60.f}) AddBox(goal, "Cord", {0, y}, {size.x, 4}, cord);
    // Only the net is handed out, so a change of colour leaves the frame and the cords as they
    // are.
    return net;
}

Tint NetTint(Tint side)
{
    // The net takes a pale shade of the side's colour in the light scheme and a darkened one in
    // the dark scheme.
    return {side.light.Mixed({1, 1, 1}, 0.62f), side.dark.Mixed({0, 0, 0}, 0.35f)};
}

// --- discs ------------------------------------------------------------------------------------------

DiscView::DiscView(Player side)
{
    constexpr float radius = discRadius / pixel;
    object.With<SortingGroup>(DiscOrder);
    upright_ = object.Add("Upright", {.scale = pixel});
    highlight_ = AddCircle(*upright_, "Highlight", radius + 18, Color{1, 1, 1, 0.45f}).object;
    highlight_->SetActive(false);
    AddCircle(*upright_, "Shadow", radius, shadow).object.SetAt({0, -9});
    AddCircle(*upright_, "Edge", radius, Color::Hex(0xD9DCE6)).object.SetAt({0, -5});
    AddCircle(*upright_, "Rim", radius, Palette::white);
    face_ = AddCircle(*upright_, "Face", 0.8f * radius, Palette::white);
    // The sign hangs on the disc itself and not on the upright part, so it is what shows the disc
    // spinning.
    object.Add("Sign", {.size = {52, 52}, .scale = pixel})
        .With<Image>(IsBottom(side) ? "signs/star" : "signs/ring", Palette::white);
}

void DiscView::ChangeColor(Tint color, float seconds)
{
    // A disc that already has the colour gets neither the fade nor the burst.
    if (face_->tint == color) return;
    GameTween::Color(*face_, color, seconds);
    Burst swap{.count = 10, .size = 16, .speed = 320, .speedSpread = 60, .gravity = 0, .drag = 3};
    upright_->Add("Swap").With<Particles>(swap, color).endsObject = true;
}

void DiscView::SetHighlight(bool isOn)
{
    highlight_->SetActive(isOn);
    // Each call starts the pulse afresh, as its strength is counted from this moment.
    highlightedAt_ = Time::Now();
}

void DiscView::OnLateFrame()
{
    upright_->SetTurn(-object.Turn());
    if (!highlight_->IsActiveSelf()) return;
    // The swing starts at up to 5% and fades to nothing within four seconds. After two, the
    // strength is 0.5 and the scale 1 + 0.05 * 0.5 * sin(10) = 0.986. From then on the clamp holds
    // the size at 1.
    double seconds = Time::Now() - highlightedAt_, strength = std::max(0.0, 1 - seconds / secondsOfPulse);
    highlight_->SetScale(float(1 + 0.05 * strength * std::sin(5 * seconds)));
}

// --- the ball ---------------------------------------------------------------------------------------

BallView::BallView()
{
    constexpr float radius = ballRadius / pixel;
    upright_ = object.Add("Upright", {.scale = pixel});
    auto& below = AddCircle(*upright_, "Shadow", radius, shadow);
    below.object.SetAt({0, -8});
    // The ball has no SortingGroup, so its parts are ordered one by one among everything else: the
    // shadow level with the trail, then the model, then the rim.
    below.order = TrailOrder;
    ball3D_ = upright_->Add("Model", {.size = {2 * radius, 2 * radius}});
    ball3D_->With<Solid>(Mesh::Ball(), Palette::white, std::vector<std::string>{"disc_soccer/patches"})
        .order = BallOrder;
    auto& rim = AddCircle(*upright_, "Rim", radius + 1, Palette::darkInk);
    rim.outline = 4;
    rim.order = BallOrder + 1;
}

void BallView::OnLateFrame()
{
    upright_->SetTurn(-object.Turn());
    // The exchange stores the new position and yields the old one, so the model rolls by just the
    // way covered since the last frame. Turning the parent upright first keeps the body's spin out
    // of the roll.
    arcade::RollModel(*ball3D_, object.At().xy() - std::exchange(rolledTo_, object.At().xy()), ballRadius);
}

}  // namespace lumidor::disc_soccer
