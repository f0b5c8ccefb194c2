#include "ui/toast_hint.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "framework/canvas_extensions.h"
#include "framework/transition.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/markup.h"
#include "platform/draw/screen.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/input/touch.h"

namespace lumidor {
namespace {

// Canvas pixels.
constexpr Vec2 panelSize{960, 200};       // for up to three lines; more make it grow upwards
constexpr float lowestPanel = 166;        // at an end of the screen, for two lines
constexpr float panelBottom = -490;       // from the middle of the canvas
constexpr float left = 194, right = 40;   // of the text
constexpr float aboveAndBelow = 30;       // it
constexpr float aboveAndBelowAtEnd = 18;  // the same at an end of the screen, so that it hides little
constexpr float highestAboveCloseButton = 26;
constexpr float aboveBottom = 24, belowTop = 222;  // the top bar is there
constexpr float clearOfTarget = 4;
constexpr std::size_t longestHeadline = 24;  // letters
constexpr int aboveTheRest = 1000;           // order on the canvas

// A lighter red on the panel of light mode, which is dark.
constexpr Tint highlight = Palette::Pair(0xFF6B57, 0xDF1B00);

constexpr double secondsBetween = 3;
constexpr double secondsUntilFinger = 0.9;
constexpr float widthOfHand = 218;  // from its tip, slanting and swinging

WTransition::Look SlideIn()
{
    Vec3 below{0, -120, 0};
    return {.entry = {.movement = {{below, {}, {0, 0.35f, Ease::OutBack(1.2f)}}},
                      .opacity = {{0, {0, 0.2f, Ease::Linear}}},
                      .sound = {{.sound = {"toast"}}}},
            .exit = {.movement = {{below, {}, {0, 0.25f, Ease::InCubic}}},
                     .opacity = {{0, {0, 0.25f, Ease::InCubic}}}}};
}

// "Need help?\nTap **Hint** ...": a short first line is a headline, if its sentence ends there.
std::string WithHeadline(const std::string& text)
{
    auto end = text.find('\n'), lastLetter = text.find_last_not_of('\n', end);
    if (end == text.npos || lastLetter == text.npos) return text;
    bool endsSentence = std::string_view("?!.:").find(text[lastLetter]) != text.npos;
    if (!endsSentence || MarkedText::Read(text.substr(0, end)).letters.size() > longestHeadline) return text;
    return "<size=127%><b>" + text.substr(0, end) + "</b></size>" + text.substr(end);
}

Vec2 DirectionOf(PointDir direction)
{
    switch (direction) {
        case PointDir::DownRight: return {1, -1};
        case PointDir::UpLeft: return {-1, 1};
        case PointDir::UpRight: return {1, 1};
        case PointDir::DownLeft: return {-1, -1};
    }
    return {};
}

}  // namespace

ToastHint& AddToastHint(SceneObject& canvas)
{
    return canvas.Add("Toast", {.anchor = Anchors::Fill}).With<ToastHint>();
}

void ToastHint::OnCreate()
{
    object.With<SortingGroup>(aboveTheRest);
    auto& panel = object.Add("Panel", {.size = panelSize, .pivot = {0.5f, 0}, .active = false});
    auto& background = panel.With<Shape>(Palette::ink, 56, 12);
    background.edgeTint = Palette::darkInk.WithAlpha(0.14f);
    panel.With<WTransition>(SlideIn()).isStatic = false;

    auto& icon = panel.Add("Icon", {.at = {104, 0}, .size = {116, 116}, .anchor = Anchors::Left});
    icon.With<Shape>(Palette::honey, 58);
    icon.Add("Picture", {.size = {80, 80}}).With<Image>("shell/hint", Palette::darkInk);

    auto& text = panel.Add(
        "Text", {.at = {(left - right) / 2, 0}, .size = {-left - right, 0}, .anchor = Anchors::Fill});
    text_ = text.With<Text>(
        "", TextStyle{.size = 41, .tint = Palette::card, .align = Align::Left, .wraps = true});
    text_->highlight = highlight;

    // The tip of the finger stands at the origin of its holder, which is mirrored for the other directions.
    auto& finger = panel.Add("Finger", {.active = false});
    auto& hand = finger.Add("Hand", {.size = {158, 214}, .turn = -135, .pivot = {0.5f, 1}});
    hand.With<Image>("shell/finger");
    hand.With<WTransition>(Looks::Pop());

    panel_ = panel;
    background_ = background;
    finger_ = finger;
}

bool ToastHint::ShowToast(const std::string& text, float autoHideAfter, const ToastOptions& options,
                          bool rotate180)
{
    if (currentlyShowing || timeSinceLastHid.IsStartedAndTimeSinceLessThan(secondsBetween)) return false;

    message_ = text;
    options_ = options;
    panel_->SetActive(false);
    finger_->SetActive(false);
    Write();
    Place(rotate180);
    panel_->Get<WTransition>()->Appear();
    currentlyShowing = currentlyVisible = true;
    hadTouchDown_ = false;
    timeShowing_.Reset();
    running_.Stop();
    running_ = StartRoutine(ShowCo(autoHideAfter));
    return true;
}

// The panel takes the height that the text needs in this language.
void ToastHint::Write()
{
    text_->Set(
        WithHeadline(options_.preventAutoTranslate ? message_ : LocalizedString(message_).GetLocalized()));
    bool atEnd = StandsAtAnEnd();
    float space = atEnd ? aboveAndBelowAtEnd : aboveAndBelow;
    float needed = text_->Preferred(panelSize.x - left - right).y + 2 * space;
    float lowest = atEnd ? lowestPanel : panelSize.y;
    panel_->SetSize({panelSize.x, std::max(lowest + options_.extendHeight, needed)});
}

void ToastHint::Place(bool rotate180)
{
    object.SetTurn(options_.landscape ? 90 : rotate180 ? 180 : 0);
    float y = StandsAtAnEnd() ? PlaceAtAnEnd() : panelBottom + options_.yOffset;
    panel_->SetAt({0, y, 0});
    auto* canvas = object.FindAbove<Canvas>();
    if (options_.limitYOffsetToNotBeTooHigh && canvas && Enforce::NotNullKelvar(closeButton)) {
        float highest = TopYInAncestor(*closeButton, canvas->object) + highestAboveCloseButton;
        y -= std::max(0.f, TopYInAncestor(*panel_, canvas->object) - highest);
        panel_->SetAt({0, y, 0});
    }

    background_->alpha = options_.opacity * panelOpacity();
}

bool ToastHint::StandsAtAnEnd() const
{
    return (standsAtBottom || standsAtTop) && !options_.landscape;
}

// At the top too where it would hide at the bottom what the hint points at. Offsets are from the usual place.
float ToastHint::PlaceAtAnEnd() const
{
    Rect canvas = object.LocalRect(), safe = Screen::SafeArea();
    float scale = Screen::CanvasScale(), height = panel_->Size().y;
    float top = canvas.max.y - (Screen::Size().y - safe.max.y) / scale - belowTop - height;
    if (standsAtTop) return top;
    float inset = std::max(bottomInset, safe.min.y) / scale;
    float bottom = canvas.min.y + inset + aboveBottom;
    if (!options_.pointAt) return bottom;
    auto& target = *options_.pointAt;
    Rect area = target.LocalRect();
    auto heightOf = [&](Vec2 corner) { return object.ToLocal(target.ToWorld(corner)).y; };
    float lowerEdge = std::min(heightOf(area.min), heightOf(area.max));
    return lowerEdge < bottom + height + clearOfTarget ? top : bottom;
}

Routine ToastHint::ShowCo(float seconds)
{
    double untilFinger = std::min<double>(seconds, secondsUntilFinger);
    co_await Seconds(untilFinger);
    if (options_.pointAt) ShowFinger();
    co_await Seconds(seconds - untilFinger);
    Hide();
}

// Its tip stands at the rim of what it points at.
void ToastHint::ShowFinger()
{
    SceneObject& target = *options_.pointAt;
    Vec2 size = target.WorldRect().Size() / panel_->World().Scale().x;
    float away = std::clamp(0.35f * std::min(size.x, size.y), 13.f, 70.f) + 12;
    Vec2 direction = DirectionOf(options_.pointAtDir);
    Vec2 middle = panel_->ToLocal(target.ToWorld(target.LocalRect().Centre())).xy();
    // From the other side where the screen has no room for it.
    if (std::abs(middle.x - direction.x * (away + widthOfHand)) > object.LocalRect().max.x)
        direction.x = -direction.x;
    finger_->SetLocalPosition(middle - direction * away);
    finger_->SetScale({direction.x, -direction.y, 1});
    finger_->SetActive(true);

    auto& hand = *finger_->Children()[0];
    hand.SetAt({});
    Appear(hand);
    VespinTween::Move(hand, Vec3{-16, 16}, 0.45f)
        .SetLocalCoordinate()
        .SetCurve(Ease::InOutSine)
        .SetLoops(-1, true);
}

void ToastHint::Hide(bool instant)
{
    DisposableTimer timer(Format("ToastHint.Hide({0})", instant));
    if (currentlyShowing) {
        currentlyShowing = false;
        timeSinceLastHid.Reset();
        Disappear(panel_);
        running_.Stop();
        if (!instant) running_ = StartRoutine(FinishHidingCo());
    }
    if (!instant) return;
    running_.Stop();
    panel_->SetActive(false);
    FinishHiding();
}

Routine ToastHint::FinishHidingCo()
{
    co_await Seconds(waitBeforeSetNotShowing);
    FinishHiding();
}

void ToastHint::FinishHiding()
{
    currentlyVisible = false;
    if (auto onHide = std::exchange(options_.onHide, {})) Guarded("end of a hint", onHide);
}

void ToastHint::OnFrame()
{
    if (!currentlyShowing || options_.userHidingDisabled) return;
    if (timeShowing_.Ms() <= options_.minTimeBeforeCanCloseWithTouchMs) return;
    bool atOnce = hidesOnTouchDown && hidesOnTouchDown();
    for (auto& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) hadTouchDown_ = true;
        if (hadTouchDown_ && touch.phase == (atOnce ? TouchPhase::Began : TouchPhase::Ended)) return Hide();
    }
}

void ToastHint::OnDeactivated()
{
    // The game that asked for the hint may be gone, so it is not told.
    currentlyShowing = currentlyVisible = false;
    options_.onHide = {};
    if (panel_) panel_->SetActive(false);
}

void ToastHint::Relocalize()
{
    if (currentlyVisible) Write();
}

}  // namespace lumidor
