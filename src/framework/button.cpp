/*
 * Turns pointer events into press, tap, long press, cancel and release, and answers them with
 * tweens, sounds and callbacks. OnPointerDown() opens a press and resets its flags, OnFrame() runs
 * while the finger is down, and the up, click and exit handlers close it. A click counts only
 * after the up event has set lifted_. Inside a ScrollView the drag events are passed on to the
 * list, and scrolling can cancel the press. DoAnimation() works from initial values, so these must
 * be saved while the elements are at rest.
 */
#include "framework/button.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "platform/base/clock.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

using Type = WButton::AnimationType;

const AnimationParameters& ParametersOf(const WButton::Moments& moments, Type type)
{
    switch (type) {
        case Type::Press: return moments.onPress;
        case Type::Release: return moments.onRelease;
        case Type::Cancel: return moments.onCancel;
        case Type::Activate: return moments.onActivate;
        case Type::Deactivate: return moments.onDeactivate;
    }
    // A type without a case of its own uses the press parameters.
    return moments.onPress;
}

const WButton::SoundParameters& ParametersOf(const WButton::Sound& sound, WButton::SoundType type)
{
    using enum WButton::SoundType;
    switch (type) {
        case OnPress: return sound.onPress;
        case OnTap: return sound.onTap;
        case OnLongPress: return sound.onLongPress;
        case OnCancel: return sound.onCancel;
        case OnActivate: return sound.onActivate;
        case OnDeactivate: return sound.onDeactivate;
    }
    return sound.onPress;
}

template<class T>
T TargetOf(const WButton::Aspect<T>& aspect, Type type, const T& atRest)
{
    if (type == Type::Press) return aspect.pressedValue;
    // Release, Cancel and Activate all lead back to the value at rest.
    return type == Type::Deactivate ? aspect.deactivatedValue : atRest;
}

Tween ResizeTween(SceneObject& object, Vec2 to)
{
    // The duration of 0 is a placeholder that DoAnimation() replaces before the tween plays.
    return VespinTween::Value(object, object.Size(), to, 0).SetOnUpdate([&object](Vec2 size) {
        object.SetSize(size);
    });
}

}  // namespace

// --- how it looks -----------------------------------------------------------------------------------

WButton::WButton(std::function<void()> onTap)
{
    if (onTap) callback.onTap.AddPersistentListener(std::move(onTap));
}

void WButton::OnCreate()
{
    Vec3 rest = object.Scale();
    // A button without elements animates itself, with 0.94 of its scale as a target: 2 becomes
    // 1.88. This must come before the initial values are saved.
    if (elements.empty()) elements.push_back({.sceneObject = object, .scale = {{rest * 0.94f, rest}}});
    SaveInitialValues();
}

void WButton::AddElementRuntime(Element element)
{
    elements.push_back(std::move(element));
    // SaveInitialValues() in OnCreate() has missed this element, so it stores its own. The object
    // should be at rest now, since its present look becomes the one it returns to.
    elements.back().InitializeValues();
}

void WButton::SaveInitialValues()
{
    for (auto& element : elements) element.InitializeValues();
}

void WButton::Element::InitializeValues()
{
    if (!sceneObject) return;
    // With useRectTransform the scale aspect holds a size, and DoAnimation() then resizes the
    // object instead of scaling it.
    if (scale) scale->initialValue = useRectTransform ? Vec3(sceneObject->Size()) : sceneObject->Scale();
    if (movement) movement->initialValue = sceneObject->At();
    if (rotation) rotation->initialValue = sceneObject->Euler();
    if (auto* graphic = sceneObject->Find<Graphic>(); color && graphic) color->initialValue = graphic->tint;
}

