/*
 * Draws a round of snake from lines, shapes and pooled children, all inside a field that is scaled
 * as a whole. LayOut builds the ground for a given size and must come before Show. Show places the
 * head first, because the body line starts at the head's position. The effects also play where the
 * head was last put, so they have to follow the call that moves it.
 */
#include "games/arcade/snake/board_view.h"

#include <span>

#include "framework/tween/tween.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::snake {
namespace {

constexpr float cell = 74, bodyWidth = 54, rim = 20;
constexpr float touching = 11;  // from the middle of its cell, the head touches what is on the next one
constexpr Tint ground = Palette::Pair(0xDDEFEA, 0x36525A), shade = Palette::Pair(0xC0D0CC, 0x1F2C35);
constexpr Tint skin = Palette::Pair(0x2B8C74, 0x35A385), spot = Palette::Pair(0x62C4A7, 0x7AD3B8);

Particles& AddEffect(SceneObject& parent, Burst burst)
{
    auto& particles = parent.Add("Effect").With<Particles>(std::move(burst));
    particles.playsAtOnce = false;
    return particles;
}

void AddApple(SceneObject& parent)
{
    parent.Add("Food", {.size = {116, 116}}).With<Image>("snake/apple");
}

void AddSpot(SceneObject& parent)
{
    parent.Add("Spot", {.size = {20, 20}}).With<Shape>(spot, 10.f);
}

// Puts one child on each of the cells. Children are made when needed and kept for later.
void PutOnCells(SceneObject& parent, std::span<const Vec2i> cells, void (*addChild)(SceneObject&))
{
    while (parent.Children().size() < cells.size()) addChild(parent);
    // Children beyond the last cell are switched off, not deleted, and their index never reaches
    // into cells. With three children and two cells, the third is hidden until it is needed again.
    for (int i = 0; auto* child : parent.Children()) {
        child->SetActive(i < std::ssize(cells));
        if (child->IsActiveSelf()) child->SetAt(cells[i] * cell);
        ++i;
    }
}

}  // namespace

// Members are initialised in the order of their declaration, so field_ and snakeParent_ must stay
// declared before what is added to them.
BoardView::BoardView()
    : field_(object.Add("Field")),
      grid_(field_.Add("Grid")),
      food_(field_.Add("AllFood")),
      snakeParent_(field_.Add("Body")),
      shadow_(snakeParent_.Add("Shadow", {.at = {0, -8}}).With<Line>(shade, bodyWidth)),
      tailShadow_(snakeParent_.Add("TailShadow", {.at = {0, -8}}).With<Line>(shade, bodyWidth)),
      body_(snakeParent_.Add("Segments").With<Line>(skin, bodyWidth)),
      tail_(snakeParent_.Add("Tail").With<Line>(skin, bodyWidth)),
      spots_(snakeParent_.Add("Spots")),
      head_(snakeParent_.Add("Head", {.size = {184, 100}})),
      eatEffect_(AddEffect(field_, {.tints = {Palette::coral, Palette::honey}, .speed = 300, .gravity = 0})),
      crashEffect_(AddEffect(field_, {.picture = "star", .tints = {Palette::honey}, .size = 44}))
{
    // The tail narrows from 54 where it joins the body to 30 at its tip.
    tail_.endWidth = tailShadow_.endWidth = 30;
    head_.With<Image>("snake/head");
}

void BoardView::LayOut(Vec2i halfExtents)
{
    if (halfExtents == halfExtents_) return;
    halfExtents_ = halfExtents;
    // Cells run from -half to half on each axis, with the middle one at the origin. Half extents
    // of 3 and 8 make 7 by 17 cells and a field of 558 by 1298, rim included.
    field_.SetSize((halfExtents * 2 + Vec2i{1, 1}) * cell + Vec2{2 * rim, 2 * rim});
    // Fits the new size at once, so it isn't drawn with the old scale until the next frame.
    OnFrame();

    grid_.DeleteAllChildren();
    grid_.Add("Walls", {.size = field_.Size()}).With<Shape>(Palette::card, 40.f, 12.f);
    for (int y = -halfExtents.y; y <= halfExtents.y; ++y)
        for (int x = -halfExtents.x; x <= halfExtents.x; ++x)
            grid_.Add("Cell", {.at = Vec2i{x, y} * cell, .size = {cell - 4, cell - 4}})
                .With<Shape>(ground, 12.f);
}

void BoardView::OnFrame()
{
    // The smaller ratio wins: a field of 558 by 1298 in an object of 1000 by 1560 is scaled by
    // 1.20, not by 1.79.
    Vec2 fit = object.Size() / field_.Size();
    field_.SetScale(std::min(fit.x, fit.y));
}

float BoardView::Slide(float progress) const
{
    // The offset from the middle of the cell, negative in its first half. With an amount of 0.65
    // it goes from about -24 to 24, with 1 from -37 to 37, where the next cell begins.
    return smootheningAmount * (progress - 0.5f) * cell;
}

void BoardView::Show(const Round& round, float progress)
{
    Vec2 at = round.Head() * cell + round.direction * Slide(progress);
    // In an outermost cell the head would slide up to 37 towards the wall, but is held at 11,
    // where it touches.
    Vec2 wall = halfExtents_ * cell + Vec2{touching, touching};
    head_.SetAt({std::clamp(at.x, -wall.x, wall.x), std::clamp(at.y, -wall.y, wall.y)});
    head_.SetTurn(std::atan2(float(round.direction.y), float(round.direction.x)) * 180 / pi);
    PutOnCells(food_, round.allFood, AddApple);
    ShowBody(round, progress);
}

void BoardView::ShowCrashed(const Round& round)
{
    Show(round, 0);
    // The head's cell is already the one it ran into. Going back by 74 - 11 = 63 puts it 11 past
    // the middle of the cell before.
    head_.SetAt(round.Head() * cell - round.direction * (cell - touching));
    // Show drew the body up to the head's former place, so the line is made again.
    ShowBody(round, 0);
}

void BoardView::ShowBody(const Round& round, float progress)
{
    std::span<const Vec2i> between;  // all but head and tail
    if (round.Length() > 2) between = std::span(round.segments).subspan(1, round.Length() - 2);
    PutOnCells(spots_, between, AddSpot);

    body_.points = {head_.At().xy()};
    for (Vec2i segment : between) body_.points.push_back(segment * cell);
    shadow_.points = body_.points;

    // Without cells in between, the tail starts at the head itself.
    Vec2 root = body_.points.back(), tip = round.segments.back() * cell;
    // The tip slides towards the root. If the snake is about to grow, its tail keeps this cell in
    // the next step too, so the tip waits at the start of its way and doesn't jump.
    tip += (root - tip).Normalized() * Slide(round.pendingGrows > 0 ? 0 : progress);
    for (auto* part : {&tailShadow_, &tail_}) {
        part->points = {root, tip};
        part->object.SetActive(round.Length() > 1);
    }
}

void BoardView::PlayEat()
{
    eatEffect_.object.SetAt(head_.At());
    eatEffect_.Play();
    GameTween::Punch(head_, 1.25f);
}

void BoardView::PlayCrash()
{
    crashEffect_.object.SetAt(head_.At());
    crashEffect_.Play();
}

}  // namespace lumidor::snake
