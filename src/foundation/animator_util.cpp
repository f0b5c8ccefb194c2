#include "foundation/animator_util.h"

#include "foundation/log/log.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

void LogMissing(const Animator& animator, const std::string& clip)
{
    Log::Error("No state " + clip + " at " + animator.object.Path());
}

}  // namespace

void AnimatorUtil::Play(Animator& animator, const std::string& clip, float startAt)
{
    if (animator.Play(clip, startAt))
        animator.SetEnabled(true);
    else
        LogMissing(animator, clip);
}

void AnimatorUtil::CrossFade(Animator& animator, const std::string& clip, float share)
{
    if (!animator.CrossFade(clip, share)) LogMissing(animator, clip);
}

Routine AnimatorUtil::PlayPreLastFrameCo(Ref<Animator> animator, std::string clip)
{
    if (!animator) co_return;
    Play(*animator, clip);
    co_await WaitPreLastFrameCo(animator, clip);
}

Routine AnimatorUtil::WaitPreLastFrameCo(Ref<Animator> animator, std::string clip)
{
    for (float frames = 1;; ++frames) {
        co_await NextFrame();
        if (!animator || animator->Current() != clip || animator->Progress() * (1 + 1 / frames) >= 1)
            co_return;
    }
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