void WButton::DoAnimation(AnimationType type, bool instant)
{
    for (auto& element : elements) {
        if (!element.sceneObject) continue;
        auto& object = *element.sceneObject;
        auto play = [&](const auto& aspect, Tween tween) {
            // Parameters set on a single aspect take precedence over those of the whole element.
            auto& [delay, duration, curve] =
                ParametersOf(aspect.parameters ? *aspect.parameters : element.parameters, type);
            // Ignoring the time scale lets the button respond even while the game is paused with a
            // scale of 0.
            tween.SetDuration(duration).SetDelay(delay).SetCurve(curve).SetIgnoreTimeScale();
            tween.SetReplacesSimilar();  // not all tweens: a transition on the same object must reach its end
            if (instant) tween.Complete();
        };
        if (auto& scale = element.scale) {
            Vec3 to = TargetOf(*scale, type, scale->initialValue);
            play(*scale,
                 element.useRectTransform ? ResizeTween(object, to.xy()) : VespinTween::Scale(object, to, 0));
        }
        if (auto& movement = element.movement) {
            // Movement values are offsets from the initial place, so its value at rest is zero.
            // Scale, rotation and colour use absolute targets.
            Vec3 to = movement->initialValue + TargetOf(*movement, type, {});
            play(*movement, VespinTween::Move(object, to, 0).SetLocalCoordinate());
        }
        if (auto& rotation = element.rotation)
            play(*rotation,
                 VespinTween::Rotate(object, TargetOf(*rotation, type, rotation->initialValue), 0));
        if (auto& color = element.color)
            play(*color, VespinTween::Color(object, TargetOf(*color, type, color->initialValue), 0));
    }
}

void WButton::Play(SoundType type) const
{
    auto& clip = ParametersOf(sound, type);
    if (clip) AudioManager::Play(clip, {.randomPitch = clip.randomPitch});
}

void WButton::SetActive(bool value, bool instant)
{
    active = interactable = value;
    if (inactiveButtonState) inactiveButtonState->SetActive(!value);
    initialForegroundColors_.resize(foregroundElements.size());
    for (std::size_t i = 0; i < foregroundElements.size(); ++i) {
        auto& graphic = foregroundElements[i];
        if (!graphic) continue;
        auto& initial = initialForegroundColors_[i];
        // Stored only once. A second deactivation in a row would otherwise save the deactivated
        // colour as the original.
        if (!value && !initial) initial = graphic->tint;
        if (!value)
            graphic->tint = foregroundColorWhenDeactivated;
        else if (initial)
            graphic->tint = *initial;
    }
    DoAnimation(value ? AnimationType::Activate : AnimationType::Deactivate, instant);
    Play(value ? SoundType::OnActivate : SoundType::OnDeactivate);
    DebugPrint(value ? "OnAttiva" : "OnDisattiva");
    (value ? callback.onActivate : callback.onDeactivate).Invoke();
}

// --- what the finger does ---------------------------------------------------------------------------

// For a while after a press (or a tap) no other one counts.
bool WButton::TakeLock(double& lockedUntil) const
{
    if (!lockButtonAfterInteraction) return true;
    if (Clock::Real() < lockedUntil) return false;
    // With a duration of 0.3, an interaction at 10.0 blocks others until 10.3. A refused one
    // returns earlier and doesn't extend the lock. Presses and taps have separate locks.
    lockedUntil = Clock::Real() + lockButtonDuration;
    return true;
}

void WButton::OnPointerDown(const PointerEvent& event)
{
    // Looked up even when the button is not interactable, because the drag handlers still need the
    // list.
    scrollRect_ = object.FindAbove<ScrollView>();
    if (!interactable) return;
    pressed_ = true;
    lifted_ = hasLongPressed_ = hasDragged_ = hasCanceled_ = false;
    auto* touch = Input::Find(event.finger);
    // A touch that is already a long press starts at the threshold, so the next frame with time
    // passing exceeds it.
    timerPressed_ = touch && touch->isLongPress ? longPressThreshold : 0;
    ignoringThisTap_ =
        avoidTapsWhenScrolling && scrollRect_ && scrollRect_->Velocity().Length() > fastListSpeed();
    // A refused press only loses its animation, sound and callback. It stays open and can still
    // become a tap.
    if (!TakeLock(pressLockedUntil_)) return;
    DoAnimation(AnimationType::Press);
    DebugPrint("OnPress");
    Play(SoundType::OnPress);
    callback.onPress.Invoke();
}

void WButton::OnPointerUp(const PointerEvent&)
{
    if (!pressed_) return;
    // Closes the press without Release(), so onRelease isn't called and a click that follows finds
    // no open press.
    if (ignoringThisTap_) {
        if (!hasCanceled_) Cancel();
        pressed_ = false;
        return;
    }
    // The finger's movement is passed as 0, so only the list's speed and the time pressed decide
    // here.
    if (hasDragged_ && IsLenient()) CancelIfScrolling(0);
    // Otherwise a click follows, if this was a tap, and an exit in any case.
    lifted_ = true;
    // A cancelled or long press can't become a tap, so it ends now and a later click is ignored.
    if (hasCanceled_ || hasLongPressed_) Release();
}

