/*
 * Draws balloons that carry a basket over a landscape, and lets it sink as they pop. The
 * constructor builds a whole balloon and a hidden scrap for each stage; afterwards the stage
 * methods switch between the two and start short tweens. The number of active balloons is the
 * record of progress: OnFrame counts them anew and moves the flight towards the height that
 * follows from it. ShowStages also ends a flight into the distance, so a new word has to begin
 * with it.
 */
#include "games/words/hangman/drawing.h"

#include <algorithm>
#include <cmath>

#include "framework/tween/tween.h"
#include "games/words/hangman/round.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/line.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor::hangman {
namespace {

constexpr Tint sky = Palette::Pair(0xD9E5F9, 0x2C3B5B), cloud = Palette::Pair(0xF4F7FD, 0x414F6B),
               hill = Palette::Pair(0x7FC1B9, 0x317472), cord = Palette::Pair(0x798094, 0x999FAA),
               rose = Color::Hex(0xD8437E);

// The flight is measured in canvas pixels from the knot in which the strings meet.
constexpr float aboveKnot = 364, belowKnot = 262, groundLine = 16;
// The scale is room / 700 up to this limit, which a room of 910 pixels reaches. At 700 the scale
// is 1: the knot rests at 16 + 262 = 278 when landed and at 700 - 364 = 336 when aloft.
constexpr float largestScale = 1.3f;  // on a tall screen
// Of seven balloons two are left after the fifth pop, and from then on the fox looks worried.
constexpr int fewBalloons = 2;
constexpr float secondsToFlyOn = 2, farAwayScale = 0.2f, farAwayX = 190, farAwayBelowTop = 130;
// With a sinkRate of 4 a gap in height shrinks to e^-4, about 2 percent, within a second. swayRate
// is in radians per second, so in full wind one swing takes about 4.8 seconds.
constexpr float sinkRate = 4, swayRate = 1.3f, swayDegrees = 1.2f, secondsOfWind = 12;

struct Balloon {
    // Both are measured from the knot, y upwards: the middle of the skin, and the loose end of the
    // string once the balloon has popped.
    Vec2 at, scrapAt;
    Tint tint;
};
// In the order in which they pop: the outer ones first, and each in front of the later ones.
constexpr Balloon balloons[numStages] = {
    {{210, 158}, {140, -52}, Palette::azure}, {{-210, 158}, {-156, -84}, Palette::leaf},
    {{58, 132}, {196, -120}, rose},           {{-58, 132}, {-212, -140}, Palette::teal},
    {{114, 244}, {250, -70}, Palette::plum},  {{-114, 244}, {-262, -60}, Palette::honey},
    {{0, 270}, {296, -150}, Palette::coral},
};

constexpr Place clouds[] = {
    {.at = {140, -66}, .scale = 0.8f, .anchor = Anchors::TopLeft},
    {.at = {-165, -58}, .scale = 0.7f, .anchor = Anchors::TopRight},
    {.at = {126, 280}, .anchor = Anchors::BottomLeft},
    {.at = {-158, 244}, .scale = 1.2f, .anchor = Anchors::BottomRight},
};

// A cubic Bézier curve that begins at the knot.
void AddString(SceneObject& parent, Vec2 first, Vec2 second, Vec2 end)
{
    constexpr int steps = 16;
    auto& line = parent.Add("String").With<Line>(cord, 5.f);
    for (int step = 0; step <= steps; ++step) {
        float t = float(step) / steps, rest = 1 - t;
        // The knot is the origin, so the term of the curve's start point drops out. Halfway, first
        // and second weigh 0.375 each and end 0.125.
        line.points.push_back(first * (3 * rest * rest * t) + second * (3 * rest * t * t) +
                              end * (t * t * t));
    }
}

SceneObject& AddBalloon(SceneObject& flight, const Balloon& balloon)
{
    auto& whole = flight.Add("Balloon");
    // The string ends 78 below the balloon's middle and sags 16 below a straight line. For the
    // balloon at {210, 158} the neck is {210, 80} and sag {105, 24}, which gives the control
    // points {73.5, 16.8} and {136.5, 31.2}.
    Vec2 neck = balloon.at - Vec2{0, 78}, sag = neck * 0.5f - Vec2{0, 16};
    AddString(whole, sag * 0.7f, sag * 1.3f, neck);
    whole.Add("Skin", {.at = balloon.at}).With<Image>("hangman/balloon", balloon.tint);
    whole.Add("Shine", {.at = balloon.at + Vec2{-22, 30}}).With<Image>("hangman/shine");
    return whole;
}

SceneObject& AddScrap(SceneObject& flight, const Balloon& balloon)
{
    auto& popped = flight.Add("Popped", {.active = false});
    Vec2 end = balloon.scrapAt;
    // Both control points lie above the knot and the end below it, so the loose string first rises
    // and then falls over to its side.
    AddString(popped, {0.4f * end.x, 34}, {end.x, 20}, end);
    popped.Add("Scrap", {.at = end - Vec2{0, 21}}).With<Image>("hangman/scrap", balloon.tint);
    return popped;
}

void AddLandscape(SceneObject& panel)
{
    panel.With<Shape>(sky, 56.f, 10.f).edgeTint = Palette::Pair(0xDEDBD5, 0x12141D);
    for (auto& place : clouds) panel.Add("Cloud", place).With<Image>("hangman/cloud", cloud);
    auto& ground = panel.Add("Hill", {.size = {0, 70}, .anchor = Anchors::FillBottom, .pivot = {0.5f, 0}})
                       .With<Image>("hangman/hill", hill);
    ground.fit = Image::Fit::Slices;
    // The 56 matches the one given to the panel's Shape; change them together, or the hill no
    // longer fits the corners.
    ground.slice = {56, 35};  // the panel's corners
}

void BuildPop(SceneObject& effect)
{
    effect.With<Particles>(
        Burst{.count = 14, .picture = "dot", .seconds = 0.45f, .size = 20, .speed = 520, .area = {70, 80}});
}

}  // namespace

