#include "foundation/animator_util.h"

#include "foundation/log/log.h"
#include "platform/scene/object.h"

namespace lumidor {

void AnimatorUtil::Play(Animator& animator, const std::string& clip, float startAt)
{
    if (animator.Play(clip, startAt))
        animator.SetEnabled(true);
    else
        Log::Error("No state " + clip + " at " + animator.object.Path());
}

Routine AnimatorUtil::PlayUntilFinishedCo(Ref<Animator> animator, std::string clip, float startAt)
{
    if (!animator) co_return;
    Play(*animator, clip, startAt);
    co_await WaitUntilFinishedCo(animator, clip);
}

Routine AnimatorUtil::WaitUntilStartedCo(Ref<Animator> animator, std::string clip)
{
    while (animator && animator->Current() != clip) co_await NextFrame();
}

Routine AnimatorUtil::WaitUntilFinishedCo(Ref<Animator> animator, std::string clip)
{
    while (animator && animator->Current() == clip && animator->Progress() < 1) co_await NextFrame();
}

}  // namespace lumidor
