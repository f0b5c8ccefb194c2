/*
 * Finds a layer among the animators of an object, starts clips on it and waits for them by looking
 * once a frame. Starting goes through Start, except for cross-fades, and each wait ends up in
 * WaitWhileCo with a condition of its own. A null layer stands for whatever was missing and passes
 * through all of these, so a wait for it ends at once instead of hanging.
 */
#include "foundation/animator_util.h"

#include "foundation/log/log.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

// Any animator of the object will do as the way in; the result is often another one on the same
// object.
Animator* LayerOf(const Animator* animator, const std::string& layerName)
{
    int index = animator ? AnimatorUtil::GetLayerIndex(*animator, layerName) : -1;
    return index < 0 ? nullptr : animator->object.GetEach<Animator>()[index];
}

bool HasState(const Animator& layer, const std::string& layerName, const std::string& stateName)
{
    if (layer.clips.contains(stateName)) return true;
    Log::Error("No state " + stateName + " in " + layerName + " at " + layer.object.Path());
    return false;
}

// The layer that plays the clip now; null when the layer or the clip is missing.
Animator* Start(Animator* animator, const std::string& layerName, const std::string& stateName, float startAt)
{
    if (!animator) return nullptr;
    auto* layer = LayerOf(animator, layerName);
    if (layer && HasState(*layer, layerName, stateName)) {
        layer->SetEnabled(true);
        layer->Play(stateName, startAt);
        return layer;
    }
    // The look-ups above have already logged an error with the full path; this adds which object
    // the call was for.
    Log::Warning(animator->object.name +
                 (layer ? " has no state " + stateName : " has no layer " + layerName));
    return nullptr;
}

// Both parameters are taken by value because the routine outlives the call that made it. The
// condition is first tested one frame after the start.
Routine WaitWhileCo(Ref<Animator> layer, std::function<bool(const Animator&)> goesOn)
{
    while (layer) {
        co_await NextFrame();
        // The animator may have gone during the frame, so the reference is tested again before it
        // is used.
        if (layer && !goesOn(*layer)) break;
    }
}

Routine WaitForEndCo(Animator* layer, std::string stateName)
{
    return WaitWhileCo(
        layer, [stateName](const Animator& now) { return now.Current() == stateName && now.Progress() < 1; });
}

// The next frame is taken to bring as much progress as the mean of those so far.
Routine WaitForLastFrameCo(Animator* layer, std::string stateName)
{
    // The count of frames lives in the lambda, hence mutable. With progress 0.5 at the second test
    // the mean is 0.25, and 0.75 goes on; with 0.75 at the third, 0.75 + 0.25 reaches 1 and the
    // wait ends.
    return WaitWhileCo(layer, [stateName, frames = 0.f](const Animator& now) mutable {
        return now.Current() == stateName && now.Progress() + now.Progress() / ++frames < 1;
    });
}

}  // namespace

int AnimatorUtil::GetLayerIndex(const Animator& animator, const std::string& layerName)
{
    if (layerName == BASE_LAYER) return 0;
    auto layers = animator.object.GetEach<Animator>();
    // The index counts all animators, also those that are no AnimatorLayer, because LayerOf uses
    // it on the same list. Behind a single base animator the first named layer has index 1.
    for (int i = 0; i < int(layers.size()); ++i)
        if (auto* layer = dynamic_cast<AnimatorLayer*>(layers[i]); layer && layer->layerName == layerName)
            return i;
    Log::Error("Cannot find layer " + layerName + " at " + animator.object.Path());
    return -1;
}

void AnimatorUtil::Play(Animator& animator, const std::string& layerName, const std::string& stateName,
                        float startAt)
{
    Start(&animator, layerName, stateName, startAt);
}

void AnimatorUtil::CrossFade(Animator& animator, const std::string& layerName, const std::string& stateName,
                             float transitionDuration)
{
    // Unlike Play, this does not switch the layer on.
    auto* layer = LayerOf(&animator, layerName);
    if (layer && HasState(*layer, layerName, stateName)) layer->CrossFade(stateName, transitionDuration);
}

Routine AnimatorUtil::PlayUntilFinishedCo(Ref<Animator> animator, std::string layerName,
                                          std::string stateName, float startAt)
{
    co_await WaitForEndCo(Start(animator.get(), layerName, stateName, startAt), stateName);
}

Routine AnimatorUtil::PlayPreLastFrameCo(Ref<Animator> animator, std::string layerName, std::string stateName)
{
    // Starting at 0 makes progress divided by frames a true mean.
    co_await WaitForLastFrameCo(Start(animator.get(), layerName, stateName, 0), stateName);
}

// This and the two below are no coroutines themselves: the layer is looked up during the call, and
// only the wait is spread over frames.
Routine AnimatorUtil::WaitUntilStartedCo(Ref<Animator> animator, std::string layerName, std::string stateName)
{
    return WaitWhileCo(LayerOf(animator.get(), layerName),
                       [stateName](const Animator& now) { return now.Current() != stateName; });
}

Routine AnimatorUtil::WaitUntilFinishedCo(Ref<Animator> animator, std::string layerName,
                                          std::string stateName)
{
    return WaitForEndCo(LayerOf(animator.get(), layerName), stateName);
}

Routine AnimatorUtil::WaitPreLastFrameCo(Ref<Animator> animator, std::string layerName, std::string stateName)
{
    return WaitForLastFrameCo(LayerOf(animator.get(), layerName), stateName);
}

}  // namespace lumidor