Drawing::Drawing() : stages_(numStages), pops_(*this, BuildPop)
{
    AddLandscape(object);
    flight_ = object.Add("Flight", {.anchor = Anchors::Bottom});
    // Runs backwards because later children are drawn in front: balloon 0 has to be added last.
    // The ropes and the fox follow after the loop and so cover the strings.
    for (int i = numStages - 1; i >= 0; --i)
        stages_[i] = {AddBalloon(*flight_, balloons[i]), AddScrap(*flight_, balloons[i])};
    flight_->Add("Ropes").With<Line>(cord, 7.f).points = {{-102, -156}, {0, 0}, {102, -156}};
    auto& fox = flight_->Add("Fox", {.at = {0, -122}});
    fox.With<Image>("hangman/fox");
    worry_ = fox.Add("Worry", {.active = false});
    worry_->With<Image>("hangman/worry");
}

void Drawing::ShowStages(int count)
{
    // Without this the flight of the last word would stay far away. height_ is left alone, so the
    // basket glides to its new height instead of jumping.
    distance_.reset();
    for (int i = 0; i < numStages; ++i) SetStage(i, i >= count, false);
}

void Drawing::ShowStage(int index)
{
    SetStage(index, false, true);
    auto& stage = stages_[index];
    GameTween::Scale(*stage.scrap, 1, 0.3f).SetFrom(0.3f).SetCurve(Ease::BackOut);
    // Balloon and scrap have their own origin at the knot, which is why they scale from there, but
    // the burst needs the place of the skin.
    pops_.PlayEffect({.at = stage.balloon->Child("Skin")->Position(), .autoDestroyAfter = 2},
                     balloons[index].tint);
}

void Drawing::HideStage(int index)
{
    SetStage(index, true, false);
    GameTween::Scale(*stages_[index].balloon, 1, 0.5f).SetFrom(0.1f).SetCurve(Ease::BackOut);
}

void Drawing::FlyOn()
{
    // A value, even 0, starts the flight; OnFrame then counts it up to 1 in two seconds.
    distance_ = 0;
    worry_->SetActive(false);
}

void Drawing::SetStage(int index, bool hasBalloon, bool hasScrap)
{
    stages_[index].balloon->SetActive(hasBalloon);
    stages_[index].scrap->SetActive(hasScrap);
    // Must come after the balloon was switched, since NumBalloons counts the active ones. When
    // ShowStages runs through the stages, its last call settles the matter.
    worry_->SetActive(NumBalloons() <= fewBalloons);
    wind_ = 1;
}

int Drawing::NumBalloons() const
{
    return int(std::ranges::count_if(stages_, [](auto& stage) { return stage.balloon->IsActiveSelf(); }));
}

void Drawing::OnFrame()
{
    // The exponential makes the glide independent of the frame rate: two frames of 0.1 seconds
    // leave the same part of the gap as one of 0.2.
    height_ = Lerp(float(NumBalloons()) / numStages, height_, std::exp(-sinkRate * Time::Delta()));
    wind_ = std::max(0.f, wind_ - Time::Delta() / secondsOfWind);
    // The angle is summed up rather than computed from the time, so a dropping wind slows the
    // swing without a jump.
    swayAngle_ += swayRate * wind_ * Time::Delta();

    float room = object.Size().y, scale = std::min(room / leastHeight, largestScale);
    float landed = groundLine + belowKnot * scale, aloft = room - aboveKnot * scale;
    if (distance_) distance_ = std::min(1.f, *distance_ + Time::Delta() / secondsToFlyOn);
    float away = Ease::InOutSine.At(distance_.value_or(0));
    flight_->SetScale(scale * Lerp(1, farAwayScale, away));
    flight_->SetAt(Lerp(Vec2{0, Lerp(landed, aloft, height_)}, Vec2{farAwayX, room - farAwayBelowTop}, away));
    // Multiplied by the height, so that a landed basket stands upright.
    flight_->SetTurn(swayDegrees * height_ * std::sin(swayAngle_));
}

}  // namespace lumidor::hangman
