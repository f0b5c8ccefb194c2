/*
 * Animates a scene object in and out, combining scale, movement, rotation, opacity and sound.
 * Initialize records the resting look once; Appear tweens from the entry values towards it, and
 * Disappear tweens from the current state to the exit values. Two flags turn a repeated call into
 * a no-op and let either direction interrupt the other. Completion is a separate delayed call on
 * the same object, timed to the longest part. The free Appear and Disappear also serve objects
 * without a WTransition, and Looks builds ready-made pairs of animations.
 */
#include "framework/transition.h"

#include "foundation/text/format.h"
#include "foundation/thread_util.h"
#include "framework/tween/tween.h"
#include "platform/draw/canvas.h"

namespace lumidor {

float WTransition::FullAnimation::TotalAnimationTime() const
{
    float longest = 0;
    auto count = [&](auto& part) {
        // The maximum, because the parts run side by side. Sound is left out, so it may still be
        // playing when the callback comes.
        if (part) longest = std::max(longest, part->parameters.OverallDuration());
    };
    count(scale);
    count(movement);
    count(rotation);
    count(opacity);
    return longest;
}

WTransition::FullAnimation& WTransition::FullAnimation::DelayBy(float seconds)
{
    auto delay = [&](auto& part) {
        if (part) part->parameters.delay += seconds;
    };
    delay(scale);
    delay(movement);
    delay(rotation);
    delay(opacity);
    if (sound) sound->delay += seconds;
    return *this;
}

void WTransition::Initialize()
{
    if (std::exchange(initialized, true)) return;
    initialScale = object.Scale();
    initialPosition = object.At();
    initialRotation = object.Euler();
    // An exit opacity alone is enough to go on, since Appear then restores the alpha. Opacity
    // parts have to be in place before the first call, the one that sets up graphicElement_.
    if (!entryAnimation.opacity && !exitAnimation.opacity) return;
    if (!object.Get<Group>()) object.With<Group>();  // so that the children fade too
    graphicElement_ = ElementoGrafico(object, true);
    initialOpacity = graphicElement_.GetAlpha();
}

void WTransition::EnsureCorrectInit(float opacity, Vec3 scale)
{
    // Comes first: run later, Initialize would overwrite the two given values.
    Initialize();
    initialOpacity = opacity;
    initialScale = scale;
}

std::string WTransition::InitialValuesToString() const
{
    // At the resting position the two conversions cancel out, leaving object.Position(); elsewhere
    // they add the way back to rest.
    Vec3 inWorld =
        object.Position() + object.Parent()->ToWorld(initialPosition) - object.Parent()->ToWorld(object.At());
    return Format("scale:{0}, rot:{1}, pos:{2}, localPos:{3}, opacity:{4}", initialScale, initialRotation,
                  inWorld, initialPosition, initialOpacity);
}

bool WTransition::CancelAnimation()
{
    bool any = VespinTween::IsTweening(object);
    VespinTween::Cancel(object);
    return any;
}

void WTransition::Appear(Callback callback)
{
    Initialize();
    isDisappearing = false;
    // Set before SetActive, so that an Appear from OnActivated returns here. The callback of such
    // an ignored call is dropped.
    if (std::exchange(isAppearing, true)) return;
    object.SetActive(true);
    bool wasMoving = CancelAnimation();
    // In mid-tween the position is only a point on the way, so it is not taken as the place of
    // rest.
    if (!wasMoving && !isStatic) initialPosition = object.At();

    auto& entry = entryAnimation;
    auto& exit = exitAnimation;
    entry.animationStartedEvent.Invoke();
    CallAtEnd(entry, [this, callback = std::move(callback)] {
        // Cleared before the listeners run, so that they can start a new transition.
        isAppearing = false;
        entryAnimation.animationFinishedEvent.Invoke();
        if (callback) callback();
    });

    // Jumps to the entry value, then tweens to rest. Without an entry scale, whatever an earlier
    // exit left behind is reset at once; rotation and opacity follow the same pattern.
    if (entry.scale) {
        object.SetScale(entry.scale->scale);
        Play(VespinTween::Scale(object, initialScale, 0), entry.scale->parameters);
    } else if (exit.scale) {
        object.SetScale(initialScale);
    }
    if (entry.rotation) {
        object.SetEuler(entry.rotation->rotation);
        Play(VespinTween::Rotate(object, initialRotation, 0), entry.rotation->parameters);
    } else if (exit.rotation) {
        object.SetEuler(initialRotation);
    }
    if (entry.movement) {
        // movementPosition gives the starting point itself, movementVector an offset: a static
        // object resting at x 100 with an offset of 50 starts at 150 and slides to 100.
        if (entry.movement->movementPosition)
            object.SetPosition(entry.movement->movementPosition->Position());
        else
            object.SetAt((isStatic ? initialPosition : object.At()) + entry.movement->movementVector);
        Play(VespinTween::Move(object, initialPosition, 0).SetLocalCoordinate(), entry.movement->parameters);
    }
    if (entry.opacity) {
        graphicElement_.SetAlpha(entry.opacity->opacity);
        Play(VespinTween::Alpha(object, initialOpacity, 0), entry.opacity->parameters);
    } else if (exit.opacity) {
        graphicElement_.SetAlpha(initialOpacity);
    }
    if (entry.sound) PlaySound(*entry.sound, entry.sound->delay);
}

void WTransition::Disappear(Callback callback, bool deactivate)
{
    Initialize();
    // For an object already switched off, the callback is not called.
    if (!object.IsActiveSelf()) return;
    isAppearing = false;
    if (std::exchange(isDisappearing, true)) return;
    CancelAnimation();

    auto& exit = exitAnimation;
    exit.animationStartedEvent.Invoke();
    CallAtEnd(exit, [this, deactivate, callback = std::move(callback)] {
        isDisappearing = false;
        exitAnimation.animationFinishedEvent.Invoke();
        if (callback) callback();
        if (deactivate && !isAppearing) object.SetActive(false);  // unless the callback wants it back
    });

    if (exit.scale) Play(VespinTween::Scale(object, exit.scale->scale, 0), exit.scale->parameters);
    if (exit.rotation)
        Play(VespinTween::Rotate(object, exit.rotation->rotation, 0), exit.rotation->parameters);
    if (exit.opacity) Play(VespinTween::Alpha(object, exit.opacity->opacity, 0), exit.opacity->parameters);
    if (exit.movement) {
        auto& movement = *exit.movement;
        // A static object counts the offset from its fixed rest, so interrupting an entry does not
        // shift the target.
        Vec3 rest = isStatic ? initialPosition : object.At();
        Play(movement.movementPosition
                 ? VespinTween::Move(object, movement.movementPosition->Position(), 0)
                 : VespinTween::Move(object, rest + movement.movementVector, 0).SetLocalCoordinate(),
             movement.parameters);
    }
    if (exit.sound) PlaySound(*exit.sound, 0);
}

void WTransition::DisappearWithDelay(bool deactivate)
{
    VespinTween::DelayedCall(
        object, [this, deactivate] { Disappear({}, deactivate); }, disappearDelay);
}

void WTransition::CallAtEnd(const FullAnimation& animation, Callback finish)
{
    // With finishesInGameTime the end follows the time scale even if the tweens ignore it: at a
    // scale of 0.5, a one-second exit looks done after 1 real second but finishes after 2.
    VespinTween::DelayedCall(object, std::move(finish), animation.TotalAnimationTime())
        .SetIgnoreTimeScale(timeIndependent && !finishesInGameTime);
}

void WTransition::Play(Tween part, const AnimationParameters& parameters) const
{
    part.SetDuration(parameters.duration)
        .SetDelay(parameters.delay)
        .SetCurve(parameters.curve)
        .SetIgnoreTimeScale(timeIndependent);
}

void WTransition::PlaySound(const SoundParameters& sound, float delay)
{
    // Captures a copy, since the animation's own sound settings may change before the delay is
    // over.
    auto play = [sound] {
        AudioManager::PlayAny(
            sound.sound, {.pitch = sound.pitch, .randomPitch = sound.randomPitch, .volume = sound.volume});
    };
    ThreadUtil::CallLater(*this, delay, play);
}

void WTransition::OnActivated()
{
    if (onEnable) Appear();
}

void WTransition::OnStart()
{
    if (onEnable) return;
    Initialize();
    if (onStart) Appear();
}

void WTransition::OnDeactivated()
{
    if (isApplicationQuitting_) return;
    // A flag left set would make the next Appear or Disappear return as if already running.
    isAppearing = isDisappearing = false;
    CancelAnimation();
}

void Appear(ObjWithSceneObject object, WTransition::Callback callback)
{
    // Without an object the callback is not called either.
    if (!object) return;
    if (auto* transition = object->Get<WTransition>()) return transition->Appear(std::move(callback));
    object->SetActive(true);
    if (callback) callback();
}

void Disappear(ObjWithSceneObject object, WTransition::Callback callback, bool deactivate)
{
    if (!object) return;
    if (auto* transition = object->Get<WTransition>())
        return transition->Disappear(std::move(callback), deactivate);
    object->SetActive(false);
    if (callback) callback();
}

WTransition::Look Looks::Pop(float seconds)
{
    // For 0.4 seconds, the entry scales for 0.4 and fades in within 0.2; the exit takes 0.2 for
    // both.
    float quick = seconds * 0.5f;
    return {.entry = {.scale = {{{0.7f, 0.7f, 1}, {0, seconds, Ease::OutBack()}}},
                      .opacity = {{0, {0, quick, Ease::Linear}}}},
            .exit = {.scale = {{{0.8f, 0.8f, 1}, {0, quick, Ease::InCubic}}},
                     .opacity = {{0, {0, quick, Ease::InCubic}}}}};
}

WTransition::Look Looks::Fade(float seconds)
{
    return {.entry = {.opacity = {{0, {0, seconds, Ease::Linear}}}},
            .exit = {.opacity = {{0, {0, seconds, Ease::Linear}}}}};
}

WTransition::Look Looks::Slide(Vec2 from, float seconds)
{
    // Entry and exit share the offset, so the object leaves the way it came, in less time: 0.5
    // seconds in, 0.4 out.
    return {.entry = {.movement = {{from, {}, {0, seconds, Ease::OutCubic}}}},
            .exit = {.movement = {{from, {}, {0, seconds * 0.8f, Ease::InCubic}}}}};
}

}  // namespace lumidor
