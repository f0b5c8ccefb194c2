// Waits for named animation clips:  co_await AnimatorUtil::PlayUntilFinishedCo(animator, "Tile_Solve");
#pragma once
#include <string>

#include "platform/motion/animator.h"

namespace lumidor {

class AnimatorUtil {
public:
    // Switches the animator on and starts the clip, at a share of its length. An unknown clip is logged.
    static void Play(Animator& animator, const std::string& clip, float startAt = 0);
    static void CrossFade(Animator& animator, const std::string& clip, float share);  // of the clip's length
    static Routine PlayUntilFinishedCo(Ref<Animator> animator, std::string clip, float startAt = 0);
    static Routine PlayPreLastFrameCo(Ref<Animator> animator, std::string clip);

    // These end as well when the animator is gone, the last two also when another clip plays.
    static Routine WaitUntilStartedCo(Ref<Animator> animator, std::string clip);
    static Routine WaitUntilFinishedCo(Ref<Animator> animator, std::string clip);
    static Routine WaitPreLastFrameCo(Ref<Animator> animator, std::string clip);  // until one frame is left
};

}  // namespace lumidor
