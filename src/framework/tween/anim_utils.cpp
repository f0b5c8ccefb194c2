/*
 * Builds the bulge animations as sequences and puts off actions until tweens have ended. Every
 * bulge goes through one shared rhythm, which sets the durations of the two tweens it is given. A
 * Bulger adds a stored resting size and a timer that drops requests coming too soon.
 */
#include "framework/tween/anim_utils.h"

#include "platform/draw/graphic.h"

namespace lumidor {
namespace {

const Ease spring = Ease::OutBack(3);

// The sequence of every bulge: grow, pause, shrink, rest.
Tween Rhythm(const ObjWithSceneObject& owner, Tween grow, Tween shrink, const BulgeOptions& options)
{
    // With multipliers of 1 the four quarters make 1 second; after Quick they make 0.0875 + 0.0525
    // + 0.0875 + 0.0875 = 0.315. The durations must be set before Append, which reads them to
    // place what follows.
    float quarter = options.timeMultiplier * 0.25f;
    return Sequence(owner)
        .Wait(options.delay)
        .Append(grow.SetDuration(quarter).SetCurve(options.easeGrowPart ? spring : Ease::OutQuad))
        .Wait(quarter * options.pauseTimeMultiplier)
        .Append(shrink.SetDuration(quarter).SetCurve(spring))
        .Wait(quarter);
}

BulgeOptions Quick(BulgeOptions options)
{
    options.timeMultiplier *= 0.35f;
    options.pauseTimeMultiplier *= 0.6f;
    options.easeGrowPart = false;
    return options;
}

Routine DoAfterAllCo(Ref<SceneObject> target, Tween::Action action)
{
    // Waits a frame before the first look, so that tweens started later in this frame count too.
    do {
        co_await NextFrame();
    } while (GameTween::IsTweening(target));
    action();
}

}  // namespace

Tween AnimUtils::Bulge(ObjWithTransform object, const BulgeOptions& options)
{
    // Both ends come from the options, not from the object's present scale: a rest of 2 and an
    // amount of 1.44 give 2.88, and the spring back dips to 1.78 halfway before it settles at 2.
    Vec2 rest = options.initialScaleV * options.initialScale, large = rest * options.bulgeAmount;
    return Rhythm(object, GameTween::Scale(object, Vec3(large, 1), 0),
                  GameTween::Scale(object, Vec3(rest, 1), 0), options);
}

Tween AnimUtils::QuickBulge(ObjWithTransform object, BulgeOptions options)
{
    return Bulge(object, Quick(options));
}

Tween AnimUtils::Bulge(ObjWithSceneObject owner, std::function<void(float)> applyBulge,
                       const BulgeOptions& options)
{
    return Rhythm(owner, GameTween::Value(owner, 1, options.bulgeAmount, 0).SetOnUpdate(applyBulge),
                  GameTween::Value(owner, options.bulgeAmount, 1, 0).SetOnUpdate(applyBulge), options);
}

Tween AnimUtils::FadeInAlpha(Graphic& graphic, float duration, float endAlpha)
{
    graphic.alpha = 0;
    return GameTween::Alpha(graphic, endAlpha, duration);
}

Vec2 AnimUtils::GetScale(ObjWithTransform object, std::optional<Vec2>& origScale)
{
    if (!origScale) origScale = object->Scale().xy();
    return *origScale;
}

void AnimUtils::DoAfterTween(Tween tween, Tween::Action action)
{
    // A paused tween does not count as playing, so for it the action comes at once.
    if (tween.IsPlaying())
        tween.SetOnComplete(std::move(action));
    else
        action();
}

void AnimUtils::DoAfterAllTweensCompleted(Component& target, Tween::Action action)
{
    target.StartRoutine(DoAfterAllCo(target.object, std::move(action)));
}

bool Bulger::CanBulge(float minTimeBetweenBulges)
{
    if (timeSinceBulged_.Seconds() < minTimeBetweenBulges) return false;
    timeSinceBulged_.Reset();
    return true;
}

void Bulger::Bulge(ObjWithTransform object, BulgeOptions options, float minTimeBetweenBulges)
{
    // The object is tested first, because a successful CanBulge restarts the timer.
    if (!object || !CanBulge(minTimeBetweenBulges)) return;
    options.initialScaleV = AnimUtils::GetScale(object, origScale);
    AnimUtils::Bulge(object, options);
}

void Bulger::QuickBulge(ObjWithTransform object, BulgeOptions options, float minTimeBetweenBulges)
{
    Bulge(object, Quick(options), minTimeBetweenBulges);
}

}  // namespace lumidor
