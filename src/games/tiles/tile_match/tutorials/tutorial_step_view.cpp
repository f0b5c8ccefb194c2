/*
 * Builds and animates one step of a lesson. The veil, bubble and finger share the tutorial layer,
 * ordered so that the veil lies lowest, and one group alpha fades them together. Raise brings a
 * subject onto that layer and must be called again to put it back. The finger's holder is placed
 * at the target while the finger itself loops within the holder, so aiming and animation do not
 * disturb each other.
 */
#include "games/tiles/tile_match/tutorials/tutorial_step_view.h"

#include "framework/tween/tween.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::tile_match {
namespace {

constexpr float fadeSeconds = 0.4f, fadedAlpha = 0.21f;
constexpr Vec2 pointerOffset{80, -80}, fingertip{-62, 62};  // canvas pixels; the second from the first

}  // namespace

TutorialStepView::TutorialStepView()
    : group_(object.With<Group>()),
      bubble_(object.Add("SpeechBubble", {.size = {880, 220}})),
      pointerHolder_(object.Add("PointerHolder", {.active = false})),
      pointer_(pointerHolder_.Add("Pointer", {.size = {144, 195}, .turn = 30, .pivot = {0.5f, 0.97f}}))
{
    auto& veil = object.Add("Veil", {.size = wholeScreen}).With<Shape>(Palette::veil, 0.f);
    veil.layer = SortingLayer::Tutorials;
    veil.order = -1;

    bubble_.With<SortingGroup>(2, SortingLayer::Tutorials);
    bubble_.With<Shape>(Palette::card, 44.f, 10.f);
    text_ = bubble_.Add("Text", {.size = {-80, -30}, .anchor = Anchors::Fill})
                .With<LocalizedRichText>("", TextStyle{.size = 52, .wraps = true, .lineHeight = 1.15f});

    pointerHolder_.With<SortingGroup>(2, SortingLayer::Tutorials);
    pointer_.With<Image>("shell/finger");
    SetPointerAnimation(POINTER_POINT);
}

// The finger moves to and fro at its target, or repeats a drag away from it.
void TutorialStepView::SetPointerAnimation(PointerState state)
{
    constexpr float drag = 220;
    // Indexed by PointerState, so the order must match the enum. Pointing swings from {-62, 62} to
    // {-37.2, 37.2} and back; dragging down runs to {-62, -158}.
    const Vec2 ways[] = {fingertip * -0.4f, {0, drag}, {0, -drag}, {-drag, 0}, {drag, 0}};
    bool points = state == POINTER_POINT;
    // The previous loop has no end of its own and would pull against the new one.
    VespinTween::Cancel(pointer_);
    pointer_.SetAt(fingertip);
    VespinTween::Move(pointer_, fingertip + ways[state], points ? 0.45f : 0.9f)
        .SetLocalCoordinate()
        .SetCurve(Ease::InOutSine)
        .SetLoops(-1, points);
}

void TutorialStepView::Raise(SceneObject& subject, bool aboveVeil)
{
    // A group made here stays on the subject and is reused the next time.
    auto* group = subject.Get<SortingGroup>();
    if (!group) group = &subject.With<SortingGroup>();
    group->layer = aboveVeil ? SortingLayer::Tutorials : SortingLayer::Default;
}

void TutorialStepView::SetBubble(const char* text, float bubbleY)
{
    text_->Set(text);
    bubble_.SetAt({0, bubbleY});
}

Routine TutorialStepView::FadeInCo()
{
    group_.alpha = fadedAlpha;
    GameTween::Scale(bubble_, 1, fadeSeconds).SetFrom(0.6f).SetCurve(Ease::BackOut);
    GameTween::Alpha(group_, 1, fadeSeconds);
    co_await Seconds(fadeSeconds);
}

Routine TutorialStepView::FadeOutCo()
{
    // Leaves the bubble at scale 0; FadeInCo sets its own starting scale and alpha, so a step can
    // be shown again.
    GameTween::Scale(bubble_, 0, fadeSeconds).SetCurve(Ease::InCubic);
    GameTween::Alpha(group_, fadedAlpha, fadeSeconds);
    co_await Seconds(fadeSeconds);
}

void TutorialStepView::PointTo(const SceneObject& target)
{
    // Worked out once, so a target that moves later is not followed. A target at {100, 50} puts
    // the holder at {180, -30}.
    pointerHolder_.SetAt(object.ToLocal(target.Position()).xy() + pointerOffset);
    pointerHolder_.SetActive(true);
}

}  // namespace lumidor::tile_match
