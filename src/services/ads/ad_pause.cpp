/*
 * Stops the app's picture, sound and game time for a full-screen ad, and later restores them from
 * what it remembered. DisableGraphicsBeforeShow returns a pause that holds the disabled
 * components, the backdrop and the old time scale. EnableGraphics undoes just that one, so the
 * pause has to be kept until the ad is over.
 */
#include "services/ads/ad_pause.h"

#include "platform/app/app.h"
#include "platform/base/palette.h"
#include "platform/draw/canvas.h"
#include "platform/draw/graphic.h"
#include "platform/input/pointer.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"

namespace lumidor {
namespace {

// Frame hooks go on during the pause and may ask for the main camera, so there always is one. Below the ad no
// touch gets through.
void BuildBackdrop(SceneObject& backdrop)
{
    auto& camera = backdrop.Add("Camera", {.at = {0, 0, -50}}).With<Camera>(9.6f);
    camera.background = Palette::darkInk;
    camera.layers = 1u << AdPause::adLayer;
    auto& canvas = backdrop.Add("Canvas");
    canvas.With<Canvas>(10).layer = SortingLayer::Covers;
    canvas.Add("Blocker", {.anchor = Anchors::Fill}).With<TouchBlocker>();
}

}  // namespace

AdPause AdPause::DisableGraphicsBeforeShow()
{
    AdPause pause;
    auto& scene = App::Current().Scene();
    auto disable = [&](const auto& components) {
        for (Component* component : components) {
            // Components that were off already are not listed, so EnableGraphics won't switch them
            // on.
            if (!component->IsActive()) continue;
            component->SetEnabled(false);
            pause.disabled_.push_back(component);
        }
    };
    disable(scene.FindAll<Camera>());
    disable(scene.FindAll<Canvas>());
    // Built after the search, so that its own camera and canvas are not switched off with the
    // rest.
    pause.backdrop_ = scene.Build("AdBackdrop", BuildBackdrop);
    Mixer::SetAllPaused(true);
    pause.timeScale_ = Time::Scale();
    Time::SetScale(0);
    return pause;
}

void AdPause::EnableGraphics() const
{
    if (backdrop_) {
        backdrop_->SetActive(false);
        backdrop_->Destroy();
    }
    for (auto& component : disabled_)
        if (component) component->SetEnabled(true);
    Time::SetScale(timeScale_);
    Mixer::SetAllPaused(false);
}

}  // namespace lumidor
