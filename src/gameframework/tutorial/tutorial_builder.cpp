/*
 * Turns chained calls into one film on a Timeline: a marker where each page starts, signals for
 * single calls and spans for motions. now_ is the place where the next step goes, and Wait moves
 * it on and stretches the film to fit. Page has to come first, since the other calls add to the
 * last page. The builder's own lambdas run while the film plays, when the builder may be gone, so
 * they capture the area, the finger or the timeline and not `this`.
 */
#include "gameframework/tutorial/tutorial_builder.h"

#include "framework/tween/tween.h"
#include "models/popups/text_height.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/motion/timeline.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr double shortestPage = 3, pauseAtEnd = 1;
constexpr double nearly = 0.01;  // a moment before the next page
constexpr float pressedScale = 0.88f;
constexpr float handLength = 260, captionTop = -336;

// Its tip stands at the place of the object.
SceneObject& AddFinger(SceneObject& area)
{
    auto& finger = area.Add("Finger");
    finger.With<Group>(0.f);
    finger.Add("Hand", {.size = {192, handLength}, .pivot = {0.5f, 0.97f}}).With<Image>("shell/finger");
    return finger;
}

// Near the caption the hand comes from the side that has more room, so that it doesn't cover the words.
void PutFinger(SceneObject& finger, Vec2 at, bool isFromTheLeft)
{
    constexpr float upright = 12, sideways = 120;  // degrees
    // Leans the hand just so far that its length fits between the tip and the caption. At y -76 or
    // higher the share is 0 and it stands at 12 degrees; at y -206 half the length fits, acos(0.5)
    // is 60 degrees, the share is 2/3 and a hand from the right turns to 84.
    float share = std::acos(std::clamp((at.y - captionTop) / handLength, 0.f, 1.f)) / (pi / 2);
    finger.SetAt(at);
    finger.SetEuler({0, 0, std::lerp(upright, isFromTheLeft ? -sideways : sideways, share)});
}

}  // namespace

SceneObject& TutorialBuilder::AddGround(SceneObject& area, Tint tint)
{
    auto& ground = area.Add("Ground", {.at = boardAt, .size = groundSize});
    ground.With<Shape>(tint, 48);
    return ground;
}

TutorialBuilder::TutorialBuilder(SceneObject& area) : area_(area), timeline_(area.With<Timeline>())
{
    area.Add("Headline", {.at = {0, -376}, .size = {880, 80}})
        .With<LocalizedRichText>("", TextStyle{.size = 58, .weight = Weight::Bold});
    auto& text = area.Add("Text", {.at = {0, -470}, .size = {860, 100}});
    text.With<LocalizedRichText>("", TextStyle{.size = 46,
                                               .tint = Palette::softInk,
                                               .vertical = VerticalAlign::Top,
                                               .wraps = true,
                                               .lineHeight = 1.1f});
    text.With<TextHeight>(TextHeight::Lines::Balanced);
    finger_ = AddFinger(area);
}

TutorialBuilder& TutorialBuilder::Page(const std::string& headline, const std::string& text)
{
    auto& film = timeline_.film;
    start_ = now_ = film.seconds;
    film.markers.push_back({start_, headline});
    // Stands in the list ahead of the page's Start calls, which have the same time, so that old
    // tweens are cancelled before the board is set up.
    AddSignal(start_, [&area = area_, finger = finger_, headline, text] {
        GameTween::CancelBelow(area);
        finger->Get<Group>()->alpha = 0;
        area.Child("Headline")->Get<Text>()->Set(headline);
        area.Child("Text")->Get<Text>()->Set(text);
    });
    // The index of the signal added next, which sends the film back to the page's start. Its time
    // is provisional until Wait puts it at the end. An index stays right when more signals are
    // appended.
    goingBack_ = film.signals.size();
    AddSignal(start_, [&timeline = timeline_, start = start_] { timeline.SetTime(start); });
    return Wait(0);
}

TutorialBuilder& TutorialBuilder::Start(std::function<void()> setUp)
{
    AddSignal(start_, std::move(setUp));
    return *this;
}

TutorialBuilder& TutorialBuilder::Call(std::function<void()> action)
{
    AddSignal(now_, std::move(action));
    return *this;
}

void TutorialBuilder::AddSignal(double time, std::function<void()> call)
{
    timeline_.film.signals.push_back({time, std::move(call)});
}

TutorialBuilder& TutorialBuilder::Wait(double seconds)
{
    now_ += seconds;
    auto& film = timeline_.film;
    // A page that starts at 10 and has steps until 11.2 ends at 13, for the shortest page, and
    // goes back at 12.99. With steps until 14 it ends at 15.
    film.seconds = std::max(start_ + shortestPage, now_ + pauseAtEnd);
    film.signals[goingBack_].time = film.seconds - nearly;
    return *this;
}

TutorialBuilder& TutorialBuilder::Play(double seconds, std::function<void(float)> show)
{
    timeline_.film.spans.push_back({now_, now_ + seconds, std::move(show)});
    return Wait(seconds);
}

TutorialBuilder& TutorialBuilder::Press(Vec2 at)
{
    fingerAt_ = pressedAt_ = at;
    // The finger slides in from 50 to the right and 40 below while it fades in, then shrinks. The
    // scale is set to 1 here because a page without a lift leaves it small for the next round.
    // Both parts take 0.45 seconds, so a Call after Press comes when the finger is down.
    Play(0.3, [finger = finger_, at](float share) {
        finger->SetLast();
        PutFinger(*finger, at + Vec2{50, -40} * (1 - Ease::OutCubic.At(share)), at.x > 0);
        finger->SetScale(1);
        finger->Get<Group>()->alpha = share;
    });
    return Play(0.15,
                [finger = finger_](float share) { finger->SetScale(std::lerp(1.f, pressedScale, share)); });
}

TutorialBuilder& TutorialBuilder::MoveTo(Vec2 at, double seconds)
{
    Vec2 from = std::exchange(fingerAt_, at);
    // The side is chosen by where the finger was pressed, so the hand doesn't swing over when a
    // drag crosses the middle.
    return Play(seconds, [finger = finger_, from, at, isFromTheLeft = pressedAt_.x > 0](float share) {
        PutFinger(*finger, Lerp(from, at, Ease::InOutCubic.At(share)), isFromTheLeft);
    });
}

TutorialBuilder& TutorialBuilder::Lift()
{
    return Play(0.3, [finger = finger_](float share) {
        finger->SetScale(std::lerp(pressedScale, 1.f, share));
        finger->Get<Group>()->alpha = 1 - share;
    });
}

}  // namespace lumidor
