// The app's button: it animates when pressed, raises events for what the finger does, and can be greyed out.
//
//     undo.With<WButton>([this] { Undo(); });
//     undo.Get<WButton>()->SetActive(false);
//
// A tap counts when the finger is lifted over the button on which it went down. Inside a scroll view the
// button passes drags on, so that the list scrolls, and cancels its press as soon as it does.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "framework/transition.h"
#include "platform/base/palette.h"
#include "platform/draw/graphic.h"
#include "platform/input/pointer.h"

namespace lumidor {

class ScrollView;

class WButton : public Component, public PressHandler, public DragHandler {
public:
    enum class AnimationType { Press, Release, Cancel, Activate, Deactivate };
    enum class SoundType { OnPress, OnTap, OnLongPress, OnCancel, OnActivate, OnDeactivate };

    // How long and with which curve each of the moments is played.
    struct Moments {
        AnimationParameters onPress{0, 0.2f, Ease::BackOut}, onRelease{0, 0.2f, Ease::BackOut};
        AnimationParameters onCancel{0, 0.5f, Ease::OutQuad}, onActivate{0, 0.2f, Ease::BackOut};
        AnimationParameters onDeactivate{0, 0.2f, Ease::OutQuad};
    };
    // One thing that changes about an element.
    template<class T>
    struct Aspect {
        T pressedValue, deactivatedValue;
        T initialValue;                     // at rest; noted by the button
        std::optional<Moments> parameters;  // its own timings, instead of the element's
    };
    struct Element {
        Ref<SceneObject> sceneObject;
        std::optional<Aspect<Vec3>> scale;
        std::optional<Aspect<Vec3>> movement;  // away from the resting place
        std::optional<Aspect<Vec3>> rotation;  // local angles
        std::optional<Aspect<Tint>> color;
        Moments parameters;
        bool useRectTransform = false;  // `scale` is the size of its rectangle instead

        void InitializeValues();  // takes the object's current look as the resting one
    };
    struct SoundParameters : AudioClipWithVolume {
        SoundParameters() : SoundParameters(AudioClipWithVolume()) {}
        SoundParameters(const char* clip) : SoundParameters(AudioClipWithVolume(clip)) {}
        SoundParameters(std::string clip, float volume = 1, float pitch = 1)
            : SoundParameters(AudioClipWithVolume(std::move(clip), volume, pitch))
        {}
        SoundParameters(AudioClipWithVolume clip) : AudioClipWithVolume(std::move(clip)), randomPitch(0) {}
        float randomPitch;
    };
    struct Sound {
        SoundParameters onPress, onTap, onLongPress, onCancel, onActivate, onDeactivate;
    };
    struct Callback {
        WrappedEvent onTap, onLongPress, onPress, onRelease, onExit, onActivate, onDeactivate;
        WrappedEvent onKeep;                          // every frame while it is held
        WrappedEvent onBeginDrag, onDrag, onEndDrag;  // the last two not inside a list
    };

    Callback callback;
    bool active = true;  // read only: SetActive changes it with the look
    std::vector<Element> elements;
    Sound sound = houseSound;
    bool interactable = true;                 // whether touches count; SetActive changes the look as well
    float longPressThreshold = 0.5f;          // seconds; only for listeners that the scene set
    bool lockButtonAfterInteraction = false;  // after a press or tap no other one counts...
    float lockButtonDuration = 1;             // ...for so many real seconds
    bool avoidTapsWhenScrolling = false;      // a touch that only stops a fast list is no tap
    bool beLenientInCancelingDueToScrollStart = false;  // a list may move a little under the tap
    Ref<SceneObject> inactiveButtonState;               // shown instead while inactive
    std::vector<Ref<Graphic>> foregroundElements;       // take this colour while inactive
    Tint foregroundColorWhenDeactivated = Palette::softInk;

    // Its own object shrinks a little while pressed.
    explicit WButton(std::function<void()> onTap = {});

    void SetActive(bool active, bool instant = false);
    void Activate(bool instant = false) { SetActive(true, instant); }
    void Deactivate(bool instant = false) { SetActive(false, instant); }
    void SetInteractable(bool value) { interactable = value; }
    void SaveInitialValues();  // after code has changed how the elements are at rest
    void DoAnimation(AnimationType type, bool instant = false);
    void Play(SoundType type) const;

    // The default sounds of all buttons.
    static inline Sound houseSound;
    // For the two rules about lists above, filled at start-up: the speed from which a list counts as fast, in
    // canvas pixels a second, and whether lenient buttons may be so.
    static inline std::function<float()> fastListSpeed = [] { return 44.55f; };
    static inline std::function<bool()> lenientVariant;

    bool TakesPresses() const override { return interactable; }
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPossibleDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnCreate() override;
    void OnFrame() override;
    void OnDeactivated() override;
    void OnAppQuit() override { isApplicationQuitting_ = true; }

    // --- for games to come ---
    void ActivateInteraction() { interactable = true; }
    void DeactivateInteraction() { interactable = false; }
    bool HasLongPress() const { return callback.onLongPress.GetEventCount() > 0; }
    bool HasDragged() const { return hasDragged_; }
    void AddElementRuntime(Element element);

private:
    virtual void DebugPrint(const char*) const {}
    bool TakeLock(double& lockedUntil) const;
    void Release();
    void Cancel();
    bool IsLenient() const;
    void CancelIfScrolling(float fingerMoved);

    bool pressed_ = false, lifted_ = false, ignoringThisTap_ = false;
    bool hasLongPressed_ = false, hasDragged_ = false, hasCanceled_ = false;
    bool isApplicationQuitting_ = false;
    float timerPressed_ = 0;
    double pressLockedUntil_ = 0, tapLockedUntil_ = 0;
    Ref<ScrollView> scrollRect_;  // the list it lies in
    std::vector<std::optional<Tint>> initialForegroundColors_;
};

// The same under Italian names.
class Bottone : public WButton {
public:
    using WButton::WButton;

    bool debug = false;  // logs every event

    bool IsAttivo() const { return active; }
    void Attiva(bool istantanea = false) { SetActive(true, istantanea); }
    void Disattiva(bool istantanea = false) { SetActive(false, istantanea); }
    void AttivaInterazione() { interactable = true; }
    void DisattivaInterazione() { interactable = false; }

private:
    void DebugPrint(const char* event) const override;
};

}  // namespace lumidor
