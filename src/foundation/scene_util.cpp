/*
 * Works on scene objects and the components below them: delayed callbacks, switching and copying
 * children, sorting orders, opacity and effects that remove themselves. Whatever takes time is a
 * routine that waits between steps, so objects can change or go while it is suspended. Sorting
 * orders are shifted by one amount for canvases, sorting groups and graphics alike, which keeps
 * their order among each other.
 */
#include "foundation/scene_util.h"

#include <cmath>

#include "foundation/log/log.h"
#include "platform/draw/canvas.h"
#include "platform/draw/particles.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

constexpr float PARTICLE_SYSTEM_ALPHA_CAP = 0.8f;

// The callback is taken by value so that the coroutine owns it; a reference would dangle once
// DoAfterDelay has returned.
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

// `highest` is carried through the calls for all three component types and compared with the order
// after the shift. Components in other layers neither move nor count.
template<class T>
void RaisePopups(SceneObject& root, int adjustment, int& highest)
{
    for (auto* component : root.FindAll<T>())
        if (component->layer == SortingLayer::Popups)
            highest = std::max(highest, component->order += adjustment);
}

Routine FadeGraphicCo(Graphic* graphic, float from, float to, float duration)
{
    // A duration of 0 never enters the loop, so the division by it isn't reached.
    for (double start = Time::Now(); Time::Now() < start + duration; co_await NextFrame())
        graphic->alpha = std::lerp(from, to, float(Time::Now() - start) / duration);
    // The loop stops short of the end, so the exact target is set here.
    graphic->alpha = to;
}

}  // namespace

void DoAfterDelay(Component& owner, double delayInSeconds, std::function<void()> callback,
                  bool doInstantlyIfNoDelay)
{
    // Here the callback runs before this function returns. A negative delay doesn't count as none
    // and still takes the routine.
    if (delayInSeconds == 0 && doInstantlyIfNoDelay) return callback();
    owner.StartRoutine(CallAfterCo(delayInSeconds, std::move(callback)));
}

void MatchAmount(int amount, const std::vector<SceneObject*>& objects, SceneObject& parent)
{
    int count = int(objects.size());
    for (int i = 0; i < count; ++i) objects[i]->SetActive(i < amount);
    // Two objects and an amount of 5 give three copies. With an empty list and an amount above 0,
    // at() throws std::out_of_range.
    for (int i = count; i < amount; ++i) objects.at(0)->Copy(&parent);
}

void ActivateIfElse(bool active, SceneObject& activeObject, SceneObject& inactiveObject)
{
    activeObject.SetActive(active);
    inactiveObject.SetActive(!active);
}

int UpdateLayerOrder(SceneObject& root, int topmostLayerOrder)
{
    auto* canvas = root.FindAbove<Canvas>();
    if (!Enforce::NotNull(canvas)) return -1;
    // A canvas at 10 that should get 100 makes the adjustment 90, so a popup graphic at 12 goes to
    // 102.
    int adjustment = topmostLayerOrder - canvas->order, highest = -1;
    RaisePopups<Canvas>(root, adjustment, highest);
    RaisePopups<SortingGroup>(root, adjustment, highest);
    RaisePopups<Graphic>(root, adjustment, highest);
    return highest;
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
    // At exactly 0.8 particles stay. A fade that comes through here clears them again at each step
    // below that.
    if (alpha >= PARTICLE_SYSTEM_ALPHA_CAP) return;
    for (auto* particles : root.FindAll<Particles>()) particles->Clear();
}

Routine CrossFadeAlphaCo(Ref<SceneObject> root, float from, float to, float duration)
{
    double start = Time::UnscaledNow();
    // The object may be destroyed while the routine waits for a frame, so the reference is tested
    // before each step and the fade then simply ends.
    for (float progress = 0; root && progress < 1;) {
        // After 0.5 of 2 seconds this is 0.25. The cap at 1 makes the last step set exactly `to`,
        // and a duration of 0 gets there in the first step.
        progress = duration > 0 ? std::min(float(Time::UnscaledNow() - start) / duration, 1.f) : 1;
        SetAlpha(*root, std::lerp(from, to, progress));
        co_await NextFrame();
    }
}

void CrossFadeAlpha(Graphic& graphic, float from, float to, float duration)
{
    // An earlier fade would go on writing the same alpha. This also ends the graphic's other
    // routines.
    graphic.StopAllRoutines();
    graphic.alpha = to;  // where no routine can run, because the object is switched off
    graphic.StartRoutine(FadeGraphicCo(&graphic, from, to, duration));
}

float GetTemplateDuration(const SceneObject& effect)
{
    auto* particles = effect.Get<Particles>();
    // The full spread is added: 1.5 seconds with a spread of 0.5 give 2. An effect without
    // particles on its own object counts as one second.
    return particles ? particles->burst.seconds + particles->burst.secondsSpread : 1;
}

SceneObject* PlayTemplate(SceneObject* effect, SceneObject& parent)
{
    if (!effect) {
        Log::Error("Missing animation template!");
        return nullptr;
    }
    auto& copy = effect->Copy(&parent);
    // The copy is switched on explicitly, so the template itself may stay switched off.
    copy.SetActive(true);
    copy.DestroyAfter(GetTemplateDuration(copy));
    return &copy;
}

}  // namespace lumidor