void WButton::OnPointerClick(const PointerEvent& event)
{
    if (!pressed_ || !lifted_) return;
    // Completing it at once lets the release animation start from the pressed look.
    if (event.finger < 0) DoAnimation(AnimationType::Press, true);  // a key's tap leaves no time for it
    DoAnimation(AnimationType::Release);
    // While the tap lock holds, the button still animates and releases, but onTap isn't called.
    if (TakeLock(tapLockedUntil_)) {
        Play(SoundType::OnTap);
        DebugPrint("OnTap");
        callback.onTap.Invoke();
    }
    Release();
}

void WButton::OnPointerExit(const PointerEvent&)
{
    if (!pressed_) return;
    // With the finger still down, only the cancel happens now. The press stays open until the up
    // event releases it.
    if (!hasCanceled_) Cancel();
    if (lifted_) Release();
}

void WButton::OnFrame()
{
    if (!pressed_ || lifted_) return;
    DebugPrint("OnKeep");
    callback.onKeep.Invoke();
    timerPressed_ += Time::UnscaledDelta();
    // Fires once per press, and not after a cancel.
    if (timerPressed_ <= longPressThreshold || hasCanceled_ || hasLongPressed_) return;
    // Without a listener for it, a long hold still ends as a normal tap.
    if (callback.onLongPress.GetPersistentEventCount() == 0) return;
    hasLongPressed_ = true;
    DoAnimation(AnimationType::Release);
    Play(SoundType::OnLongPress);
    DebugPrint("OnLongPress");
    callback.onLongPress.Invoke();
}

void WButton::Release()
{
    pressed_ = false;
    DebugPrint("OnRelease");
    callback.onRelease.Invoke();
    hasDragged_ = false;
}

void WButton::Cancel()
{
    // Leaves pressed_ as it is, so ending the press is up to the caller.
    hasCanceled_ = true;
    DoAnimation(AnimationType::Cancel);
    Play(SoundType::OnCancel);
    DebugPrint("OnExit");
    callback.onExit.Invoke();
}

void WButton::OnDeactivated()
{
    if (isApplicationQuitting_) return;
    pressed_ = false;
    Cancel();
}

// --- inside a list ----------------------------------------------------------------------------------

bool WButton::IsLenient() const
{
    return beLenientInCancelingDueToScrollStart && lenientVariant && lenientVariant();
}

void WButton::CancelIfScrolling(float fingerMoved)
{
    if (!scrollRect_ || !pressed_ || hasCanceled_) return;
    // Adds a hundredth of the list's speed to the seconds pressed: speed 30 after 0.3 s gives 0.6,
    // enough to cancel even a lenient button. One that isn't lenient cancels at any strength.
    float strength = scrollRect_->Velocity().Length() / 100 + timerPressed_;
    if (!IsLenient() || strength > 0.55f || fingerMoved > 50) Cancel();
}

void WButton::OnPossibleDrag(const PointerEvent& event)
{
    if (scrollRect_) scrollRect_->OnPossibleDrag(event);
}

void WButton::OnBeginDrag(const PointerEvent& event)
{
    hasDragged_ = true;
    DebugPrint("OnBeginDrag");
    callback.onBeginDrag.Invoke();
    // The list gets the event before CancelIfScrolling() reads its velocity.
    if (scrollRect_) scrollRect_->OnBeginDrag(event);
    CancelIfScrolling(event.delta.Length());
}

void WButton::OnDrag(const PointerEvent& event)
{
    CancelIfScrolling(event.delta.Length());
    DebugPrint("OnDrag");
    // Inside a list the drag belongs to the list and onDrag stays silent, although onBeginDrag is
    // called in both cases.
    if (scrollRect_)
        scrollRect_->OnDrag(event);
    else
        callback.onDrag.Invoke();
}

void WButton::OnEndDrag(const PointerEvent& event)
{
    CancelIfScrolling(event.delta.Length());
    // As in OnDrag(), onEndDrag is called only outside a list.
    if (scrollRect_)
        scrollRect_->OnEndDrag(event);
    else
        callback.onEndDrag.Invoke();
}

void Bottone::DebugPrint(const char* event) const
{
    if (debug) Log::Info(event);
}

}  // namespace lumidor
