// Plays animation clips by the names of layer and clip, and waits for them.
//
//     co_await AnimatorUtil::PlayUntilFinishedCo(animator, AnimatorUtil::BASE_LAYER, "Tile_Solve");
//
// Each Animator on an object is one layer and plays a clip of its own. The first is the base layer; the
// others are AnimatorLayers, and win where they move the same thing. A missing layer or clip is logged.
#pragma once
#include <string>

#include "platform/motion/animator.h"

namespace lumidor {

class AnimatorLayer : public Animator {
public:
    std::string layerName;

    AnimatorLayer(std::string layerName, std::map<std::string, Clip> clips)
        : Animator(std::move(clips)), layerName(std::move(layerName))
    {}
};

class AnimatorUtil {
public:
    static constexpr char BASE_LAYER[] = "Base Layer";

    // Among the animators of its object; -1 when there is no such layer.
    static int GetLayerIndex(const Animator& animator, const std::string& layerName);

    // Switches the layer on and starts the clip, at a share of its length.
    static void Play(Animator& animator, const std::string& layerName, const std::string& stateName,
                     float startAt = 0);
    // The duration is a share of the clip's length.
    static void CrossFade(Animator& animator, const std::string& layerName, const std::string& stateName,
                          float transitionDuration);
    static Routine PlayUntilFinishedCo(Ref<Animator> animator, std::string layerName, std::string stateName,
                                       float startAt = 0);
    static Routine PlayPreLastFrameCo(Ref<Animator> animator, std::string layerName, std::string stateName);

    // These check once a frame, from the next one on. They end as well when the animator is gone, the last
    // two also when another clip plays.
    static Routine WaitUntilStartedCo(Ref<Animator> animator, std::string layerName, std::string stateName);
    static constexpr auto& WaitForStateCo = WaitUntilStartedCo;
    static Routine WaitUntilFinishedCo(Ref<Animator> animator, std::string layerName, std::string stateName);
    // Until one frame of the clip is left.
    static Routine WaitPreLastFrameCo(Ref<Animator> animator, std::string layerName, std::string stateName);
};

}  // namespace lumidor
