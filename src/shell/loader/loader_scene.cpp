// What the start shows: the logo on paper, and a bar where it takes long.
#include "framework/transition.h"
#include "models/routine_queue.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"
#include "platform/input/pointer.h"
#include "shell/loader/loader_progress_bar.h"
#include "shell/loader/lumidor_loader_view.h"

namespace lumidor {
namespace {

constexpr float barWidth = 600, barHeight = 32;

LoaderProgressBar& AddBar(SceneObject& screen)
{
    // Inactive until the start has proved slow. The progress bar component sits on this track, so
    // the loader view shows the whole bar by activating that component's object.
    auto& track = screen.Add("Bar", {.at = {0, -572}, .size = {barWidth, barHeight}, .active = false});
    track.With<Shape>(Palette::quiet, barHeight / 2);
    auto& progress = track.With<LoaderProgressBar>(barWidth);
    progress.interpolateValues = true;

    // Anchor and pivot are both at the left, so a new width lets it grow to the right only. At 50
    // % it is 300 of the 600 wide.
    auto& bar = track.Add("Done", {.size = {0, barHeight}, .anchor = Anchors::Left, .pivot = {0, 0.5f}});
    bar.With<Shape>(Palette::leaf, barHeight / 2);
    progress.bar = bar;
    TextStyle style{.size = 44, .tint = Palette::softInk, .align = Align::Left};
    auto& step = track.Add("Step", {.at = {-90, 67}, .size = {412, 60}});
    progress.stepDescriptionLabel = step.With<Text>("", style);
    style.weight = Weight::Bold;
    style.align = Align::Right;
    auto& percent = track.Add("Percent", {.at = {216, 67}, .size = {160, 60}});
    progress.progressLabel = percent.With<Text>("", style);
    return progress;
}

}  // namespace

// Builds the camera, the queue for the fades and the cover with the loading screen inside, and
// stores the references that LoaderView works with. They must be set before the start-up routines
// run, which use them without a check.
void LumidorLoaderView::BuildScene()
{
    auto& eye = object.Add("Camera", {.at = {0, 0, -50}});
    auto& camera = eye.With<Camera>(9.6f);
    camera.background = Palette::paper;
    baseCamera = camera;
    fades_ = object.With<RoutineQueueComponent>();

    auto& canvas = object.Add("Canvas");
    canvas.With<Canvas>().layer = SortingLayer::Covers;
    auto& cover = canvas.Add("Cover", {.anchor = Anchors::Fill});
    cover.With<Shape>(Palette::paper, 0.f);
    cover.With<TouchBlocker>();
    loaderCover_ = cover;
    loaderCoverCanvasGroup_ = cover.With<Group>();
    loaderCoverRivezuruvov_ = cover.With<WTransition>(Looks::Fade());
    loaderCoverRivezuruvov_->finishesInGameTime = false;

    auto& screen = cover.Add("Loading", {.size = {1080, 1920}, .active = false});
    screen.With<WTransition>(Looks::Fade()).onEnable = true;
    // A radius of half the side makes each square a circle. Where the two overlap, their alphas
    // combine to 1 - 0.8 * 0.775 = 0.38, so the light is stronger in the middle.
    for (auto [radius, alpha] : {std::pair{193.f, 0.2f}, {146.f, 0.225f}})  // the star's light
        screen.Add("Light", {.at = {108, 350}, .size = Vec2{2, 2} * radius})
            .With<Shape>(Palette::honey.WithAlpha(alpha), radius);
    screen.Add("Logo", {.at = {0, 240}}).With<Image>("logo");
    auto& name = screen.Add("Name", {.at = {0, -77}, .size = {800, 200}});
    name.With<Text>("Lumidor", TextStyle{.size = 150, .weight = Weight::Bold});
    progressBar_ = AddBar(screen);
    loadingScreen_ = screen;
}

}  // namespace lumidor
