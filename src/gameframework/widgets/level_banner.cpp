/*
 * Lays a full cover with a star and a title over the board, calls back while the board is hidden,
 * and fades away. `Show` clears what an earlier call left and starts `ShowCo`, which waits, fades
 * in, holds, and then starts the fade-out and calls `onCovered` in one step. `isDue_` is set from
 * `Show` until just before that call, and tells `OnRoundEnd` whether there is still something to
 * call off.
 */
#include "gameframework/widgets/level_banner.h"

#include "framework/tween/tween.h"
#include "gameframework/controller/level_controller_ext.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr float fadeSeconds = 0.3f, popSeconds = 0.4f;
constexpr int aboveTheBoard = 1000;

void AddRing(SceneObject& emblem, float radius, Tint tint)
{
    emblem.Add("Disc", {.at = {0, 130}, .size = Vec2{2, 2} * radius}).With<Shape>(tint, radius);
}

}  // namespace

LevelBanner::LevelBanner(Tint tint, Tint ground, Tint ink)
{
    object.SetAnchor(Anchors::Fill);
    cover_ = object.Add("Cover", {.anchor = Anchors::Fill, .active = false});
    cover_->With<SortingGroup>(aboveTheBoard, SortingLayer::Effects);
    cover_->With<Group>(0.f);
    cover_->With<Shape>(ground, 0);
    emblem_ = cover_->Add("Emblem");
    // The pale disc reaches 50 beyond the full one of radius 180, which makes it look like a ring.
    AddRing(*emblem_, 230, tint.WithAlpha(0.22f));
    AddRing(*emblem_, 180, tint);
    emblem_->Add("Star", {.at = {0, 138}, .size = {220, 220}}).With<Image>("signs/star", Palette::white);
    emblem_->Add("Title", {.at = {0, -220}, .size = {960, 140}})
        .With<LocalizedRichText>("Well done!", TextStyle{.size = 104, .tint = ink, .weight = Weight::Bold});
}

void LevelBanner::Show(float delay, std::function<void()> onCovered)
{
    Hide();
    isDue_ = true;
    StartRoutine(ShowCo(delay, std::move(onCovered)));
}

void LevelBanner::Hide()
{
    StopAllRoutines();
    // Also drops a fade-out still running, whose end would otherwise switch off the cover of a new
    // `Show`.
    VespinTween::CancelBelow(object);
    cover_->SetActive(false);
    isDue_ = false;
}

void LevelBanner::OnRoundEnd()
{
    if (isDue_) Hide();  // otherwise it is fading already
}

Routine LevelBanner::ShowCo(float delay, std::function<void()> onCovered)
{
    co_await Seconds(delay);
    cover_->SetActive(true);
    cover_->Get<Group>()->alpha = 0;
    emblem_->SetScale(0.5f);
    VespinTween::Alpha(cover_, 1, fadeSeconds);
    VespinTween::Scale(emblem_, 1, popSeconds).SetCurve(Ease::BackOut);
    // Fade and pop take 0.3 and 0.4 of these 0.95 seconds; for the rest the banner stands still.
    // After `Show(2, ...)` the callback comes at 2.95 seconds and the cover is gone at 3.25.
    co_await Seconds(secondsToAppear);
    auto* game = object.FindAbove<LevelControllerExt>();
    if (game && game->DidShutdown()) co_return;  // it was saved without the next level
    VespinTween::Alpha(cover_, 0, fadeSeconds).SetOnComplete([this] { cover_->SetActive(false); });
    // Cleared before the callback, so that a round ending inside it doesn't hide the cover at
    // once, and a new `Show` made there keeps its own flag.
    isDue_ = false;
    onCovered();
}

}  // namespace lumidor
