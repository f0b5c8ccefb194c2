/*
 * Shows a heading and a row of dots, one for each step of the sequence. Show rebuilds the row on
 * every change, while the flashes only colour or punch the heading.
 */
#include "games/arcade/tone_sequence/progress_view.h"

#include "framework/tween/tween.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::tone_sequence {
namespace {

constexpr Tint accent = Palette::Pair(0x8B5FD3, 0xB195E6);
constexpr float pitch = 56, widest = 940, fade = 0.3f;

}  // namespace

ProgressView::ProgressView()
    : heading_(
          object.Add("Heading", {.at = {0, 44}, .size = {800, 80}})
              .With<LocalizedRichText>("", TextStyle{.size = 60, .tint = accent, .weight = Weight::Bold})),
      dots_(object.Add("Dots", {.at = {0, -44}}))
{}

void ProgressView::Show(const char* heading, int steps, int next)
{
    heading_.Set(heading);
    dots_.DeleteAllChildren();
    // Sixteen dots fit at full size, as 16 * 56 = 896. Twenty would take 1120 and are scaled to
    // 0.84.
    dots_.SetScale(std::min(1.f, widest / (pitch * steps)));
    for (int i = 0; i < steps; ++i) {
        // Dots before next are filled, next itself is larger and outlined, and later ones are
        // pale. With -1 all are small and pale.
        float size = i == next ? 48 : 30;
        auto& dot = dots_.Add("Dot", {.at = {pitch * (i - (steps - 1) / 2.f), 0}, .size = {size, size}});
        dot.With<Shape>(i <= next ? accent : Palette::line, size).outline = i == next ? 9 : 0;
    }
}

void ProgressView::PulseForScore()
{
    GameTween::Punch(heading_.object, 1.2f, 1, 0.75f);
    Flash(Palette::honeyText, 0.45f);
}

void ProgressView::FlashForMistake(const char* heading)
{
    heading_.Set(heading);
    Flash(Palette::coral, 0.9f);
}

void ProgressView::Flash(Tint tint, float backAfter)
{
    GameTween::Color(heading_, tint, fade);
    // The way back must start after the first fade of 0.3 s has ended, so backAfter has to be
    // longer than that.
    GameTween::Color(heading_, accent, fade).SetDelay(backAfter);
}

}  // namespace lumidor::tone_sequence
