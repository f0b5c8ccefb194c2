// Transitions: they make an object appear and disappear with an animation.
//
//     popup.With<WTransition>(Looks::Pop());
//     popup.Get<WTransition>()->Appear([this] { Greet(); });
//     Disappear(hint);                     // any object, with or without a transition
//
// On entry the object takes the entry's pose and moves back to rest; on exit it moves from where it is to
// the exit's pose and is then switched off. Starting one ends the other, whose callback never comes. A
// request that can't act (already appearing, or off when it shall disappear) is dropped with its callback, so
// don't let a game's flow depend on these callbacks: use TotalAnimationTime.
#pragma once
#include <concepts>
#include <functional>
#include <optional>
#include <vector>

#include "framework/audio_manager.h"
#include "framework/elemento_grafico.h"
#include "framework/tween/tween.h"
#include "framework/wrapped_event.h"

namespace lumidor {

struct AnimationParameters {
    float delay = 0, duration = 0.2f;
    Ease curve = Ease::Smooth;

    float OverallDuration() const { return duration + delay; }
};

class WTransition : public Component {
public:
    using Callback = std::function<void()>;

    struct ScaleAnimation {
        Vec3 scale;  // where an entry starts or an exit ends
        AnimationParameters parameters;
    };
    struct RotationAnimation {
        Vec3 rotation;  // local angles in degrees
        AnimationParameters parameters;
    };
    struct MovementAnimation {
        Vec3 movementVector;                // from its resting place, in the units of its parent
        Ref<SceneObject> movementPosition;  // to or from where this stands instead, if set
        AnimationParameters parameters;
    };
    struct OpacityAnimation {
        float opacity = 0;
        AnimationParameters parameters;
    };
    struct SoundParameters {
        std::vector<AudioClipWithVolume> sound;  // one of them at random
        float pitch = 1, randomPitch = 0, volume = 1;
        float delay = 0;  // of an entry's sound, in real seconds; does not count in the total time
    };
    struct FullAnimation {
        std::optional<ScaleAnimation> scale;
        std::optional<MovementAnimation> movement;
        std::optional<RotationAnimation> rotation;
        std::optional<OpacityAnimation> opacity;
        std::optional<SoundParameters> sound;
        WrappedEvent animationStartedEvent, animationFinishedEvent;

        float TotalAnimationTime() const;  // until the last part has ended
        FullAnimation& DelayBy(float seconds);
    };
    struct Look {
        FullAnimation entry, exit;
    };

    FullAnimation entryAnimation, exitAnimation;
    bool onEnable = false;           // appears whenever it is switched on
    bool onStart = false;            // appears once, at its start
    bool timeIndependent = true;     // the motion ignores the time scale...
    bool finishesInGameTime = true;  // ...but events, callback and switching off wait for it
    // Otherwise an entry that finds the object at rest takes its present place as the resting one.
    bool isStatic = true;
    float disappearDelay = 0;  // of DisappearWithDelay

    Vec3 initialScale{1, 1, 1}, initialPosition, initialRotation;  // at rest, as in Scale, At and Euler
    float initialOpacity = 1;
    bool isAppearing = false, isDisappearing = false;
    bool initialized = false;  // the resting values are taken; clear it to have them taken again

    WTransition() = default;
    explicit WTransition(Look look)
        : entryAnimation(std::move(look.entry)), exitAnimation(std::move(look.exit))
    {}

    void Appear(Callback callback = {});
    void Disappear(Callback callback = {}, bool deactivate = true);
    void Disappear(std::same_as<bool> auto deactivate, Callback callback = {})
    {
        Disappear(std::move(callback), deactivate);
    }
    void DisappearWithDelay(bool deactivate = true);
    // For objects of a pool whose look at rest is set by code before they first appear.
    void EnsureCorrectInit(float opacity, Vec3 scale);
    void Initialize();       // notes how the object is at rest, once
    bool CancelAnimation();  // ends every tween of the object; tells whether there were any

    std::string InitialValuesToString() const;  // for log lines

    void OnActivated() override;
    void OnStart() override;
    void OnDeactivated() override;
    void OnAppQuit() override { isApplicationQuitting_ = true; }

private:
    void CallAtEnd(const FullAnimation& animation, Callback finish);
    void Play(Tween part, const AnimationParameters& parameters) const;
    void PlaySound(const SoundParameters& sound, float delay);

    ElementoGrafico graphicElement_;
    bool isApplicationQuitting_ = false;
};

// Through the object's transition; without one it is switched at once and the callback called.
void Appear(ObjWithSceneObject object, WTransition::Callback callback = {});
void Disappear(ObjWithSceneObject object, WTransition::Callback callback = {}, bool deactivate = true);
void Disappear(ObjWithSceneObject object, std::same_as<bool> auto deactivate,
               WTransition::Callback callback = {})
{
    Disappear(object, std::move(callback), deactivate);
}

// The app's standard transitions.
namespace Looks {

WTransition::Look Pop(float seconds = 0.25f);  // grows into place; shrinks away
WTransition::Look Fade(float seconds = 0.2f);
// Comes from there, in canvas pixels from its place, and goes back.
WTransition::Look Slide(Vec2 from, float seconds = 0.25f);

}  // namespace Looks

// The same under Italian names. Its events and callback come when the motion ends, also at time scale 0.
class Rivezuruvov : public WTransition {
public:
    FullAnimation &animazioneEntrata = entryAnimation, &animazioneUscita = exitAnimation;
    bool& inizializzato = initialized;

    explicit Rivezuruvov(Look look = {}) : WTransition(std::move(look)) { finishesInGameTime = false; }

    void Appari(Callback callback = {}) { Appear(std::move(callback)); }
    void Scompari(Callback callback = {}, bool disattiva = true)
    {
        Disappear(std::move(callback), disattiva);
    }
    void Scompari(std::same_as<bool> auto disattiva, Callback callback = {})
    {
        Disappear(std::move(callback), disattiva);
    }
    void Inizializza() { Initialize(); }
    bool CancellaAnimazione() { return CancelAnimation(); }
};

inline void Appari(ObjWithSceneObject object, WTransition::Callback callback = {})
{
    Appear(object, std::move(callback));
}
inline void Scompari(ObjWithSceneObject object, WTransition::Callback callback = {})
{
    Disappear(object, std::move(callback));
}
void Scompari(ObjWithSceneObject object, std::same_as<bool> auto disattiva,
              WTransition::Callback callback = {})
{
    Disappear(object, std::move(callback), disattiva);
}

}  // namespace lumidor
