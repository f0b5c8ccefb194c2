#include "foundation/scene_util.h"

#include <cmath>

#include "foundation/log/log.h"
#include "platform/draw/canvas.h"
#include "platform/draw/particles.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

constexpr float particleAlphaCap = 0.8f;

Routine CallAfterCo(double delayInSeconds, std::function<void()> callback)
{
    co_await Seconds(delayInSeconds);
    callback();
}

template<class T>
void Raise(SceneObject& root, int adjustment)
{
    for (auto* component : root.FindAll<T>()) component->order += adjustment;
}

}  // namespace

void DoAfterDelay(Component& owner, double delayInSeconds, std::function<void()> callback,
                  bool doInstantlyIfNoDelay)
{
    if (delayInSeconds == 0 && doInstantlyIfNoDelay) return callback();
    owner.StartRoutine(CallAfterCo(delayInSeconds, std::move(callback)));
}

void MatchAmount(int amount, const std::vector<SceneObject*>& objects, SceneObject& parent)
{
    int count = int(objects.size());
    for (int i = 0; i < count; ++i) objects[i]->SetActive(i < amount);
    for (int i = count; i < amount; ++i) objects.at(0)->Copy(&parent);
}

void AdjustSortingOrder(SceneObject& root, int adjustment)
{
    Raise<Canvas>(root, adjustment);
    Raise<SortingGroup>(root, adjustment);
    Raise<Graphic>(root, adjustment);
}

void SetAlpha(SceneObject& root, float alpha)
{
    auto* group = root.Get<Group>();
    if (!group) group = &root.With<Group>();
    group->alpha = alpha;
    if (alpha >= particleAlphaCap) return;
    for (auto* particles : root.FindAll<Particles>()) particles->Stop(true);
}

Routine CrossFadeAlphaCo(Ref<SceneObject> root, float from, float to, float duration)
{
    double start = Time::UnscaledNow();
    for (float progress = 0; root && progress < 1;) {
        progress = duration > 0 ? std::min(float(Time::UnscaledNow() - start) / duration, 1.f) : 1;
        SetAlpha(*root, std::lerp(from, to, progress));
        co_await NextFrame();
    }
}

float GetTemplateDuration(const SceneObject& effect)
{
    auto* particles = effect.Get<Particles>();
    return particles ? particles->burst.seconds + particles->burst.secondsSpread : 1;
}

SceneObject* PlayTemplate(SceneObject* effect, SceneObject& parent)
{
    if (!effect) {
        Log::Error("Missing animation template!");
        return nullptr;
    }
    auto& copy = effect->Copy(&parent);
    copy.SetActive(true);
    copy.DestroyAfter(GetTemplateDuration(copy));
    return &copy;
}

}  // namespace lumidor
